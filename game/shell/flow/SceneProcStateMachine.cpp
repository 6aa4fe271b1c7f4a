/*
 * Moves a screen from state to state by looking up the event that the current one reports.
 * `Update` drives it, `NextState` does the lookup and `Enter` leaves the old state before it
 * starts the new one. The transitions are keyed by class name, so two states of one class in a
 * machine would share theirs.
 */
#include "game/shell/flow/SceneProcStateMachine.h"

#include "engine/base/Guard.h"
#include "engine/base/Log.h"

namespace orvane {

void SceneProcStateMachine::Register(const SceneProcState& state, std::initializer_list<SceneProcStateMap> maps) {
    const auto isNamesake = [&](const auto& other) { return other.get() != &state && other->Name() == state.Name(); };
    if (std::ranges::any_of(states, isNamesake))
        Log::Error("Two states are named {}, and would share their transitions", state.Name());
    auto& events = transitions[state.Name()];
    // Drops what an earlier call or `Chain` has set, so a state with further events is registered
    // after `Chain`.
    events.clear();
    for (const SceneProcStateMap& map : maps) events[map.eventName] = &map.next;
}

void SceneProcStateMachine::Chain(std::initializer_list<SceneProcState*> sequence) {
    const SceneProcState* previous = nullptr;
    for (SceneProcState* state : sequence) {
        // The last state of the sequence gets no entry here. Unless it is registered elsewhere,
        // the machine stops after it without an error.
        if (previous) Register(*previous, {{"Next", *state}});
        previous = state;
    }
}

void SceneProcStateMachine::SetDefaultState(SceneProcState& state) {
    Enter(&state);
}

void SceneProcStateMachine::Update() {
    // Takes up a report made since the last step, so the state that follows gets its first
    // `OnUpdate` in this same step.
    if (current && current->IsFinished()) Enter(NextState());
    if (current && !current->IsFinished()) Guard::Run(*current, [this] { current->OnUpdate(); });
    while (current && current->IsFinished()) Enter(NextState());
}

void SceneProcStateMachine::Stop() {
    // Cleared first, so that `Update` and `Report` find nothing to act on from here. All lives end
    // before any routine is stopped.
    current = nullptr;
    for (const auto& state : states) state->EndLife();
    for (const auto& state : states) state->StopRoutines();
}

void SceneProcStateMachine::Report(std::string event) {
    if (current) current->SetResult(std::move(event));
}

SceneProcState* SceneProcStateMachine::NextState() const {
    const auto events = transitions.find(current->Name());
    if (events == transitions.end()) return nullptr;
    const auto transition = events->second.find(current->Result());
    if (transition == events->second.end()) {
        // An empty set of transitions marks an intended end; only a state that has some, but not
        // this one, is logged.
        if (!events->second.empty())
            Log::Error("The state {} has no transition for its event {}", current->Name(), current->Result());
        return nullptr;
    }

    SceneProcState* next = transition->second;
    Log::Debug("SceneProcStateMachine.StateChange: {}.{} -> {}", current->Name(), current->Result(), next->Name());
    return next;
}

void SceneProcStateMachine::Enter(SceneProcState* state) {
    // Held apart from `current`, which `OnFinished` may clear through `Stop`. Routines and
    // connections go after `OnFinished`, so it can still use them.
    if (SceneProcState* left = current) {
        Guard::Run(*left, [left] { left->OnFinished(); });
        left->StopRoutines();
        left->DisconnectAll();
    }
    // Leaving may have ended the scene, as a jump to another does.
    current = state && !state->IsDestroyed() ? state : nullptr;
    if (!current) return;
    Guard::Run(*state, [&] {
        state->Initialize(controller);
        state->OnStart();
    });
}

} // namespace orvane
