/*
 * Sends the battle's report, stores the answer in the shared data and plays the show that fits it.
 * Conclude drives the whole: a decided map goes before the outcome of the single battle, and the
 * shows for a decided map set Scene().next themselves. A quest party's final defeat leads into the
 * continue offer, which can set a result other than "Next". What the server grants goes through
 * StoreEnd and StoreContinue, so later steps and scenes read it from the shared containers.
 */
#include "game/screens/quest/battle/QuestBattleResultState.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/battle/field/BattleField.h"
#include "game/battle/hud/BattleHud.h"
#include "game/battle/hud/dialogs/BattleContinueDialog.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleReport.h"
#include "game/battle/show/ResultAnimation.h"
#include "game/battle/sound/BattleSoundManager.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/screens/quest/battle/QuestBattleSceneController.h"
#include "game/server/Send.h"
#include "game/shell/menu/QuartzPurchaseDialog.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

using Banner = ResultAnimation::Banner;
using EndAnswer = api::BattleEndRequest::ResponseParam;
using Outcome = CommonConstant::BATTLE_RESULT;
using Trigger = SceneFlow::Trigger;

constexpr double winSeconds = 5;   // The least that a victory stays on the screen.
constexpr double leaveSeconds = 2; // For the party to fall, or to draw back.
// The cap on waiting for units to stand still, so that one that never settles cannot hold up the
// result.
constexpr double longestSettling = 5;

// The quest and PvP results are passed on even when null, so that one from an earlier battle does
// not linger. The battle result, the changes and the stamina are optional: when they are absent,
// the stored values stay.
void StoreEnd(const EndAnswer& answer) {
    UserContainer::SetUpdateUserData(answer.update_user);
    if (answer.battle_result) MapShareData::SetBattleResult(*answer.battle_result);
    MapShareData::SetQuestResult(answer.quest_result);
    MapShareData::SetPvPResult(answer.pvp_result);

    const Shared<api::ChangeResult>& change = answer.change_result;
    if (!change) return;
    if (change->change_coin) MapShareData::SetCoin(change->change_coin);
    if (change->change_currency) MapShareData::SetQuartz(change->change_currency);
    if (change->stamina) GlobalMemoryData::Player().SetStamina(*change->stamina);
}

// The parties go on from where they stand: the server never hears of their moves over cleared ground.
void StoreContinue(const api::BattleContinueRequest::ResponseParam& answer) {
    const api::BattleContinue& granted = answer.battle_continue;
    PlayerInfo& player = GlobalMemoryData::Player();
    player.SetQuartz(granted.quartz_free, granted.quartz_charge);

    // A copy, since the answer is const and the stage ids are changed in it. If the server puts
    // party 2 on stage 3 but the own record has it on stage 5, it stays on 5; a party without an
    // own record keeps the server's id.
    std::vector<api::SortieParty> parties = granted.sortie_party_list;
    for (api::SortieParty& party : parties)
        if (const auto own = MapPartyData::GetUserParty(player.userId, party.party_no))
            party.current_stage_id = own->current_stage_id;
    MapPartyData::SetPartyList(parties);
}

// A server may also send both records empty while the map goes on.
bool IsMapDecided(const EndAnswer& answer) {
    // A record alone proves nothing; its content must be filled. A quest id of 0 with an empty
    // reward list and grade 0 gives false, while a grade of 1 decides an opponent's map even
    // without rewards.
    return (answer.quest_result && answer.quest_result->user_quest.quest_id != 0) ||
           (answer.pvp_result &&
            (!answer.pvp_result->reward_list.empty() || answer.pvp_result->grade_change.grade != 0));
}

Trigger ResultScene() {
    return MapShareData::IsQuestMap() ? Trigger::QuestResult : Trigger::PvpResult;
}

// Stays empty when no quest result is stored, as when a PvP result alone has decided the map.
// Otherwise it has one entry per mission, in the server's order.
ResultAnimationQuestClear::Missions ClearedMissions() {
    ResultAnimationQuestClear::Missions missions;
    if (const Shared<api::QuestResult> result = MapShareData::GetQuestResult())
        for (const api::UserQuestMission& mission : result->user_quest.user_quest_mission)
            missions.push_back(static_cast<ResultAnimationQuestClear::MissionClearSituation>(mission.clear_flag));
    return missions;
}

Task<bool> ConfirmRetiring() {
    return Ask({.title = Localization::GetText(Labels::KEY_BATTLE_110),
                .text = Localization::GetText(Labels::KEY_BATTLE_111),
                .mood = DialogMood::Worried});
}

// The second group of texts is the notice that the shop is not available at present; the first is
// the offer itself.
Task<> TellOfShortage() {
    return OfferQuartz({.title = Localization::GetText(Labels::KEY_BATTLE_120),
                        .text = Localization::GetText(Labels::KEY_ROUTE_MAP_52),
                        .yes = Localization::GetText(Labels::KEY_ROUTE_MAP_COMMON_02),
                        .no = Localization::GetText(Labels::KEY_ROUTE_MAP_COMMON_01)},
                       {.title = "NOTICE", .text = "現在ショップはご利用いただけません。", .ok = "ＯＫ"});
}

} // namespace

Routine QuestBattleResultState::Conclude() {
    const InputHold hold; // The HUD stays in sight.
    Sound().Music().FadeOut();
    Hud().DoActionButtonEnableState(false);
    api::BattleEndRequest request{BattleReport::End(Battle())};
    // The used items are kept by the HUD, so they are added to the report here, before it is sent.
    request.param.use_item_list = Hud().Items().GetUseItem();
    const auto answer = co_await ShowWaitingFor(Send(request, StoreEnd, {.isSingle = true}));

    // A missing answer and an answer without a battle result both become NONE, and so reach the
    // last branch unless the map is decided. On a decided map only WIN gives the clear show: LOSE,
    // DRAW and NONE all end in the game over.
    const int outcome = answer && answer->battle_result ? answer->battle_result->battle_result : Outcome::NONE;
    if (answer && IsMapDecided(*answer)) {
        co_await (outcome == Outcome::WIN ? ShowQuestClear() : ShowGameOver());
    } else if (outcome == Outcome::WIN) {
        co_await ShowWin();
    } else if (outcome == Outcome::LOSE) {
        co_await ShowDefeat();
    } else if (outcome == Outcome::DRAW) {
        co_await ShowEscape();
    } else {
        // Only an answer is logged as unknown; without one there is no outcome to name. Either way
        // CallOff chooses the scene, and the state still ends with "Next" below.
        if (answer) Log::Error("The server names an unknown outcome of the battle: {}", outcome);
        SceneController<QuestBattleSceneController>().CallOff();
    }
    // ShowDefeat may have set "Continue" or "Retire" already, and "Next" must not replace it.
    if (!IsFinished()) SetResult("Next");
}

Task<> QuestBattleResultState::ShowQuestClear() {
    Scene().next = ResultScene();
    Cheer(AppSound::bgm_battle_boss_win);
    const Handle<ResultAnimation> show = ResultAnimationQuestClear::Play(Scene().Canvas(), ClearedMissions());
    // The show is already running during this wait, so the two waits together last as long as the
    // longer one: a show of 3 seconds gives 5, one of 8 gives 8.
    co_await Seconds(winSeconds);
    co_await show->Ended();
}

Task<> QuestBattleResultState::ShowGameOver() {
    Scene().next = ResultScene();
    co_await Fall();
    co_await PlayBanner(Banner::GameOver).Ended();
}

Task<> QuestBattleResultState::ShowWin() {
    // The winners finish their moves before the "win" action is set on them.
    co_await Settled(&UnitManager::IsPlayerStay);
    Cheer(AppSound::bgm_battle_win);
    PlayBanner(Banner::Win);
    // Unlike the quest clear, this does not wait for the banner's end, so the time is fixed.
    // Scene().next is left as it was.
    co_await Seconds(winSeconds);
}

Task<> QuestBattleResultState::ShowDefeat() {
    // The fallen side's opponents are the ones still moving, so it is their rest that is awaited.
    co_await Settled(&UnitManager::IsEnemyStay);
    Sound().SpeakForParty(VoiceSituation::Dead);
    co_await Fall();
    // With another party left, the map goes on and a banner is enough. With none left, a quest
    // offers the continue, while an opponent's map has no such offer and goes to its result scene.
    if (!MapPartyData::IsExtermination()) {
        co_await PlayBanner(Banner::Lose).Ended();
    } else if (MapShareData::IsQuestMap()) {
        // No banner here: a continue resumes the fight, and the retire state shows the game over
        // itself.
        SetResult(co_await OfferContinue() ? "Continue" : "Retire");
    } else {
        Scene().next = Trigger::PvpResult;
        co_await PlayBanner(Banner::GameOver).Ended();
    }
}

Task<> QuestBattleResultState::ShowEscape() {
    Field().ShowPartyEscape();
    co_await Seconds(leaveSeconds);
}

void QuestBattleResultState::Cheer(std::string_view cue) {
    Battle().units.SetPlayerActionAll("win");
    Sound().Music().Play(cue);
    Sound().SpeakForParty(VoiceSituation::Win);
}

Task<> QuestBattleResultState::Fall() {
    Sound().Music().Play(AppSound::bgm_battle_lose);
    Field().ShowPartyFall();
    co_await Seconds(leaveSeconds);
}

Until QuestBattleResultState::Settled(bool (UnitManager::*isStill)() const) const {
    // The deadline is captured once, when the condition is made: begun at time 100, it gives up
    // just after 105. The member pointer lets one wait serve either side's units.
    return Until([this, isStill, latest = Clock::Time() + longestSettling] {
        return (Battle().units.*isStill)() || Clock::Time() > latest;
    });
}

ResultAnimation& QuestBattleResultState::PlayBanner(Banner banner) const {
    return ResultAnimation::Play(Scene().Canvas(), banner);
}

Task<bool> QuestBattleResultState::OfferContinue() {
    // A failed purchase leads back to the question, so only a purchase or a refusal ends the loop.
    // Yes, failure, yes, success makes two rounds and returns true.
    while (co_await AskToContinue(Battle().stage->treasure_box_list, &ConfirmRetiring, &TellOfShortage))
        if (co_await BuyContinue()) co_return true;
    co_return false;
}

Task<bool> QuestBattleResultState::BuyContinue() {
    const auto answer =
        co_await ShowWaitingFor(Send(api::BattleContinueRequest{BattleReport::Continue(Battle())}, StoreContinue));
    // The rules take up the fight again only with a granted continue. Without an answer they stay
    // untouched, and the false sends OfferContinue back to its dialog.
    if (answer) Battle().run.Continue(answer->battle_continue);
    co_return bool(answer);
}

} // namespace orvane
