/*
 * Runs one state at a time and picks its successor from a table keyed by the state's name and then
 * by its result. `Update` drives this: it lets `Advance` look up and create the next state, and
 * `SetCurrentState` makes the switch. The registry of declared classes serves transitions that
 * know a class by its name alone.
 */
#include "game/framework/scene/MiniStateMachine.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"

namespace orvane {
namespace {

struct DeclaredClasses {
    std::map<std::string, MiniStateClass, std::less<>> byName;
};

} // namespace

std::string MiniStateClass::NameOf(const std::type_info& type) {
    const std::string name = TypeName(type);
    const auto lastColon = name.rfind(':');
    return lastColon == name.npos ? name : name.substr(lastColon + 1);
}

void MiniStateClass::Declare(MiniStateClass stateClass) {
    Service<DeclaredClasses>().byName[stateClass.name] = stateClass;
}

std::optional<MiniStateClass> MiniStateClass::Find(std::string_view name) {
    const auto& classes = Service<DeclaredClasses>().byName;
    const auto found = classes.find(name);
    return found == classes.end() ? std::nullopt : std::optional(found->second);
}

MiniStateMap::MiniStateMap(std::string eventName, MiniStateClass next)
    : eventName(std::move(eventName)), next(std::move(next)) {}

MiniStateMap::MiniStateMap(std::string eventName, std::string_view className) : eventName(std::move(eventName)) {
    if (auto found = MiniStateClass::Find(className))
        next = std::move(*found);
    else
        Log::Error("指定されたクラス({})が定義されていません", className);
}

void MiniStateTransition::Register(const std::string& stateName, const std::vector<MiniStateMap>& transitions) {
    Events& own = events[stateName];
    // Registering a state again replaces its whole set of transitions. Within one list, the later
    // of two with the same event wins.
    own.clear();
    for (const MiniStateMap& transition : transitions) own.insert_or_assign(transition.eventName, transition);
}

void MiniStateTransition::Register(const std::string& stateName, MiniStateClass stateClass,
                                   const std::vector<MiniStateMap>& transitions) {
    classes[stateName] = std::move(stateClass);
    Register(stateName, transitions);
}

const MiniStateMap* MiniStateTransition::Find(std::string_view stateName, std::string_view eventName) const {
    const auto state = events.find(stateName);
    if (state == events.end()) return nullptr;
    const auto event = state->second.find(eventName);
    return event == state->second.end() ? nullptr : &event->second;
}

Shared<MiniState> MiniStateTransition::CreateState(std::string_view stateName) const {
    const auto found = classes.find(stateName);
    // Only the overload of `Register` that takes a class fills `classes`; a state registered with
    // transitions alone ends here.
    if (found == classes.end()) throw std::out_of_range("状態遷移表にクラスが登録されていません");
    return found->second.create();
}

// A state may be replaced from inside one of its own calls, so each call is made through a copy of `current`.

void MiniStateMachine::SetCurrentState(Shared<MiniState> state) {
    const Shared<MiniState> previous = current;
    // `OnFinished` comes before the hand-over, so what it writes to `sceneParam` still reaches the
    // next state. The first state starts with an empty one.
    if (previous) previous->OnFinished();
    state->sceneParam = previous ? previous->sceneParam : std::any();
    // Set before `OnStart`, so that a call to the machine from there meets the new state.
    current = state;
    state->OnStart();
}

void MiniStateMachine::Update() {
    if (!current) return;
    // A state that finished between updates is left first, so its successor can start and get its
    // `OnUpdate` in this same call.
    if (current->IsFinished() && !Advance()) return;
    if (const Shared<MiniState> state = current; !state->IsFinished()) state->OnUpdate();
    // States that are finished as soon as they start are passed through here without an
    // `OnUpdate`. A ring of transitions therefore needs a state that stays unfinished for a while.
    while (current->IsFinished() && Advance()) {
    }
}

void MiniStateMachine::SendMessage(std::string_view message, MiniState::Arguments arguments) {
    if (const Shared<MiniState> state = current) state->OnMessage(message, arguments);
}

std::string MiniStateMachine::GetNextSceneNameFromTransition(std::string_view eventName) const {
    const MiniStateMap* transition = current ? table.Find(current->Name(), eventName) : nullptr;
    // Empty without a current state or a matching transition, and also when the transition's class
    // was not declared.
    return transition ? transition->next.name : "";
}

// False when the result leads nowhere.
bool MiniStateMachine::Advance() {
    const std::string name = current->Name();
    const std::string result = current->Result();
    const MiniStateMap* transition = table.Find(name, result);
    Shared<MiniState> next = transition ? transition->Create() : nullptr;
    // The next state is made before the current one is told to finish, so a dead end leaves the
    // current state in place, and the next `Update` tries again.
    if (!next) {
        Log::ErrorOnce(fmt::format("The state {} has no transition for its result {}", name, result));
        return false;
    }
    Log::Debug("MiniStateMachine.NextState: current:{}.Next:{}", name, result);
    SetCurrentState(std::move(next));
    return true;
}

} // namespace orvane
