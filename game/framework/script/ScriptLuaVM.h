#pragma once

#include "game/framework/script/Script.h"

struct lua_State;

namespace orvane {

class LuaBorder;

// Runs a Lua script as one coroutine, with the base functions (but no loaders) and the string, table, math and
// coroutine libraries.
class ScriptLuaVM final : public kernel::ScriptVM {
public:
    using ScriptValue = kernel::ScriptValue;

    ScriptLuaVM();

    using ScriptVM::Load;
    using ScriptVM::Run;
    void Load(std::string_view name, std::string_view script) override;
    void Run() override;

    bool IsHalted() const override { return state != State::Running && state != State::Suspended; }
    bool HasFailed() const override { return state == State::Failed; }
    std::string Place() const override;
    ScriptValue ReturnValue() const override { return result; }

    void AddFunction(std::string_view name, Function function) override;

    lua_State* RawVM() const;
    // No caller yet.
    void DebugDump() const;

private:
    enum class State { NotStarted, Running, Suspended, Dead, Failed };

    ScriptValue Globals() const override;
    void AllowObjects(ClassTest isOfClass) override;
    void BeginCoroutine();
    [[noreturn]] void Fail();

    std::shared_ptr<LuaBorder> border;
    ScriptValue scriptFunction;
    ScriptValue coroutine; // Keeps `thread` from being collected.
    lua_State* thread = nullptr;
    ScriptValue result;
    State state = State::NotStarted;
};

} // namespace orvane
