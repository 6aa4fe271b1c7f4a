#pragma once

#include "engine/base/Owner.h"
#include "engine/base/Shared.h"

#include <any>
#include <functional>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace orvane {

class MiniState;

// A kind of state: its name, and how to make one.
struct MiniStateClass {
    template <std::derived_from<MiniState> T> static MiniStateClass Of() {
        return {MiniStateClass::NameOf(typeid(T)), [] { return Shared<MiniState>(MakeShared<T>()); }};
    }
    // A type's name without its namespaces.
    static std::string NameOf(const std::type_info& type);

    // No caller yet. Lets transitions name this class by its name alone.
    static void Declare(MiniStateClass stateClass);
    static std::optional<MiniStateClass> Find(std::string_view name);

    std::string name;
    std::function<Shared<MiniState>()> create;
};

// One transition: the result that triggers it, and the class of the state that follows.
struct MiniStateMap {
    MiniStateMap(std::string eventName, MiniStateClass next);
    // A name that was not declared is logged, and the transition leads nowhere.
    MiniStateMap(std::string eventName, std::string_view className);

    // Absent when it leads nowhere.
    Shared<MiniState> Create() const { return next.create ? next.create() : nullptr; }

    std::string eventName;
    MiniStateClass next;
};

// A state of a `MiniStateMachine`. When it is finished, its name and its result decide which state follows.
class MiniState {
public:
    struct PredefinedResult {
        static constexpr std::string_view Ok = "Ok";
        static constexpr std::string_view Error = "Error";
    };
    using Arguments = std::span<const std::any>;

    virtual ~MiniState() = default;

    virtual bool IsFinished() const { return true; }
    virtual std::string Result() const { return std::string(PredefinedResult::Ok); }
    virtual std::string Name() const { return MiniStateClass::NameOf(typeid(*this)); }
    virtual std::vector<MiniStateMap> Transitions() const { return {}; }

    virtual void OnStart() {}
    virtual void OnUpdate() {}
    virtual void OnFinished() {}
    // A message sent through the machine; a state ignores those it does not know.
    virtual void OnMessage(std::string_view, Arguments) {}

    // Handed on from each state to the next.
    std::any sceneParam;
};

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

// Runs one state at a time. Whenever that one is finished, it makes the state that its table names for the result.
class MiniStateMachine {
public:
    void SetTransitionTable(MiniStateTransition value) { table = std::move(value); }
    const MiniStateTransition& TransitionTable() const { return table; }

    const Shared<MiniState>& GetCurrentState() const { return current; }
    // Finishes the current state, hands its `sceneParam` on, and starts the new one.
    void SetCurrentState(Shared<MiniState> state);
    void SetDefaultState(Shared<MiniState> state) { SetCurrentState(std::move(state)); }

    // Gives at most one `OnUpdate`, and passes through all states that are finished as soon as they start. A result
    // without a transition is logged, and the state stays.
    void Update();

    // No caller yet.
    void SendMessage(std::string_view message, MiniState::Arguments arguments = {});
    // Enters the state's own `Transitions` in the table.
    void Register(const MiniState& state) { table.Register(state.Name(), state.Transitions()); }
    // The name of the class that the event leads to from the current state; empty when it leads nowhere.
    std::string GetNextSceneNameFromTransition(std::string_view eventName) const;

private:
    bool Advance();

    MiniStateTransition table;
    Shared<MiniState> current;
};

} // namespace orvane
