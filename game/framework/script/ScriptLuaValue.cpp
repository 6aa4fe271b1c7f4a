/*
 * Refers to a Lua value through a slot in the machine's registry, which keeps the garbage
 * collector away from it. Each access puts the value on the main stack through `OnStack`, works
 * there and has the stack restored on the way out. The machine is held only weakly, so a leftover
 * value does not keep it alive.
 */
#include "game/framework/script/ScriptLuaValue.h"

#include <fmt/format.h>
#include <lua.hpp>

namespace orvane {

// Puts the value on its machine's stack, and leaves the stack as it was, whatever happens in between.
class ScriptLuaValue::OnStack {
public:
    // Holding the machine for the whole access keeps it from being destroyed midway.
    explicit OnStack(const ScriptLuaValue& value) : border(value.border.lock()) {
        if (!border) throw std::logic_error("a script's value was used after its machine was gone");
        state = border->State();
        value.PushOn(*border, state);
        // Counted from the bottom, so it stays right while keys and values are pushed above.
        index = lua_gettop(state);
    }
    // Removes the value and whatever was pushed above it, also when an exception passes through.
    ~OnStack() { lua_settop(state, index - 1); }

    std::shared_ptr<LuaBorder> border;
    lua_State* state;
    int index;
};

ScriptLuaValue::ScriptLuaValue(LuaBorder& border, lua_State* thread, int index)
    : border(border.weak_from_this()), type(lua_type(thread, index)) {
    // `luaL_ref` pops what it stores, so a copy is pushed and the caller's value stays.
    lua_pushvalue(thread, index);
    slot = luaL_ref(thread, LUA_REGISTRYINDEX);
}

ScriptLuaValue::~ScriptLuaValue() {
    // With the machine gone its registry is gone too, and there is no slot to give back.
    if (const auto living = border.lock()) luaL_unref(living->State(), LUA_REGISTRYINDEX, slot);
}

void ScriptLuaValue::PushOn(const LuaBorder& target, lua_State* thread) const {
    // A slot number has meaning only in its own registry; elsewhere it would fetch some unrelated
    // value.
    if (border.lock().get() != &target) throw std::invalid_argument("a script's value belongs to another machine");
    lua_rawgeti(thread, LUA_REGISTRYINDEX, slot);
}

bool ScriptLuaValue::IsTable() const {
    return type == LUA_TTABLE;
}

std::string ScriptLuaValue::Describe() const {
    const OnStack value(*this);
    return fmt::format("{}: {}", lua_typename(value.state, type), lua_topointer(value.state, value.index));
}

int ScriptLuaValue::Length() const {
    const OnStack table(*this);
    // The raw length ignores a `__len` metamethod, so no script code runs here.
    return static_cast<int>(lua_rawlen(table.state, table.index));
}

kernel::ScriptValue ScriptLuaValue::Get(const ScriptValue& key) const {
    const OnStack table(*this);
    table.border->Push(table.state, key);
    // The key on top is replaced by its value, hence the -1 below. Raw access passes over
    // `__index`, so a missing member reads as nil even if the script has set a fallback.
    lua_rawget(table.state, table.index);
    return table.border->Read(table.state, -1);
}

void ScriptLuaValue::Set(const ScriptValue& key, const ScriptValue& value) const {
    const OnStack table(*this);
    table.border->Push(table.state, key);
    table.border->Push(table.state, value);
    // Takes both key and value off the stack, and does not call `__newindex`.
    lua_rawset(table.state, table.index);
}

std::vector<std::string> ScriptLuaValue::TextKeys() const {
    const OnStack table(*this);
    std::vector<std::string> keys;
    // `lua_next` needs the previous key on top, so each round pops only the value. The type test
    // leaves out number keys, such as those of the array part.
    for (lua_pushnil(table.state); lua_next(table.state, table.index); lua_pop(table.state, 1))
        if (lua_type(table.state, -2) == LUA_TSTRING) keys.push_back(table.border->Read(table.state, -2).ToString());
    return keys;
}

} // namespace orvane
