#pragma once

#include "game/framework/script/Script.h"

struct lua_Debug;
struct lua_State;

namespace orvane {

// One Lua interpreter, and the only place where values and calls cross between it and C++.
//
// Lua raises its errors with `longjmp`, which would skip destructors, and an exception thrown through Lua would wreck
// its state. So the host touches tables only raw, where no script code can run, and every call from a script passes
// through `CallHost`, which turns an exception into a Lua error after everything of C++ has been unwound.
class LuaBorder : public std::enable_shared_from_this<LuaBorder> {
public:
    using ScriptValue = kernel::ScriptValue;
    using ClassTest = bool (*)(const Owner&);

    // Scripts are downloaded, so they get nothing that reaches files, processes or compiled code, none of Lua's
    // functions that can go on for ever by themselves, and no finalisers, which would run in the middle of the host's
    // work.
    LuaBorder();
    ~LuaBorder();
    LuaBorder(const LuaBorder&) = delete;
    LuaBorder& operator=(const LuaBorder&) = delete;

    lua_State* State() const { return state; }
    void AllowObjects(ClassTest isOfClass) { classes.push_back(isOfClass); }

    // Runs a coroutine up to its next yield, as `lua_resume` does. One that takes too many steps, too much time or too
    // much memory gets an error.
    int Resume(lua_State* thread, int& resultCount);

    // `thread` is the interpreter's own state or one of its coroutines. `Push` throws before it pushes anything.
    void Push(lua_State* thread, const ScriptValue& value);
    ScriptValue Read(lua_State* thread, int index);
    ScriptValue Pop(lua_State* thread);

    // A host function without a result.
    void PushProcedure(lua_State* thread, ScriptValue::Function function);

    // If a script failed with this message because a host function threw, throws that exception again.
    void RethrowHostError(std::string_view message);

private:
    // The tutorials take 400 steps and 0.2 MB. One step may handle all that memory, so the time counts too; that of the
    // host's functions does not.
    static constexpr int mostSteps = 100'000;
    static constexpr double mostSeconds = 0.25; // Of a processor.
    static constexpr std::size_t mostBytes = 16 << 20;

    static int CallHost(lua_State* thread);
    static void CountStep(lua_State* thread, lua_Debug*);
    static void* Allocate(void* self, void* block, std::size_t oldSize, std::size_t newSize);
    bool TryCallHost(lua_State* thread) noexcept;
    bool IsTimeUp();
    void PushFunction(lua_State* thread, ScriptValue::Function function, int resultCount);

    int stepsLeft = mostSteps;
    double timeIsUp = 0;
    std::int64_t lastTick = 0;
    std::size_t heldBytes = 0;
    bool isScriptsTurn = false;
    lua_State* state;
    std::vector<ClassTest> classes;
    std::exception_ptr hostError;
    std::string hostErrorMessage;
};

// Keeps a table, a function or a coroutine of a Lua machine alive for the host. Using it after its machine is gone
// throws.
class ScriptLuaValue final : public kernel::ScriptValue::Reference {
public:
    using ScriptValue = kernel::ScriptValue;

    // The value at that place of the thread's stack.
    ScriptLuaValue(LuaBorder& border, lua_State* thread, int index);
    ~ScriptLuaValue() override;
    ScriptLuaValue(const ScriptLuaValue&) = delete;
    ScriptLuaValue& operator=(const ScriptLuaValue&) = delete;

    // Throws for a thread of another machine.
    void PushOn(const LuaBorder& target, lua_State* thread) const;

    bool IsTable() const override;
    std::string Describe() const override;
    int Length() const override;
    ScriptValue Get(const ScriptValue& key) const override;
    void Set(const ScriptValue& key, const ScriptValue& value) const override;
    std::vector<std::string> TextKeys() const override;

private:
    class OnStack;

    std::weak_ptr<LuaBorder> border;
    int type;
    int slot; // In the machine's registry.
};

} // namespace orvane
