#pragma once

#include "game/shell/flow/SceneProcState.h"

namespace orvane {

// Logs the device in and fetches the values of the header; the only place where the client logs in. It reports "Next"
// when both are stored, or at once when the title has already been left after a login.
//
// On the title it reports "Inform" when either call fails, and "Refused" when the player has read the server's refusal.
// Elsewhere the app-wide dialogs take over.
class InitLoadLoginState final : public SceneProcState {
public:
    void OnStart() override;

private:
    Routine Load();
    // Gives the event.
    Task<std::string> LogIn();
};

} // namespace orvane
