/*
 * Sets up the screen that the reward scenes share: Read finds the canvas, and BuildScreen puts the
 * backdrop and then the wanted template on it.
 */
#include "game/screens/rewards/lists/RewardSceneController.h"

#include "engine/scene/Attributes.h"
#include "engine/scene/Template.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"

namespace orvane {

void RewardSceneController::Read(const Attributes& attributes) {
    canvas = attributes.Part("canvas");
}

Task<Handle<Node>> RewardSceneController::BuildScreen(std::string archive, std::string templateName) {
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "Challenge");
    // The instances below wait for this load, and the member keeps its result beyond this routine.
    assets = co_await AppAssetManager::Load({archive, PathConstant::Common::UI::IconFrame::Path});
    Instantiate(PathConstant::Common::UI::AssetBG, *canvas);
    co_return Instantiate(templateName, *canvas);
}

} // namespace orvane
