#pragma once

#include "game/framework/script/Script.h"

#include <map>

namespace orvane {

class Scenario;

// One call of a scenario script that is done at once. A command's class has a constructor that takes the script's
// argument as a `const kernel::ScriptValue&`; the scenario then calls `Initialize`, `Start`, `Execute` and `Finish`.
class ScenarioCommand : public Owner {
public:
    virtual void Initialize(Scenario& owner) { scenario = &owner; }
    virtual void Start() {}
    virtual void Execute() {}
    virtual void Finish() {}

    virtual bool IsFinished() const { return true; }
    void EndOfCommand() { MarkFinished(); }
    void EndOfCommand(kernel::ScriptValue value) {
        SetResult(std::move(value));
        MarkFinished();
    }

    // What the script's call returns.
    const kernel::ScriptValue& Result() const { return result; }
    void SetResult(kernel::ScriptValue value) { result = std::move(value); }

protected:
    Scenario* scenario = nullptr; // It owns the command. Null in the constructor.

private:
    virtual void MarkFinished() {}

    kernel::ScriptValue result;
};

// A command that makes its script wait: it is executed once a frame until somebody calls `EndOfCommand`.
class ScenarioContinuousCommand : public ScenarioCommand {
public:
    bool IsFinished() const override { return isFinished; }

private:
    void MarkFinished() override { isFinished = true; }

    bool isFinished = false;
};

// Plays a script that drives the game through commands, each of which may take many frames.
//
//     scenario.AddCommand<TimeWait>("Common", "TimeWait");
//     scenario.Load("intro", "Common.TimeWait(0.5) Log('half a second later')");
//     while (!scenario.Play()) co_await NextFrame();
//
// A command must not destroy the scenario that runs it.
class Scenario {
public:
    Scenario();
    Scenario(const Scenario&) = delete;
    Scenario& operator=(const Scenario&) = delete;

    // Scripts call it as className.commandName(argument). Add all commands before loading a script.
    template <std::derived_from<ScenarioCommand> Command>
    void AddCommand(std::string_view className, std::string_view commandName) {
        AddCommand(className, commandName, std::derived_from<Command, ScenarioContinuousCommand>,
                   [](const kernel::ScriptValue& argument) -> std::unique_ptr<ScenarioCommand> {
                       return std::make_unique<Command>(argument);
                   });
    }
    // The same for commands that have no class each.
    using Factory = std::function<std::unique_ptr<ScenarioCommand>(const kernel::ScriptValue& argument)>;
    void AddCommand(std::string_view className, std::string_view commandName, bool waits, Factory create);
    kernel::ScriptVM& VM() { return *vm; }

    // Errors are thrown as `ScriptVM` describes.
    void Load(std::string_view name, std::string_view script) { vm->Load(name, script); }
    void Load(std::string_view script) { vm->Load(script); }
    // Call it once a frame. True when the script is over; playing on starts it again, unless it has failed.
    bool Play();
    // Nothing is left to play. Ask `HasFailed` whether the script got to its end: if not, what it showed or locked is
    // still there.
    bool IsFinished() const { return vm->IsHalted(); }
    bool HasFailed() const { return vm->HasFailed(); }

    // No caller yet. Lets the game end a waiting command by a name. Taking a name twice is an error, and the newer
    // command wins.
    void Lock(const std::string& lockName, ScenarioCommand& command);
    void Unlock(const std::string& lockName);

private:
    void AddCommandTable(std::string_view className);
    ScenarioCommand& Current() const;

    std::unique_ptr<kernel::ScriptVM> vm;
    std::unique_ptr<ScenarioCommand> currentCommand;
    std::map<std::string, Handle<ScenarioCommand>> locks;
};

} // namespace orvane
