/*
 * Loads the conversation's archive, builds its panel under the canvas and brings it to life once
 * the screen is uncovered.
 */
#include "game/screens/story/talk/EasyTalkSceneController.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/screens/story/talk/EasyTalkPanelController.h"

namespace orvane {

namespace {
const auto easyTalkSceneElement = ElementType::Behaviour<EasyTalkSceneController>("EasyTalkSceneController");
} // namespace

Routine EasyTalkSceneController::StartUp() {
    assets = co_await AppAssetManager::Load(Archives::easyTalk);
    const Handle<Node> panel = Instantiate("EasyTalkPanel", *Part<Node>(GetNode(), "Canvas"));
    co_await UncoverScreen();
    // Added last, because the controller's delay before the first line should run while the panel
    // can be seen.
    panel->Add<EasyTalkPanelController>();
}

} // namespace orvane
