#pragma once

#include "game/framework/scene/MiniStateTransition.h"

namespace orvane {

// Runs one state at a time. Whenever that one is finished, it makes the state that its table names for the result.
class MiniStateMachine {
public:
    void SetTransitionTable(MiniStateTransition value) { table = std::move(value); }
    const MiniStateTransition& TransitionTable() const { return table; }
    // Enters the state's own `Transitions` in the table.
    void Register(const MiniState& state) { table.Register(state.Name(), state.Transitions()); }

    const Shared<MiniState>& GetCurrentState() const { return current; }
    // Finishes the current state, hands its `sceneParam` on, and starts the new one.
    void SetCurrentState(Shared<MiniState> state);
    void SetDefaultState(Shared<MiniState> state) { SetCurrentState(std::move(state)); }

    // Gives at most one `OnUpdate`, and passes through all states that are finished as soon as they start. A result
    // without a transition is logged, and the state stays.
    void Update();
    void SendMessage(std::string_view message, MiniState::Arguments arguments = {});

    // The name of the class that the event leads to from the current state; empty when it leads nowhere.
    std::string GetNextSceneNameFromTransition(std::string_view eventName) const;

private:
    bool Advance();

    MiniStateTransition table;
    Shared<MiniState> current;
};

} // namespace orvane
