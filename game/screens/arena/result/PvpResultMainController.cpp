/*
 * Builds the result board of an attack and plays it as a coroutine. OnCreate completes the result,
 * stores rank and balances, and fills the board while it is hidden; Play then awaits one step
 * after another and shows the board in CountUp. The outcome made in the constructor drives both
 * the panels and the grade popup, after which ShowNewGrade brings the panels up to date. OnCreate
 * has to have run before Play, which uses the board and its parts.
 */
#include "game/screens/arena/result/PvpResultMainController.h"

#include "engine/base/Clock.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/arena/result/GradePanels.h"
#include "game/screens/arena/result/Yells.h"
#include "game/screens/quest/result/GetCharaDisplayController.h"
#include "game/screens/quest/result/GetValueWindowController.h"
#include "game/screens/quest/result/ResultRewards.h"
#include "game/screens/quest/result/TreasureListBoxController.h"
#include "game/server/CommonConstant.h"

namespace orvane {
namespace {

constexpr char boardTemplate[] = "PvpResultMainPanel";

const auto pvpResultMainCheck = PartsCheck::Of<PvpResultMainController::BoardParts>(Archives::pvpResult, boardTemplate);

// For a result that says nothing of the player's experience.
api::LevelUpUser Unchanged() {
    // Old and new values are the same, so the count-up has no distance to cover and Play announces
    // no new rank.
    const api::HeaderUi& now = GlobalMemoryData::Player().header;
    return {.level = now.rank,
            .exp = now.exp,
            .exp_max = now.exp_max,
            .old_level = now.rank,
            .old_exp = now.exp,
            .old_exp_max = now.exp_max};
}

// What lay in the boxes, then the other rewards. The coins have a counter of their own.
std::vector<api::RewardArray> ItemsOf(const api::PvpResult& result) {
    std::vector<api::RewardArray> items = AllRewards({}, result.reward_treasure_list);
    for (const api::RewardArray& reward : result.reward_list)
        if (reward.type != CommonConstant::RESOURCE_TYPE::MONEY) items.push_back(reward);
    return items;
}

} // namespace

// The parameter hides the member of the same name and is copied, not moved, so it still holds the
// result when the outcome reads it. It must not be null.
PvpResultMainController::PvpResultMainController(Shared<api::PvpResult> result)
    : result(result), outcome(GradeOutcome::Of(*result)) {}

void PvpResultMainController::OnCreate() {
    ResultStage::OnCreate();
    // A user id of 0 marks a result without experience. The replacement goes in before the
    // balances are stored and the board is filled, as both read it.
    if (result->levelup_user.user_id == 0) result->levelup_user = Unchanged();
    StoreRankAndBalances(result->levelup_user, MapShareData::GetCoin(), MapShareData::GetQuartz());
    FillBoard();
    // The header stays away while the new unit is presented; CountUp brings it back.
    if (GetCharaDisplayController::FindUnit(result->reward_list)) ShowHeader(false);
}

void PvpResultMainController::FillBoard() {
    board = Place(boardTemplate);
    board->SetActive(false);
    parts = BindParts<BoardParts>(*board);
    parts.grade->Add<NowParamPanelController>().Initialize(outcome);
    parts.points->Add<GetPointPanelController>().Initialize(outcome);
    parts.treasures->Add<TreasureListBoxController>().Initialize(ItemsOf(*result));

    // The coins from before the attack come first, because the balances have been stored by now
    // and the header may already hold the new sum.
    const Shared<api::ChangeCoin> change = MapShareData::GetCoin();
    valueWindow = parts.values->Add<GetValueWindowController>();
    valueWindow->Initialize(result->levelup_user,
                            change ? change->coin_before : GlobalMemoryData::Player().header.coin);
}

Task<> PvpResultMainController::Play() {
    const api::LevelUpUser& user = result->levelup_user;
    co_await ShowNewUnit(result->reward_list);
    co_await OpenChest(RareChestOf(result->reward_treasure_list, WhichChest::Last), Skippable::Yes);
    co_await CountUp();
    // 0 stands for no new rank: going from 4 to 5 passes 5, staying at 5 passes 0.
    co_await ShowNotices(user.level > user.old_level ? user.level : 0);
    if (outcome.hasPopup) co_await ShowNewGrade();
    co_await AwaitOk(parts.ok);
    co_await OfferYell(result->yell_point_list);
}

Task<> PvpResultMainController::CountUp() {
    // Set before the board appears, so that a tap is already heard during the opening tween.
    OnTap([this] { valueWindow->Skip(); });
    board->SetActive(true);
    co_await PlayNamed(*board, "Begin", nullptr, TweenScope::Node);
    ShowHeader(true);
    valueWindow->PlayGetPlayerData();
    co_await Until([this] { return valueWindow->HasEnded(); });
}

// A legend's popup that tells of no change waits for the tap.
Task<> PvpResultMainController::ShowNewGrade() {
    const Handle<Node> popup = Place("RankUpDown");
    popup->Add<AfterRankPopUpController>().Initialize(outcome);
    if (outcome.direction == GradeOutcome::Direction::Up) AppSound::PlaySe(AppSound::se_gacha_nyushu, "PvpResult");
    if (outcome.direction == GradeOutcome::Direction::Down)
        AppSound::PlaySe(AppSound::se_battle_gear_down, "PvpResult");

    const Pending<bool> tapped;
    // After a rise or fall shown at time 10, the wait ends at 14 or at an earlier tap. At Level
    // the time is ignored.
    const bool endsByItself = outcome.direction != GradeOutcome::Direction::Level;
    const double end = Clock::Time() + gradeUpDownAnimationEndTime;
    OnTap([tapped] { tapped.Resolve(true); });
    co_await Until([=] { return tapped.IsResolved() || (endsByItself && Clock::Time() >= end); });

    popup->Destroy();
    // The panel was filled for outcome.first, so it changes to the new badge only now that the
    // popup is gone.
    parts.grade->Get<NowParamPanelController>()->ChangeRankBadge(outcome.after);
    if (outcome.after == RankBadge::Legend) parts.points->Get<GetPointPanelController>()->HideNextGrade();
}

} // namespace orvane
