/*
 * Turns each command into a Lua function that creates a host object and drives it through its
 * stages by calling back into the host. Those callbacks work on the one current command, which
 * stays in place until the next command is created. `Play` resumes the script once, and a waiting
 * command gives control back by yielding from its Lua loop.
 */
#include "game/framework/script/Scenario.h"

#include "engine/base/Log.h"

namespace orvane {
namespace {

using kernel::ScriptValue;

// The function that a script calls. It waits in Lua, so no yield ever passes through a host function.
constexpr std::string_view commandFunction = R"({table}.{name} = function(v)
    {table}.commands.{name}_Create(v)
    {table}.StartCurrentCommand(0)
    while {table}.ExecuteCurrentCommand(0) ~= true and {waits} do coroutine.yield(0) end
    {table}.FinishCurrentCommand(0)
    return {table}.GetCommandResult(0)
end)";

} // namespace

Scenario::Scenario() : vm(kernel::Script::CreateVirtualMachine()) {
    vm->AddFunction("Log", [](const ScriptValue& argument) { Log::Debug("{}", argument.ToDebugString()); });
}

bool Scenario::Play() {
    vm->Run();
    return IsFinished();
}

void Scenario::Lock(const std::string& lockName, ScenarioCommand& command) {
    if (locks.contains(lockName)) Log::Error("シナリオ上でlockNameが重複して使われています");
    locks[lockName] = command;
}

void Scenario::Unlock(const std::string& lockName) {
    // The entry outlives its command, but the handle is then empty and nothing happens.
    const auto lock = locks.find(lockName);
    if (lock != locks.end() && lock->second) lock->second->EndOfCommand();
}

void Scenario::AddCommand(std::string_view className, std::string_view commandName, bool waits, Factory create) {
    // Made once for each class name, as a new table would drop the commands added before.
    if (VM()[className].IsNull()) AddCommandTable(className);
    const ScriptValue commands = VM()[className]["commands"];
    commands.AddFunction(fmt::format("{}_Create", commandName), [this, create](const ScriptValue& argument) {
        // The new command is built before the old one is destroyed, so an exception from `create`
        // leaves the old one current.
        currentCommand = create(argument);
        currentCommand->Initialize(*this);
        return ScriptValue();
    });
    // This loads and runs a text of its own in the same machine, replacing the loaded script;
    // hence commands come first. `waits` is written as true or false. With false, the loop's test
    // still executes the command once, and then the loop ends without a yield.
    vm->Run(fmt::format(fmt::runtime(commandFunction), fmt::arg("table", className), fmt::arg("name", commandName),
                        fmt::arg("waits", waits)));
}

void Scenario::AddCommandTable(std::string_view className) {
    // Doubled braces come out single: "Common" gives `Common={commands={}}`.
    vm->Run(fmt::format("{}={{commands={{}}}}", className));
    const ScriptValue table = VM()[className];
    table.AddFunction("StartCurrentCommand", [this](const ScriptValue&) {
        Current().Start();
        return 0;
    });
    table.AddFunction("ExecuteCurrentCommand", [this](const ScriptValue&) {
        Current().Execute();
        return Current().IsFinished();
    });
    table.AddFunction("FinishCurrentCommand", [this](const ScriptValue&) {
        Current().Finish();
        return 0;
    });
    table.AddFunction("GetCommandResult", [this](const ScriptValue&) { return Current().Result(); });
}

ScenarioCommand& Scenario::Current() const {
    if (!currentCommand) throw std::logic_error("the script has created no command yet");
    return *currentCommand;
}

} // namespace orvane
