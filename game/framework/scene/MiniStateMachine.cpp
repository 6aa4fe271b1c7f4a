#include "game/framework/scene/MiniStateMachine.h"

#include "engine/base/Log.h"

namespace orvane {

// A state may be replaced from inside one of its own calls, so each call is made through a copy of `current`.

void MiniStateMachine::SetCurrentState(Shared<MiniState> state) {
    const Shared<MiniState> previous = current;
    if (previous) previous->OnFinished();
    state->sceneParam = previous ? previous->sceneParam : std::any();
    current = state;
    state->OnStart();
}

void MiniStateMachine::Update() {
    if (!current) return;
    if (current->IsFinished() && !Advance()) return;
    if (const Shared<MiniState> state = current; !state->IsFinished()) state->OnUpdate();
    while (current->IsFinished() && Advance()) {
    }
}

void MiniStateMachine::SendMessage(std::string_view message, MiniState::Arguments arguments) {
    if (const Shared<MiniState> state = current) state->OnMessage(message, arguments);
}

std::string MiniStateMachine::GetNextSceneNameFromTransition(std::string_view eventName) const {
    const MiniStateMap* transition = current ? table.Find(current->Name(), eventName) : nullptr;
    return transition ? transition->next.name : "";
}

// False when the result leads nowhere.
bool MiniStateMachine::Advance() {
    const std::string name = current->Name();
    const std::string result = current->Result();
    const MiniStateMap* transition = table.Find(name, result);
    Shared<MiniState> next = transition ? transition->Create() : nullptr;
    if (!next) {
        Log::ErrorOnce(fmt::format("The state {} has no transition for its result {}", name, result));
        return false;
    }
    Log::Debug("MiniStateMachine.NextState: current:{}.Next:{}", name, result);
    SetCurrentState(std::move(next));
    return true;
}

} // namespace orvane
