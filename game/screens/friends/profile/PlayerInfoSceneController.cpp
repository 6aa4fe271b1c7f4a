/*
 * Opens the profile screen in one routine, started by SceneStart. It asks the server for the
 * profile, works out from the answer which archives are needed, loads them and then builds the
 * background and the panel. The favourite character comes in after the screen has been uncovered.
 */
#include "engine/scene/Attributes.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/friends/detail/CommonPlayerDetailDialog.h"
#include "game/screens/friends/profile/PlayerInfoBasePanelController.h"
#include "game/server/Send.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {
namespace {

// The screen of the player's own profile. It fetches the profile once and hands it to the panel, whose editors save
// each change as it is made.
class PlayerInfoSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override { Start(StartUp()); }

    Routine StartUp();

    Handle<Node> canvas;
    // A member rather than a local of StartUp, so the loaded archives are held after that routine
    // has ended.
    LoadedAssets assets;
};

const auto playerInfoSceneElement = ElementType::Behaviour<PlayerInfoSceneController>("PlayerInfoSceneController");

} // namespace

void PlayerInfoSceneController::Read(const Attributes& attributes) {
    canvas = attributes.Part("canvas");
}

Routine PlayerInfoSceneController::StartUp() {
    const auto answer = co_await Send(api::PlayerGetRequest{});
    // Without a profile there is nothing to build, so the routine ends before the screen is
    // uncovered.
    if (!answer) co_return GoBackUnopened();

    std::vector<std::string> paths = CommonPlayerDetailDialog::ArchivesFor(*answer);
    paths.push_back(Archives::playerInfo);
    // The favourite's archive is known only from the answer, so loading cannot start before it.
    // The panel reads the picture while it is being created.
    paths.push_back(UserContainer::GetCharacterKey(answer->player_information.character_id));
    assets = co_await AppAssetManager::Load(std::move(paths));

    Instantiate(PathConstant::Common::UI::AssetBG, *canvas);
    const Handle<PlayerInfoBasePanelController> panel = PlayerInfoBasePanelController::Create(*canvas, answer.Share());
    co_await UncoverScreen();
    // Played after the uncovering, so that the player sees the movement from its start.
    panel->StartInFavoriteCharacter();
}

} // namespace orvane
