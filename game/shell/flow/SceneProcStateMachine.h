#pragma once

#include "game/shell/flow/SceneProcState.h"

#include <initializer_list>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace orvane {

// One transition: the event that a state reports, and the state that follows.
struct SceneProcStateMap {
    std::string eventName;
    SceneProcState& next;
};

// Runs the steps of one screen. Its controller builds it in `SceneStart`:
//
//     auto& machine = StateMachine();
//     auto& start = machine.Add<CommonSceneEmptyState>();
//     auto& run = machine.Add<ShopRunState>();
//     ...
//     machine.Chain({&start, &request, &fadeIn, &run, &fadeOut, &finish});
//     machine.Register(run, {{"Next", fadeOut}, {"Reload", request}});
//     machine.SetDefaultState(start);
class SceneProcStateMachine {
public:
    explicit SceneProcStateMachine(SceneBaseController& controller) : controller(controller) {}

    // Makes a state that lives as long as the machine.
    template <class State, class... Args> State& Add(Args&&... arguments) {
        return static_cast<State&>(*states.emplace_back(std::make_unique<State>(std::forward<Args>(arguments)...)));
    }
    // Replaces all transitions out of the state. Of two with the same event the later holds.
    void Register(const SceneProcState& state, std::initializer_list<SceneProcStateMap> maps);
    // Registers each state with "Next" leading to the one after it.
    void Chain(std::initializer_list<SceneProcState*> sequence);
    // Enters the state at once.
    void SetDefaultState(SceneProcState& state);

    // One step. States that report while they start are passed in the same step; an event without a transition leaves
    // the machine without a state, and is an error unless that state has no transitions at all.
    void Update();
    // Ends the life of every state, when the scene goes.
    void Stop();

    // Null when there is none.
    SceneProcState* CurrentState() const { return current; }
    template <class State> bool IsIn() const { return dynamic_cast<State*>(current) != nullptr; }
    // Reports the event on the current state, if there is one.
    void Report(std::string event);

private:
    SceneProcState* NextState() const;
    void Enter(SceneProcState* state);

    SceneBaseController& controller;
    std::vector<std::unique_ptr<SceneProcState>> states;
    std::map<std::string, std::map<std::string, SceneProcState*>> transitions; // By state name, then by event.
    SceneProcState* current = nullptr;
};

} // namespace orvane
