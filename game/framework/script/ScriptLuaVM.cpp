#include "game/framework/script/ScriptLuaVM.h"

#include "engine/base/Log.h"
#include "game/framework/script/LuaBorder.h"
#include "game/framework/script/LuaDialect.h"

#include <lua.hpp>

namespace orvane {

ScriptLuaVM::ScriptLuaVM() : border(std::make_shared<LuaBorder>()) {}

void ScriptLuaVM::Load(std::string_view name, std::string_view script) {
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    constexpr const char* textOnly = "t"; // Lua does not check compiled code.
    if (script.starts_with(byteOrderMark)) script.remove_prefix(byteOrderMark.size());

    const std::string text = ToStockLua(script);
    const int status = luaL_loadbufferx(RawVM(), text.data(), text.size(), fmt::format("={}", name).c_str(), textOnly);
    ScriptValue loaded = border->Pop(RawVM());
    if (status != LUA_OK) {
        if (status == LUA_ERRSYNTAX) Log::Error("{}", loaded.ToString());
        throw kernel::ScriptError(loaded.ToString());
    }
    scriptFunction = std::move(loaded);
    if (HasFailed()) state = State::NotStarted;
}

void ScriptLuaVM::Run() {
    if (state == State::Running) throw std::logic_error("a script cannot be run from inside itself");
    if (HasFailed() || scriptFunction.IsNull()) return;
    if (IsHalted()) BeginCoroutine();

    state = State::Running;
    int count = 0;
    const int status = border->Resume(thread, count);
    if (status != LUA_OK && status != LUA_YIELD) Fail();

    // The values move to the interpreter's own stack, where there is always room to work.
    result = {};
    if (count > 0) {
        lua_pop(thread, count - 1);
        lua_xmove(thread, RawVM(), 1);
        result = border->Pop(RawVM());
    }
    state = status == LUA_YIELD ? State::Suspended : State::Dead;
}

void ScriptLuaVM::BeginCoroutine() {
    thread = lua_newthread(RawVM());
    coroutine = border->Pop(RawVM());
    border->Push(thread, scriptFunction);
}

void ScriptLuaVM::Fail() {
    state = State::Failed;
    result = {};
    lua_xmove(thread, RawVM(), 1);
    const std::string message = border->Pop(RawVM()).ToDebugString();
    border->RethrowHostError(message);
    Log::Error("ScriptLuaVM has an error! {}", message);
    throw kernel::ScriptError(message);
}

std::string ScriptLuaVM::Place() const {
    std::string place;
    lua_Debug call;
    for (int level = 0; thread && lua_getstack(thread, level, &call); ++level) {
        lua_getinfo(thread, "Sl", &call);
        const std::string_view name = call.source + 1;
        if (call.currentline > 0 && name != unnamed)
            place += fmt::format("{}{}:{}", place.empty() ? "" : ", from ", name, call.currentline);
    }
    return place;
}

void ScriptLuaVM::AddFunction(std::string_view name, Function function) {
    border->PushProcedure(RawVM(), [function = std::move(function)](const ScriptValue& argument) {
        function(argument);
        return ScriptValue();
    });
    AddObject(name, border->Pop(RawVM()));
}

lua_State* ScriptLuaVM::RawVM() const {
    return border->State();
}

void ScriptLuaVM::DebugDump() const {
    constexpr std::array names{"NotStarted", "Running", "Suspended", "Dead", "Failed"};
    Log::Debug("{}", names[std::to_underlying(state)]);
}

kernel::ScriptValue ScriptLuaVM::Globals() const {
    lua_pushglobaltable(RawVM());
    return border->Pop(RawVM());
}

void ScriptLuaVM::AllowObjects(ClassTest isOfClass) {
    border->AllowObjects(isOfClass);
}

} // namespace orvane
