#pragma once

#include "game/framework/scene/MiniState.h"

#include <map>

namespace orvane {

// The table of a `MiniStateMachine`: for each state's name, where each of its results leads.
class MiniStateTransition {
public:
    using Events = std::map<std::string, MiniStateMap, std::less<>>;

    // Replaces the state's earlier transitions. Of two with the same event name the later one counts.
    void Register(const std::string& stateName, const std::vector<MiniStateMap>& transitions);
    // With a class, the state can also be entered by its name.
    void Register(const std::string& stateName, MiniStateClass stateClass,
                  const std::vector<MiniStateMap>& transitions);

    bool Has(const std::string& stateName) const { return events.contains(stateName); }
    // Throws when the state is not registered.
    const Events& operator[](const std::string& stateName) const { return events.at(stateName); }
    // Null when there is no such state or transition.
    const MiniStateMap* Find(std::string_view stateName, std::string_view eventName) const;

    // Throws when the name has no class.
    Shared<MiniState> CreateState(std::string_view stateName) const;

private:
    std::map<std::string, Events, std::less<>> events;
    std::map<std::string, MiniStateClass, std::less<>> classes;
};

} // namespace orvane
