/*
 * Keeps two maps by state name: one holds where each result leads, the other how to make the
 * state. Lookups by result use the first and creation by name uses the second, so a state
 * registered without a class can be found but not created.
 */
#include "game/framework/scene/MiniStateTransition.h"

namespace orvane {

void MiniStateTransition::Register(const std::string& stateName, const std::vector<MiniStateMap>& transitions) {
    // Makes the entry even for an empty list, so `Has` is true for a state that leads nowhere.
    Events& own = events[stateName];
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
    // Points into the table, so registering that state again invalidates it.
    return event == state->second.end() ? nullptr : &event->second;
}

Shared<MiniState> MiniStateTransition::CreateState(std::string_view stateName) const {
    const auto found = classes.find(stateName);
    if (found == classes.end()) throw std::out_of_range("状態遷移表にクラスが登録されていません");
    return found->second.create();
}

} // namespace orvane
