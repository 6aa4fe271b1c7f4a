#pragma once

#include "engine/base/Markup.h"
#include "game/shell/flow/SceneProcState.h"

namespace orvane {

namespace api {
struct Maintenance;
}

// Says why the game cannot start: maintenance, or no connection. A pause after the player's answer it reports "Back",
// and the title asks the server again.
class TitleInformState final : public SceneProcState {
public:
    // With the times that were announced, in the game's time zone. An emergency has none.
    static Markup MaintenanceText(const api::Maintenance& maintenance);

    void OnStart() override { Start(Inform()); }

private:
    Routine Inform();
    Routine TellOfMaintenance();
    Routine DelayRetry(float seconds);
};

} // namespace orvane
