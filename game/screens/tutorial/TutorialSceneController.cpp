/*
 * Sends a player who has cleared the initial tutorial on to the login bonus, and any other into
 * the initial script. `SceneStart` launches one coroutine, which first rebuilds the quest held in
 * `MapShareData`, then starts the script, and then changes to the battle or the map if there is
 * still something to resume. The login record lives in a slot that both static accessors share.
 */
#include "game/screens/tutorial/TutorialSceneController.h"

#include "engine/scene/ElementType.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/app/HandOver.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/screens/tutorial/TutorialDirector.h"
#include "game/server/Send.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/shell/flow/ResumeRun.h"

namespace orvane {

namespace {

using Scene = SceneFlow::Scene;

constexpr std::string_view initialScript = "initialTutorialScenario";

const auto tutorialSceneElement = ElementType::Behaviour<TutorialSceneController>("TutorialSceneController");

struct LastLogin {
    Shared<const api::Tutorial> tutorial;
};

Task<> QuestResume() {
    if (!MapShareData::IsResume()) co_return;
    // Without an answer the header keeps its values, and the rebuild is tried all the same.
    const api::MypageGetRequest request{{.get_flags = CommonConstant::GET_MYPAGE_RESPONSE::USER}};
    if (const auto answer = co_await Send(request, {.handlesRefusals = true}))
        GlobalMemoryData::Player().SetHeaderUi(answer->header_ui);
    // A failed rebuild clears the resume data, so `CheckTutorial` then starts the script and
    // changes no scene itself.
    if (!co_await ResumeRun(*MapShareData::ResumeInfo())) MapShareData::ResumeClear();
}

} // namespace

Shared<const api::Tutorial> TutorialSceneController::TutorialInfo() {
    return HandOver<LastLogin>().tutorial;
}

void TutorialSceneController::SetTutorialInfo(Shared<const api::Tutorial> record) {
    HandOver<LastLogin>().tutorial = std::move(record);
}

void TutorialSceneController::SceneStart() {
    Start(CheckTutorial());
}

Routine TutorialSceneController::CheckTutorial() {
    co_await NextFrame();
    if (GlobalMemoryData::TutorialManager()->IsInitialTutorialAllClear()) {
        ChangeScene(SceneFlow::Trigger::LoginBonus);
        co_return;
    }
    co_await QuestResume();

    // The script's first stretch still finds the tokens, and so begins no second quest.
    TutorialDirector::Instance().StartInitialTutorialScript(initialScript);
    if (!MapShareData::IsResume()) co_return;
    // Read before `ResumeClear` drops the info: a token leads back into the battle, an empty one
    // to the map.
    const bool isInBattle = !MapShareData::ResumeInfo()->battle_token.empty();
    MapShareData::ResumeClear();
    SceneSwitcher::ChangeScene(std::string(isInBattle ? Scene::QuestBattleScene : Scene::QuestMapScene));
}

} // namespace orvane
