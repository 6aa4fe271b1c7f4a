/*
 * Runs one call of a script. An instant action is done within a single `Execute`; a waiting one
 * becomes a routine that each further `Execute` steps on until it ends. The actions get the
 * command itself and read their arguments through it.
 */
#include "game/screens/tutorial/commands/TutorialCommand.h"

#include "engine/base/Log.h"
#include "game/screens/tutorial/TutorialDirector.h"

namespace orvane {

std::string TutorialCommand::Word(std::string_view key, std::string_view absent) const {
    return Has(key) ? argument[key].ToString() : std::string(absent);
}

void TutorialCommand::Complain(std::string_view fault) const {
    Log::Error("[TUTORIAL] {}: {}", scenario->VM().Place(), fault);
}

Tutorial& TutorialCommand::State() const {
    return TutorialDirector::Instance().State();
}

void TutorialCommand::Execute() {
    if (const Instant* instant = std::get_if<Instant>(&action)) {
        (*instant)(*this);
        // Without this return, `std::get` below would throw, since the variant holds no `Waiting`.
        return EndOfCommand();
    }
    // Built on the first call only; later calls resume it where it stopped.
    if (!routine) routine.emplace(std::get<Waiting>(action)(*this));
    if (!routine->Step()) EndOfCommand();
}

Vec2 AnchorOf(const TutorialCommand& call) {
    const std::string anchor = call.Word("anchor");
    if (anchor == "top") return {0.5f, 1};
    if (anchor == "bottom") return {0.5f, 0};
    if (anchor == "left") return {0, 0.5f};
    if (anchor == "right") return {1, 0.5f};
    return {0.5f, 0.5f};
}

Vec2 OffsetOf(const TutorialCommand& call) {
    return {call.Number("x"), call.Number("y")};
}

Vec2 SizeOf(const TutorialCommand& call) {
    return {call.Number("w"), call.Number("h")};
}

} // namespace orvane
