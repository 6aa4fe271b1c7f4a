#include "game/screens/tutorial/commands/TutorialCommand.h"

#include "engine/base/Log.h"
#include "game/framework/script/Scenario.h"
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
        return EndOfCommand();
    }
    if (!routine) routine.emplace(std::get<Waiting>(action)(*this));
    if (!routine->Step()) EndOfCommand();
}

} // namespace orvane
