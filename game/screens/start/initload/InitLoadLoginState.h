#pragma once

#include "game/shell/flow/SceneProcState.h"

namespace orvane {

// Logs the device in and fetches the values of the header; the only place where the client logs in. It reports "Next"
// when both are stored, or at once when the title has already been left after a login.
//
// On the title it reports "Inform" when either call fails or is refused. Elsewhere the app-wide dialogs take over.
class InitLoadLoginState final : public SceneProcState {
public:
    void OnStart() override;

private:
    Routine Load();
    Task<bool> LogIn(bool onTitle);
    Task<bool> RequestMyPage(bool onTitle);
};

} // namespace orvane
