#include "game/screens/tutorial/TutorialSceneController.h"

#include "engine/scene/ElementType.h"
#include "game/data/app/HandOver.h"
#include "game/shell/menu/CommonHeader.h"

namespace orvane {

namespace {

const auto element = ElementType::Behaviour<TutorialSceneController>("TutorialSceneController");

struct LastLogin {
    Shared<const api::Tutorial> tutorial;
};

} // namespace

Shared<const api::Tutorial> TutorialSceneController::TutorialInfo() {
    return HandOver<LastLogin>().tutorial;
}

void TutorialSceneController::SetTutorialInfo(Shared<const api::Tutorial> record) {
    HandOver<LastLogin>().tutorial = std::move(record);
}

void TutorialSceneController::SceneStart() {
    if (const Handle<CommonHeader> header = CommonHeader::Instance()) header->HideAtOnce();
    if (ChangeScene(SceneFlow::Trigger::LoginBonus)) SceneSwitchStart();
}

} // namespace orvane
