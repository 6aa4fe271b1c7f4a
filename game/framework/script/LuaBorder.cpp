#include "game/framework/script/LuaBorder.h"

#include <algorithm>
#include <ctime>
#include <fmt/format.h>
#include <lua.hpp>

namespace orvane {
namespace {

using kernel::ScriptValue;

// Objects and functions of the host lie in Lua's memory as boxes: userdata that holds a `ScriptValue`.
constexpr const char* boxKind = "host";

ScriptValue* BoxAt(lua_State* thread, int index) {
    return static_cast<ScriptValue*>(luaL_testudata(thread, index, boxKind));
}

void PushBox(lua_State* thread, ScriptValue value) {
    new (lua_newuserdatauv(thread, sizeof(ScriptValue), 0)) ScriptValue(std::move(value));
    luaL_setmetatable(thread, boxKind);
}

// Emptied rather than destroyed: a table with weak keys may still show the box to a script.
int EmptyBox(lua_State* thread) {
    *BoxAt(thread, 1) = {};
    return 0;
}

int CompareBoxes(lua_State* thread) {
    const ScriptValue* const a = BoxAt(thread, 1);
    const ScriptValue* const b = BoxAt(thread, 2);
    lua_pushboolean(thread, a && b && a->ToObject<Owner>() && a->ToObject<Owner>() == b->ToObject<Owner>());
    return 1;
}

void DefineBoxes(lua_State* state) {
    constexpr luaL_Reg methods[] = {{"__gc", EmptyBox}, {"__eq", CompareBoxes}, {}};
    luaL_newmetatable(state, boxKind);
    luaL_setfuncs(state, methods, 0);
    lua_pushboolean(state, false);
    lua_setfield(state, -2, "__metatable"); // Keeps scripts from calling those two with something else.
    lua_pop(state, 1);
}

// Lua runs finalisers whenever it takes memory, also in the middle of a host function, and looks for them only here.
int SetMetatable(lua_State* thread) {
    lua_settop(thread, 2);
    if (lua_istable(thread, 2)) {
        lua_pushliteral(thread, "__gc");
        if (lua_rawget(thread, 2) != LUA_TNIL) return luaL_error(thread, "scripts may have no finalisers");
        lua_pop(thread, 1);
    }
    lua_pushvalue(thread, lua_upvalueindex(1));
    lua_insert(thread, 1);
    lua_call(thread, 2, 1);
    return 1;
}

void OpenSafeLibraries(lua_State* state) {
    constexpr luaL_Reg libraries[] = {{LUA_GNAME, luaopen_base},
                                      {LUA_STRLIBNAME, luaopen_string},
                                      {LUA_TABLIBNAME, luaopen_table},
                                      {LUA_MATHLIBNAME, luaopen_math},
                                      {LUA_COLIBNAME, luaopen_coroutine}};
    for (const luaL_Reg& library : libraries) {
        luaL_requiref(state, library.name, library.func, true);
        lua_pop(state, 1);
    }
    constexpr std::pair<const char*, const char*> withheld[] = {
        {LUA_GNAME, "load"},        {LUA_GNAME, "loadfile"},    {LUA_GNAME, "dofile"},    {LUA_STRLIBNAME, "find"},
        {LUA_STRLIBNAME, "match"},  {LUA_STRLIBNAME, "gmatch"}, {LUA_STRLIBNAME, "gsub"}, {LUA_STRLIBNAME, "rep"},
        {LUA_TABLIBNAME, "insert"}, {LUA_TABLIBNAME, "remove"}, {LUA_TABLIBNAME, "move"}, {LUA_TABLIBNAME, "sort"},
    };
    for (const auto& [library, function] : withheld) {
        lua_getglobal(state, library);
        lua_pushnil(state);
        lua_setfield(state, -2, function);
        lua_pop(state, 1);
    }
    lua_getglobal(state, "setmetatable");
    lua_pushcclosure(state, SetMetatable, 1);
    lua_setglobal(state, "setmetatable");
}

// Of this thread, in seconds.
double ProcessorTime() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + time.tv_nsec * 1e-9;
}

LuaBorder*& BorderOf(lua_State* thread) {
    return *static_cast<LuaBorder**>(lua_getextraspace(thread));
}

} // namespace

LuaBorder::LuaBorder() : state(lua_newstate(Allocate, this)) {
    if (!state) throw std::bad_alloc();
    BorderOf(state) = this;
    // Lua's own functions call others without a step in between. Coroutines inherit the hook.
    lua_sethook(state, CountStep, LUA_MASKCOUNT | LUA_MASKCALL, 1);
    OpenSafeLibraries(state);
    DefineBoxes(state);
}

LuaBorder::~LuaBorder() {
    lua_close(state);
}

// To ask for the processor's time costs more than a step does, so that is done once in each tick of a clock that is
// free.
bool LuaBorder::IsTimeUp() {
    timespec now{};
    clock_gettime(CLOCK_MONOTONIC_COARSE, &now);
    return std::exchange(lastTick, now.tv_nsec) != now.tv_nsec && ProcessorTime() >= timeIsUp;
}

int LuaBorder::Resume(lua_State* thread, int& resultCount) {
    stepsLeft = mostSteps;
    timeIsUp = ProcessorTime() + mostSeconds;
    isScriptsTurn = true;
    const int status = lua_resume(thread, nullptr, 0, &resultCount);
    isScriptsTurn = false;
    return status;
}

void LuaBorder::Push(lua_State* thread, const ScriptValue& value) {
    const ScriptValue::Content& content = value.Get();
    if (const auto* flag = std::get_if<bool>(&content)) {
        lua_pushboolean(thread, *flag);
    } else if (const auto* whole = std::get_if<std::int64_t>(&content)) {
        lua_pushinteger(thread, *whole);
    } else if (const auto* number = std::get_if<double>(&content)) {
        lua_pushnumber(thread, *number);
    } else if (const auto* text = std::get_if<std::string>(&content)) {
        lua_pushlstring(thread, text->data(), text->size());
    } else if (const auto* function = std::get_if<ScriptValue::Function>(&content)) {
        PushFunction(thread, *function, 1);
    } else if (const auto* reference = std::get_if<std::shared_ptr<const ScriptValue::Reference>>(&content)) {
        dynamic_cast<const ScriptLuaValue&>(**reference).PushOn(*this, thread);
    } else if (const Handle<Owner> object = value.ToObject<Owner>()) {
        if (std::ranges::none_of(classes, [&](ClassTest isOfClass) { return isOfClass(*object); }))
            throw std::invalid_argument(fmt::format("scripts do not know the class of {}", object->Describe()));
        PushBox(thread, value);
    } else {
        lua_pushnil(thread);
    }
}

ScriptValue LuaBorder::Read(lua_State* thread, int index) {
    switch (lua_type(thread, index)) {
    case LUA_TNONE:
    case LUA_TNIL: return {};
    case LUA_TBOOLEAN: return lua_toboolean(thread, index) != 0;
    case LUA_TNUMBER:
        if (lua_isinteger(thread, index)) return lua_tointeger(thread, index);
        return lua_tonumber(thread, index);
    case LUA_TSTRING: return std::string_view(lua_tostring(thread, index), lua_rawlen(thread, index));
    default:
        if (const ScriptValue* box = BoxAt(thread, index)) return *box;
        return ScriptValue(std::make_shared<const ScriptLuaValue>(*this, thread, index));
    }
}

ScriptValue LuaBorder::Pop(lua_State* thread) {
    ScriptValue value = Read(thread, -1);
    lua_pop(thread, 1);
    return value;
}

void LuaBorder::PushProcedure(lua_State* thread, ScriptValue::Function function) {
    PushFunction(thread, std::move(function), 0);
}

void LuaBorder::PushFunction(lua_State* thread, ScriptValue::Function function, int resultCount) {
    PushBox(thread, ScriptValue(std::move(function)));
    lua_pushinteger(thread, resultCount);
    lua_pushcclosure(thread, CallHost, 2);
}

int LuaBorder::CallHost(lua_State* thread) {
    LuaBorder& border = *BorderOf(thread);
    const double begin = ProcessorTime();
    border.isScriptsTurn = false;
    const bool succeeded = border.TryCallHost(thread);
    border.isScriptsTurn = true;
    border.timeIsUp += ProcessorTime() - begin;
    if (!succeeded) return lua_error(thread);
    return static_cast<int>(lua_tointeger(thread, lua_upvalueindex(2)));
}

// Once the steps or the time are used up each further one fails, so a script cannot catch the error and go on.
void LuaBorder::CountStep(lua_State* thread, lua_Debug*) {
    LuaBorder& border = *BorderOf(thread);
    if (!border.isScriptsTurn) return; // The host opens the libraries.
    if (border.stepsLeft > 0 && !border.IsTimeUp()) {
        --border.stepsLeft;
        return;
    }
    border.stepsLeft = 0;
    luaL_where(thread, 0);
    lua_pushliteral(thread, "the script does not come to an end");
    lua_concat(thread, 2);
    lua_error(thread);
}

// Only a script is refused memory: it gets an error of Lua, for which the host's calls are not prepared.
void* LuaBorder::Allocate(void* self, void* block, std::size_t oldSize, std::size_t newSize) {
    LuaBorder& border = *static_cast<LuaBorder*>(self);
    if (!block) oldSize = 0; // Lua then says here what the memory is for.
    if (newSize == 0) {
        std::free(block);
    } else {
        if (border.isScriptsTurn && newSize > oldSize && border.heldBytes + newSize - oldSize > mostBytes)
            return nullptr;
        block = std::realloc(block, newSize);
        if (!block) return nullptr;
    }
    border.heldBytes += newSize - oldSize;
    return newSize == 0 ? nullptr : block;
}

// Leaves the result, or else the error's message, on the stack.
bool LuaBorder::TryCallHost(lua_State* thread) noexcept {
    try {
        const auto& function = std::get<ScriptValue::Function>(BoxAt(thread, lua_upvalueindex(1))->Get());
        Push(thread, function(Read(thread, 1)));
        return true;
    } catch (const std::exception& error) {
        hostErrorMessage = error.what();
        hostError = std::current_exception();
    } catch (...) {
        hostErrorMessage = "a host function failed";
        hostError = std::current_exception();
    }
    lua_pushstring(thread, hostErrorMessage.c_str());
    return false;
}

void LuaBorder::RethrowHostError(std::string_view message) {
    // The script may have caught that error and failed later for a reason of its own.
    const std::exception_ptr error = std::exchange(hostError, nullptr);
    if (error && message == hostErrorMessage) std::rethrow_exception(error);
}

// Puts the value on its machine's stack, and leaves the stack as it was, whatever happens in between.
class ScriptLuaValue::OnStack {
public:
    explicit OnStack(const ScriptLuaValue& value) : border(value.border.lock()) {
        if (!border) throw std::logic_error("a script's value was used after its machine was gone");
        state = border->State();
        value.PushOn(*border, state);
        index = lua_gettop(state);
    }
    ~OnStack() { lua_settop(state, index - 1); }

    std::shared_ptr<LuaBorder> border;
    lua_State* state;
    int index;
};

ScriptLuaValue::ScriptLuaValue(LuaBorder& border, lua_State* thread, int index)
    : border(border.weak_from_this()), type(lua_type(thread, index)) {
    lua_pushvalue(thread, index);
    slot = luaL_ref(thread, LUA_REGISTRYINDEX);
}

ScriptLuaValue::~ScriptLuaValue() {
    if (const auto living = border.lock()) luaL_unref(living->State(), LUA_REGISTRYINDEX, slot);
}

void ScriptLuaValue::PushOn(const LuaBorder& target, lua_State* thread) const {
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
    return static_cast<int>(lua_rawlen(table.state, table.index));
}

kernel::ScriptValue ScriptLuaValue::Get(const ScriptValue& key) const {
    const OnStack table(*this);
    table.border->Push(table.state, key);
    lua_rawget(table.state, table.index);
    return table.border->Read(table.state, -1);
}

void ScriptLuaValue::Set(const ScriptValue& key, const ScriptValue& value) const {
    const OnStack table(*this);
    table.border->Push(table.state, key);
    table.border->Push(table.state, value);
    lua_rawset(table.state, table.index);
}

std::vector<std::string> ScriptLuaValue::TextKeys() const {
    const OnStack table(*this);
    std::vector<std::string> keys;
    for (lua_pushnil(table.state); lua_next(table.state, table.index); lua_pop(table.state, 1))
        if (lua_type(table.state, -2) == LUA_TSTRING) keys.push_back(table.border->Read(table.state, -2).ToString());
    return keys;
}

} // namespace orvane
