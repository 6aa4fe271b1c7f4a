/*
 * Runs the quest screen's panel: it attaches the lists, the tab bar and the mission popup to their
 * nodes and slides the lists in and out. A tapped tab goes up to the scene controller, and nothing
 * here changes until `ChangeQuest` is called. `QuestListMemory` holds the type on show and
 * `CurrentList` reads it anew each time, so the moment it is written decides which list the next
 * step acts on. `CreateQuest` activates and fills the list that `FirstTweenIn` then slides in, so
 * it comes first.
 */
#include "game/screens/quest/list/QuestUIController.h"

#include "engine/scene/Part.h"
#include "game/data/master/MasterContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/quest/list/QuestContent.h"
#include "game/screens/quest/list/QuestLists.h"
#include "game/screens/quest/list/QuestSceneController.h"

namespace orvane {

// The three tabs of the quest screen. Each has one button for its selected look and one for the other.
class QuestTabController : public Component {
public:
    // Also for the selected event or time-limited tab, whose list is then fetched anew.
    Signal<QuestType> Clicked;

    void SetCurrent(QuestType type);
    // A number below 1 hides the badge.
    void SetBadge(QuestType type, int badge);
    // No caller yet.
    void SetDisable(QuestType type);

    void OnCreate() override;

    struct QuestTab {
        Part<Button> onButton{"OnButton"};
        Part<Button> offButton{"OffButton"};
        Part<Node> badge{"Badge"};
        Part<Text> badgeText{"Badge/Text"};
    };

private:
    void AddTab(QuestType type, const char* name);

    std::map<QuestType, QuestTab> tabs;
};

static const auto questTabCheck = PartsCheck::Of<QuestTabController::QuestTab>(
    PathConstant::Quest::Path, PathConstant::Quest::AssetUI, "QuestTab/Main");

void QuestTabController::OnCreate() {
    AddTab(QuestType::Main, "Main");
    AddTab(QuestType::Event, "Event");
    AddTab(QuestType::TimeLimit, "TimeLimit");
}

void QuestTabController::AddTab(QuestType type, const char* name) {
    const QuestTab& tab = tabs[type] = BindParts<QuestTab>(*Part<Node>(GetNode(), name));
    const auto click = [this, type] { Clicked.Fire(type); };
    tab.offButton->Clicked.Connect(this, click);
    // The main tab's selected look gets no handler, so tapping it while it is shown does not start
    // another change.
    if (type != QuestType::Main) tab.onButton->Clicked.Connect(this, click);
}

void QuestTabController::SetCurrent(QuestType type) {
    for (const auto& [each, tab] : tabs) {
        tab.onButton.SetActive(each == type);
        tab.offButton.SetActive(each != type);
    }
}

void QuestTabController::SetBadge(QuestType type, int badge) {
    const QuestTab& tab = tabs.at(type);
    tab.badge.SetActive(badge >= 1);
    tab.badgeText->SetText(std::to_string(badge));
}

void QuestTabController::SetDisable(QuestType type) {
    tabs.at(type).offButton->SetInteractable(false);
}

// The popup that names a quest's missions while a finger rests on its stars. One serves all rows.
class QuestMissionInfoController : public Component {
public:
    // To the right of the row's stars, and moved inwards when the row lies near the top or the bottom.
    void Show(const QuestContent& row);
    void Hide();

private:
    void Fill(const QuestContent& row) const;
    void Place(const QuestContent& row) const;
};

void QuestMissionInfoController::Show(const QuestContent& row) {
    GetNode().SetActive(true);
    Fill(row);
    Place(row);
}

void QuestMissionInfoController::Hide() {
    GetNode().SetActive(false);
}

// Every slot is written, so that nothing stays of the quest shown before.
void QuestMissionInfoController::Fill(const QuestContent& row) const {
    const std::vector<api::UserQuestMission>& missions = row.Info().user_quest_mission;
    for (int slot = 0; slot < QuestContent::missionSlots; ++slot) {
        // A slot past the last mission gets a blank record, so with two missions slot 2 goes
        // through the same steps as slots 0 and 1.
        const api::UserQuestMission mission = slot < std::ssize(missions) ? missions[slot] : api::UserQuestMission();
        const auto master = MasterContainer::GetQuestMissionMaster(mission.quest_mission_id);
        Part<Node>(GetNode(), fmt::format("MissionClear_{}", slot)).SetActive(mission.clear_flag > 0);
        const Part<Text> name(GetNode(), fmt::format("MissionDesc_{}", slot));
        name->SetText(master ? master->name : "");
        name.SetActive(bool(master));
    }
}

void QuestMissionInfoController::Place(const QuestContent& row) const {
    constexpr float edgeMargin = 128;
    // Heights count from the middle of the parent, so one that is 1000 high gives 500 - 128 = 372
    // up and down. A parent lower than 256 would make the limit negative, which `std::clamp` does
    // not allow.
    const float limitY = GetNode().Parent()->Size().y / 2 - edgeMargin;
    const float rowY = row.GetNode().WorldPosition().y;
    // How far the popup has to shift to stay within the limit: with a limit of 372, a row at 450
    // gives -78 and one at 100 gives 0.
    const float correction = std::clamp(rowY, -limitY, limitY) - rowY;

    const Node& stars = row.MissionIndicator();
    GetNode().SetWorldPosition(stars.WorldPosition() + Vec2{stars.Size().x, correction});
}

namespace {

// `PlayOnList` waits this long instead of asking the tween, so a tween that lasts longer would
// still be moving when the next step begins.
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
    // All three lists are attached from the start, but the panel has a list filled only when
    // `CreateQuest` runs with its type as the current one.
    lists[QuestType::Main] = parts.main->Add<QuestMainController>(*this);
    lists[QuestType::Event] = parts.event->Add<QuestEventController>(*this);
    lists[QuestType::TimeLimit] = parts.timeLimit->Add<QuestTimeLimitController>(*this);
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
    // The bar's tween is started without a wait, so that it runs alongside the list's.
    PlayNamed(tabs->GetNode(), "TweenIn");
    co_await PlayOnList("TweenIn");
}

Task<> QuestUIController::ChangeQuest(QuestType type) {
    // Both calls act on the old list, so the type in memory may change only after them; written
    // sooner, the new list would be the one to slide out. When the type is the same, the list goes
    // out, is created again and comes back.
    co_await PlayOnList("TweenOut");
    CurrentList().TweenOutFinish();
    QuestListMemory::Get().currentType = type;
    co_await CreateQuest();
    co_await PlayOnList("TweenIn");
}

// The name is taken by value, so the coroutine owns it for as long as it waits.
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
    // `OnCreate` must have run, since `at` throws for a type without a list.
    return *lists.at(QuestListMemory::Get().currentType);
}

} // namespace orvane
