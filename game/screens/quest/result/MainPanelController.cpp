/*
 * Runs the quest result as one coroutine, Play, on top of the steps that ResultStage offers.
 * OnCreate prepares everything first: it stores the result, builds the hidden board and its three
 * child controllers, and hangs the mission badge on the header. Play then awaits one step after
 * another, and each step that listens for taps replaces the tap action of the one before. The
 * result record is shared by the steps and read by them, while new levels and ranks are found by
 * comparing its old and new fields.
 */
#include "game/screens/quest/result/MainPanelController.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/input/PointerHandler.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/friends/HelperFollowModalController.h"
#include "game/screens/quest/result/CharacterListController.h"
#include "game/screens/quest/result/GetCharaDisplayController.h"
#include "game/screens/quest/result/GetValueWindowController.h"
#include "game/screens/quest/result/ResultRewards.h"
#include "game/screens/quest/result/TreasureListBoxController.h"
#include "game/server/CommonConstant.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

// The badge on the result's header with a star for each of three missions. While it is pressed, a display names them.
class MissionStatusController : public Component {
public:
    // `display` is an instance of "MissionDisplay". A mission has its star whether it was cleared now or earlier.
    void Initialize(const std::vector<api::UserQuestMission>& missions, Node& display);

private:
    void BindPress(Handle<Node> display);
};

constexpr int missionSlots = 3;

void MissionStatusController::Initialize(const std::vector<api::UserQuestMission>& missions, Node& display) {
    Part<Text>(GetNode(), "txt")->SetText("ミッション状況");
    Part<Text>(display, "ClearTitle")->SetText("ミッションクリア条件");
    for (int number = 1; number <= missionSlots; ++number) {
        // With two missions, slot 3 gets a default record, so its stars and text are still set
        // instead of keeping what the template holds.
        const auto mission = number <= std::ssize(missions) ? missions[number - 1] : api::UserQuestMission();
        const auto master = MasterContainer::GetQuestMissionMaster(mission.quest_mission_id);
        // Any positive flag lights the star, whereas AchievementsOf takes 1 alone as newly
        // cleared. A flag of 2 therefore gives a star but no Quartz row.
        const bool isCleared = mission.clear_flag > 0;
        Part<Node>(GetNode(), fmt::format("Star{}On", number)).SetActive(isCleared);
        Part<Node>(display, fmt::format("star{}on", number)).SetActive(isCleared);
        Part<Node>(display, fmt::format("star{}off", number)).SetActive(!isCleared);
        Part<Text>(display, fmt::format("Condition{}", number))->SetText(master ? master->name : "");
    }
    display.SetActive(false);
    BindPress(display);
}

void MissionStatusController::BindPress(Handle<Node> display) {
    using enum PointerHandler::PointerEvent;
    auto& base = Part<Node>(GetNode(), "Base")->GetOrAdd<PointerHandler>();
    // The listeners are tied to the display, the node they touch. The badge they listen on is
    // handed to the header and so has a different parent.
    base.AddEventListener(OnDown, {display.Get(), [display](Vec2) {
                                       display->SetActive(true);
                                       PlayNamed(*display, "Begin");
                                   }});
    base.AddEventListener(OnUp, {display.Get(), [display](Vec2) { PlayNamedReverse(*display, "Begin"); }});
}

// Names the same template that FillBoard places and binds, so the two must change together.
const auto mainPanelCheck = PartsCheck::Of<MainPanelController::BoardParts>(Archives::questResult, "BG_base");

// A user id of 0 means that there was no helper. Of the others, those whose status is NONE or
// FOLLOWER qualify for the offer.
bool MayBeFollowed(const api::UserFriend& helper) {
    using CommonConstant::FOLLOW_STATUS;
    return helper.user_id != 0 &&
           (helper.follow_condition == FOLLOW_STATUS::NONE || helper.follow_condition == FOLLOW_STATUS::FOLLOWER);
}

} // namespace

void MainPanelController::OnCreate() {
    // Finds the full-screen button, which Place needs from the first template on.
    ResultStage::OnCreate();
    // Must precede FillBoard, because the value window takes the coins won from the balance stored
    // here.
    StoreQuestResult(*result, MapShareData::GetCoin(), MapShareData::GetQuartz());
    FillBoard();
    ShowMissions();
    // Hidden from the start when a unit will be presented; CountUp brings the header back.
    if (GetCharaDisplayController::FindUnit(result->reward_list)) ShowHeader(false);
}

void MainPanelController::FillBoard() {
    board = Place("BG_base");
    // Stays hidden while a new unit or a chest is shown; CountUp activates it.
    board->SetActive(false);
    parts = BindParts<BoardParts>(*board);
    if (const auto quest = MasterContainer::GetQuestMaster(result->user_quest.quest_id)) {
        parts.questNo->SetText(quest->quest_header);
        parts.questTitle->SetText(quest->name);
    }

    const Shared<api::ChangeCoin> change = MapShareData::GetCoin();
    valueWindow = parts.values->Add<GetValueWindowController>();
    // Without a coin change, the present balance also serves as the one before, so the window
    // counts 0 coins.
    valueWindow->Initialize(result->levelup_user,
                            change ? change->coin_before : GlobalMemoryData::Player().header.coin);

    treasureList = parts.treasures->Add<TreasureListBoxController>();
    treasureList->InitializeWithQuartz(AllRewards(result->reward_list, result->reward_treasure_list),
                                       AchievementsOf(*result), result->reward_clear_gem.number);

    characterList = parts.characters->Add<CharacterListController>();
    characterList->Initialize(result->levelup_character);
}

// The header destroys the badge when the next scene resets it.
void MainPanelController::ShowMissions() {
    const Handle<CommonHeader> header = CommonHeader::Instance();
    if (!header) return;
    Node& badge = Place("MissionStatus");
    // The badge moves to the header while the display remains a child of this panel. Without a
    // header neither is made.
    badge.Add<MissionStatusController>().Initialize(result->user_quest.user_quest_mission, Place("MissionDisplay"));
    header->AddObjectOnHeader(badge);
}

// With both Quartz and news, one tap leads from the board to the news and another to the Quartz.
// With Quartz alone, ShowNews ends at once and the tap inside ShowQuartz is the one that counts.
// Without Quartz, news follows the count-up directly.
Task<> MainPanelController::Play() {
    const bool wonQuartz = treasureList->HasQuartzNotice();
    co_await ShowNewUnit(result->reward_list);
    co_await OpenChest(RareChestOf(result->reward_treasure_list, WhichChest::First), Skippable::No);
    co_await CountUp();
    if (wonQuartz && HasNews()) co_await AwaitTap(); // Without news the tap would change nothing.
    co_await ShowNews();
    if (wonQuartz) co_await ShowQuartz();
    parts.ok.SetActive(true);
    ReportToInitialTutorial(Tutorial::Step::QuestResultOk);
    // From here on the full-screen button is off, so a later step cannot rely on OnTap or
    // AwaitTap.
    co_await AwaitOk(parts.ok);
    if (MayBeFollowed(result->helper_friend)) co_await OfferFollow();
    UserContainer::DeleteOtherUserWeapon();
}

Task<> MainPanelController::CountUp() {
    // Set before the board's entrance is played, so a tap during it already skips the counting.
    // PlayGetPlayerData then does nothing, and HasEnded is true at once.
    OnTap([this] {
        valueWindow->Skip();
        characterList->SkipPlayAddExp();
    });
    board->SetActive(true);
    co_await PlayNamed(*board, "Begin", nullptr, TweenScope::Node);
    // The header has to be visible before the counting starts, since its gauge and coins run
    // along.
    ShowHeader(true);
    valueWindow->PlayGetPlayerData();
    characterList->PlayExpPlus();
    co_await Until([this] { return valueWindow->HasEnded() && characterList->CheckEndPlayAnimation(); });
}

// Compares each member's old and new action: ids 7 and 7 give no entry, 7 and 8 give one. The
// order of the members is kept for the notices.
std::vector<TinyPopupController::ActionIDs> MainPanelController::SupportUpgrades() const {
    std::vector<TinyPopupController::ActionIDs> upgrades;
    for (const api::LevelUpCharacter& member : result->levelup_character)
        if (member.support_action_id != member.old_support_action_id)
            upgrades.push_back({member.user_character_id, member.support_action_id, member.old_support_action_id});
    return upgrades;
}

bool MainPanelController::HasNews() const {
    return result->levelup_user.level != result->levelup_user.old_level || !SupportUpgrades().empty();
}

Task<> MainPanelController::ShowNews() {
    const api::LevelUpUser& user = result->levelup_user;
    // A rank of 0 tells ShowNotices that there is no new one: from 11 to 12 it passes 12, from 12
    // to 12 it passes 0. With no upgrades either, the task ends at once.
    return ShowNotices(user.level != user.old_level ? user.level : 0, SupportUpgrades());
}

Task<> MainPanelController::ShowQuartz() {
    // Leaves the item list and the values readable until the player taps, as the notice takes
    // their place.
    co_await AwaitTap();
    parts.items.SetActive(false);
    parts.values.SetActive(false);
    treasureList->DisplayGetStoneInfo();
}

Task<> MainPanelController::AwaitTap() {
    const Pending<bool> tapped;
    // Takes the place of the skip action that CountUp left on the button.
    OnTap([tapped] { tapped.Resolve(true); });
    parts.tapHint.SetActive(true);
    co_await tapped;
    parts.tapHint.SetActive(false);
}

Task<> MainPanelController::OfferFollow() {
    const Pending<bool> ended;
    const Handle<HelperFollowModalController> dialog = HelperFollowModalController::Create("HelperFollowModal");
    dialog->Show();
    dialog->SetEndAction({this, [ended] { ended.Resolve(true); }});
    dialog->SetDisplayData(result->helper_friend);
    // Play is held here until the dialog reports its end; just then does the scene move on.
    co_await ended;
    // The handle is tested again because the dialog may have gone during the wait.
    if (dialog) dialog->Remove();
}

} // namespace orvane
