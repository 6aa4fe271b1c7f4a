#pragma once

#include "engine/base/Owner.h"
#include "engine/base/Shared.h"

#include <any>
#include <functional>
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

    // Lets transitions name this class by its name alone.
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

} // namespace orvane
