#pragma once

#include "game/framework/script/ScriptValue.h"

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

} // namespace orvane
