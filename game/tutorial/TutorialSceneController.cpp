/*
 * Keeps the tutorial record in a service rather than in the controller, so that every controller
 * reads the same one. When the scene starts, the common header is hidden if there is one, and the
 * switch begins only if the change of scene is accepted.
 */
#include "game/tutorial/TutorialSceneController.h"

#include "engine/base/Services.h"
#include "engine/scene/ElementType.h"
#include "game/ui/menu/CommonHeader.h"

namespace orvane {

namespace {

const auto element = ElementType::Behaviour<TutorialSceneController>("TutorialSceneController");

struct LastLogin {
    Shared<const api::Tutorial> tutorial;
};

} // namespace

Shared<const api::Tutorial> TutorialSceneController::TutorialInfo() {
    return Service<LastLogin>().tutorial;
}

void TutorialSceneController::SetTutorialInfo(Shared<const api::Tutorial> record) {
    Service<LastLogin>().tutorial = std::move(record);
}

void TutorialSceneController::SceneStart() {
    if (const Handle<CommonHeader> header = CommonHeader::Instance()) header->HideAtOnce();
    if (ChangeScene(SceneFlow::Trigger::LoginBonus)) SceneSwitchStart();
}

} // namespace orvane
