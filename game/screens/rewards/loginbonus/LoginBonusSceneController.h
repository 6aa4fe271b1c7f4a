#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/screens/rewards/loginbonus/LoginBonusSheet.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class LoginBonusUIController;

// Where a player passes after the login, and from home when a new bonus has come due. It asks the server for the
// bonuses, shows one panel for each kind while the favourite character says hello, and leaves for the resume router.
// With nothing to show, or when a call goes wrong, the cover does not even open.
class LoginBonusSceneController final : public SceneBaseController {
public:
    bool ContainsLoginBonus(LoginBonusType type) const { return LoginBonusSheet::Of(responseLoginBonus, type).IsDue(); }
    // Ends the state whose panel the player has closed.
    void GoNextState() { StateMachine().Report("Next"); }
    // No zone is applied.
    static std::string GetDateTimeString(std::int64_t serverTime, std::string_view format);

    // What its states hand on to each other.
    LoginBonusSheet::Answer responseLoginBonus;
    Shared<api::UserCharacter> favorite; // Of this visit's answer, which may name none.
    Handle<LoginBonusUIController> uiController;
    LoadedAssets assets;
    std::string voiceSheet; // Of the favourite character, while it is added.

private:
    void SceneStart() override;
    void SceneDestroy() override;
};

} // namespace orvane
