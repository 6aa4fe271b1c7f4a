#include "game/screens/quest/list/QuestUIController.h"

#include "engine/scene/Part.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/quest/list/QuestEventController.h"
#include "game/screens/quest/list/QuestMainController.h"
#include "game/screens/quest/list/QuestMissionInfoController.h"
#include "game/screens/quest/list/QuestSceneController.h"
#include "game/screens/quest/list/QuestTabController.h"
#include "game/screens/quest/list/QuestTimeLimitController.h"

namespace orvane {
namespace {

constexpr float slideSeconds = 0.2f;

struct PanelParts {
    Part<Node> tabs{"QuestTab"};
    Part<Node> main{"Main"};
    Part<Node> event{"Event"};
    Part<Node> timeLimit{"TimeLimit"};
    Part<Node> missions{"MissionCondition"};
};

const auto questUICheck = PartsCheck::Of<PanelParts>(PathConstant::Quest::Path, PathConstant::Quest::AssetUI);

} // namespace

QuestUIController::QuestUIController(QuestSceneController& scene) : scene(scene) {}

void QuestUIController::OnCreate() {
    const auto parts = BindParts<PanelParts>(GetNode());
    lists = {parts.main->Add<QuestMainController>(*this), parts.event->Add<QuestEventController>(*this),
             parts.timeLimit->Add<QuestTimeLimitController>(*this)};
    missionInfo = parts.missions->Add<QuestMissionInfoController>();
    tabs = parts.tabs->Add<QuestTabController>();
    tabs->Clicked.Connect(this, [this](QuestType type) { scene->OnClickTab(type); });
}

Task<> QuestUIController::CreateQuest() {
    tabs->SetCurrent(QuestListMemory::Get().currentType);
    CurrentList().GetNode().SetActive(true);
    co_await CurrentList().Create();
}

Task<> QuestUIController::FirstTweenIn() {
    PlayNamed(tabs->GetNode(), "TweenIn");
    co_await PlayOnList("TweenIn");
}

Task<> QuestUIController::ChangeQuest(QuestType type) {
    co_await PlayOnList("TweenOut");
    CurrentList().TweenOutFinish();
    QuestListMemory::Get().currentType = type;
    co_await CreateQuest();
    co_await PlayOnList("TweenIn");
}

Task<> QuestUIController::PlayOnList(std::string tweenName) {
    PlayNamed(CurrentList().GetNode(), tweenName);
    co_await Seconds(slideSeconds);
}

void QuestUIController::SetTabBadge(QuestType type, int badge) {
    tabs->SetBadge(type, badge);
}

void QuestUIController::ShowMissions(const QuestContent& row) {
    missionInfo->Show(row);
}

void QuestUIController::HideMissions() {
    missionInfo->Hide();
}

QuestSceneController& QuestUIController::SceneController() const {
    return *scene;
}

QuestBaseController& QuestUIController::CurrentList() const {
    return *lists.at(std::to_underlying(QuestListMemory::Get().currentType));
}

} // namespace orvane
