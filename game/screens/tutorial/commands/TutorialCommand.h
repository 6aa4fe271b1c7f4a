#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Routine.h"
#include "game/framework/script/Scenario.h"

#include <variant>

namespace orvane {

class Tutorial;

// One call of a tutorial script. What it does is a function of `CommandTable`: a plain one for a command that is done
// at once, a routine for one that makes the script wait. The routine goes on only when its script does, and ends with
// it.
class TutorialCommand final : public ScenarioContinuousCommand {
public:
    using Instant = void (*)(TutorialCommand&);
    using Waiting = Task<> (*)(TutorialCommand&);
    using Action = std::variant<Instant, Waiting>;

    TutorialCommand(Action action, kernel::ScriptValue argument) : argument(std::move(argument)), action(action) {}

    // A key of the argument, or what stands for an absent one.
    bool Has(std::string_view key) const { return argument.Has(key); }
    int Integer(std::string_view key, int absent = 0) const { return Has(key) ? argument[key].ToInteger() : absent; }
    float Number(std::string_view key, float absent = 0) const { return Has(key) ? argument[key].ToFloat() : absent; }
    bool Flag(std::string_view key, bool absent) const { return Has(key) ? argument[key].ToBool() : absent; }
    std::string Word(std::string_view key, std::string_view absent = {}) const;

    // Logs a wrong argument or a wrong scene, with the script's file and line. The script goes on.
    void Complain(std::string_view fault) const;
    Tutorial& State() const;

    void Execute() override;

    const kernel::ScriptValue argument;

private:
    Action action;
    std::optional<SteppedRoutine> routine;
};

// The point of the canvas that the key `anchor` names, in shares of its size.
Vec2 AnchorOf(const TutorialCommand& call);
// The keys `x` and `y`, and `w` and `h`.
Vec2 OffsetOf(const TutorialCommand& call);
Vec2 SizeOf(const TutorialCommand& call);

} // namespace orvane
