/*
 * Runs a co-op battle from loading to its result. Load and sync prepare it, the run state watches
 * the room frame by frame until the fight is decided or the connection is lost, and the result
 * state reports to the server and shows the ending. A party that is wiped out stays in the run
 * state, where coroutines offer a retry while OnUpdate goes on watching. States hand over by the
 * names given to SetResult, and what the result screen needs is put into MultiShareData before
 * LeaveRoom.
 */
#include "game/screens/coop/battle/MultiBattleStates.h"

#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "game/battle/field/BattleField.h"
#include "game/battle/hud/BattleHud.h"
#include "game/battle/hud/PauseMenu.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/show/ResultAnimation.h"
#include "game/battle/sound/BattleSoundManager.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/coop/MultiShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/input/Gesture.h"
#include "game/screens/coop/recruit/MultiConditionSelectDialog.h"
#include "game/server/Send.h"
#include "game/server/records/BattleRecords.h"
#include "game/server/requests/MultiRequests.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogs.h"
#include "game/ui/layers/LayerController.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

using CommonConstant::MULTI_CONTINUE_TYPE;
using EndState = BattleResult::EndState;

constexpr double longestSync = 90; // The master may still be downloading.
constexpr double mourningSeconds = 4;
constexpr double lastNewsSeconds = 2;
constexpr double winSeconds = 5;
constexpr double fallSeconds = 4;

constexpr char retryTitle[] = "リトライ";
constexpr char retryByRight[] = "リトライ権を消費して、バトルへ復帰しますか？";
constexpr char leaving[] = "離脱すると、このバトルには復帰できません。\n結果と報酬は、あとで受け取れます。";
constexpr char retryByQuartz[] =
    "<size=22>リトライ権がありません。\nクォーツを3個消費することで、リトライしてバトルへ復帰できます。\n"
    "リトライしますか？</size>";

void StoreBalances(const api::MultiContinueRequest::ResponseParam& answer) {
    // The balances are taken over as the server states them; nothing is subtracted here.
    const api::MultiContinue& granted = answer.multi_continue;
    GlobalMemoryData::Player().SetQuartz(granted.quartz_free, granted.quartz_charge);
}

int HpPercentOf(const BattleParty& party) {
    // Multiplied in 64 bits, because HP times 100 leaves the int range from 21,474,837 HP on. A
    // maximum of 0 is raised to 1 to avoid dividing by zero. The result is rounded down: 1 of 300
    // HP gives 0 percent.
    return static_cast<int>(std::int64_t{party.TotalHp()} * 100 / std::max(party.MaxTotalHp(), 1));
}

void StoreEnd(const api::MultiEndRequest::ResponseParam& answer) {
    UserContainer::SetUpdateUserData(answer.update_user);
    MultiShareData::Get().multiResult = MakeShared<api::MultiResult>(answer.multi_result);
}

} // namespace

Routine MultiBattleLoadState::Load() {
    co_await Coop().Load();
    SetResult(Coop().Build() ? "Next" : "CallOff");
}

void MultiBattleSyncState::OnStart() {
    latest = Clock::RealTime() + longestSync;
}

void MultiBattleSyncState::OnUpdate() {
    // Asked first, so a success still counts in the frame in which the deadline passes.
    if (Fighter().Synchronise()) {
        Receiver().UpdateDamage(); // A latecomer meets the enemies as they are by now.
        SetResult("Next");
    } else if (Receiver().IsLost() || Clock::RealTime() > latest) {
        SetResult("CallOff");
    }
}

void MultiBattleFadeInState::ShowParty() {
    if (Battle().party.IsAlive()) BattleFadeInState::ShowParty();
}

// On the error layer, because the cover may still be closed. Without a battle, the top would only lead here again.
Task<> MultiBattleCalledOffState::Explain() {
    // Has to be read before LeaveRoom, which destroys the receiver that HasBattle looks at.
    const bool hasBattle = Coop().HasBattle();
    Coop().LeaveRoom(hasBattle ? SceneFlow::Trigger::MultiTop : SceneFlow::Trigger::MyPage);
    co_await Tell({.title = "エラー",
                   .text = hasBattle ? "サーバーとの接続が切れました。" : "バトルを開始できませんでした。",
                   .layer = DialogLayer::Error});
}

void MultiBattleRunState::OnStart() {
    ConnectButtons();
    Battle().run.Start();
    // After a retry the state machine starts this state again, and a party already in the fight
    // must not go through the entry twice.
    if (!Fighter().HasEntered()) EnterTheRoomsFight();

    // Set from the start for a party that arrives fallen, so that OnUpdate does not play its fall.
    // After a retry it is false again, and the next fall is noticed.
    isExtinction = !Battle().party.IsAlive();
    LetPartyAct(!isExtinction);
    if (!isExtinction) return;
    Battle().run.Conclude(EndState::Lose);
    Start(OfferRetry(true));
}

void MultiBattleRunState::EnterTheRoomsFight() {
    Hud().Support().FadeInAnimation();
    Coop().ShowStampSelect();
    Receiver().SyncStart();

    const RelayRoomData& data = Fighter().room.Data();
    // The result state sends this id with its request to end the battle.
    MultiShareData::Get().multiBattleId = data.GetMultiBattleId();
    MultiShareData::Get().multiBattleResultId = data.GetMultiBattleResultId();
}

void MultiBattleRunState::ConnectButtons() {
    Hud().AutoChange().Chosen.Connect(this, [this](bool isAuto) { Battle().run.SetAuto(isAuto); });
    Hud().PausePressed.Connect(this, [this] {
        if (Battle().run.CanPause()) Start(ShowMenu());
    });
    Hud().RoomSettings().Clicked.Connect(this, [this] { Start(ChangeConditions()); });
}

// Stamps, and the master's settings of the room, stay with a fallen party.
void MultiBattleRunState::LetPartyAct(bool mayAct) {
    Hud().AutoChange().Close();
    Hud().DoActionButtonEnableState(mayAct);
    Hud().Support().SetInteractable(mayAct);
    Hud().RoomSettings().SetInteractable(true);
}

void MultiBattleRunState::OnUpdate() {
    // While a clock break lasts nothing is decided, not even by the time limit.
    if (Battle().clockBreak.IsClockBreak()) return;
    Receiver().SeekYells();
    Fighter().SetPartyHp(HpPercentOf(Battle().party));

    // The master closes the room after all the damage that it has seen.
    if (Fighter().room.Data().GetStatus() == RoomState::End) Receiver().UpdateDamage();
    // The order ranks the outcomes: if the enemies are down and the time is up in the same frame,
    // it is a win, and either decision goes before a lost connection.
    if (Battle().multiEnemyParty->TotalHp() < 1) return Decide(EndState::Win);
    if (Battle().limitTime.MultiTimeLeft() <= 0) return Decide(EndState::Lose);
    if (Receiver().IsLost()) {
        Battle().run.Conclude(EndState::Escape);
        return SetResult("CallOff");
    }
    // The exchange is reached only with a fallen party and returns the old value, so Fall starts
    // once for each wipe-out.
    if (!Battle().party.IsAlive() && !std::exchange(isExtinction, true)) Start(Fall());
    // Compares the offer on show with whether a right exists now, and rewrites the text only when
    // that has changed.
    if (offer && isOfferFree != Fighter().RetriesLeft() > 0) ShowPrice();
}

void MultiBattleRunState::Decide(EndState endState) {
    Battle().multiEnemyParty->isAbrogation = endState == EndState::Win;
    Receiver().UpdateDamage();
    // Must happen before "Next", because the result state reads the run's result as its first
    // step.
    Battle().run.Conclude(endState);
    Hud().DoActionButtonEnableState(false);
    Hud().Support().SetEnable(false);
    SetResult("Next");
}

// Whatever the player was being asked has no meaning now.
void MultiBattleRunState::OnFinished() {
    LayerController::HideAllDialog();
    // OfferRetry may still be waiting for a tap when the others decide the fight, and would leave
    // its hint on the canvas.
    if (clickCatcher) clickCatcher->Destroy();
}

// The battle goes on behind it.
Routine MultiBattleRunState::ShowMenu() {
    Battle().run.HoldInput();
    co_await Scene().Menu().Show(PauseMenu::Leaving::NotOffered);
    // The fight may have been decided while the menu was open; input is given back only if it is
    // still running.
    if (Battle().run.IsRun()) Battle().run.FreeInput();
}

Routine MultiBattleRunState::ChangeConditions() {
    CoopRoom& room = Fighter().room;
    const RelayRoomData& data = room.Data();
    auto& dialog =
        MultiConditionSelectDialog::Create(data.GetRoomCondition(), {data.GetRoomId(), data.GetJoinMemberNum()});
    const std::optional<RoomCondition> chosen = co_await dialog.Choose();
    // A dialog left without a choice keeps the room's condition as it was.
    if (chosen) room.Data().SetRoomCondition(*chosen);
}

// A party that is wiped out

Routine MultiBattleRunState::Fall() {
    LetPartyAct(false);
    Sound().Music().Play(AppSound::bgm_battle_lose);
    Sound().SpeakForParty(VoiceSituation::Dead);
    Field().ShowPartyFall();
    co_await Seconds(mourningSeconds);
    // Clears whatever was open when the party fell, such as the menu, just before the question
    // comes up.
    LayerController::HideAllDialog();
    Start(OfferRetry(false));
}

Routine MultiBattleRunState::OfferRetry(bool waitsForClick) {
    // Only leaving or a granted retry ends the loop. Staying after all, or a refused retry, leads
    // to another round, and from the second round on the player must tap the hint before the
    // question returns.
    for (;; waitsForClick = true) {
        if (waitsForClick) co_await AwaitClick();
        offer = ShowQuestion({.title = retryTitle, .no = "マイページ"});
        ShowPrice();
        const DialogAnswer answer = co_await offer->Answer();
        const DialogQuestion sure{
            .title = "マイページ", .text = leaving, .yes = "離脱する", .no = "残る", .mood = DialogMood::Worried};
        if (answer == DialogAnswer::No && co_await Ask(sure)) {
            // The last chance to take in damage, since LeaveRoom destroys the receiver.
            Receiver().UpdateDamage();
            Coop().LeaveRoom(SceneFlow::Trigger::MyPage);
            co_return SetResult("GiveUp");
        }
        if (answer == DialogAnswer::Yes && co_await BuyRetry()) co_return SetResult("Retry");
    }
}

// Rights come with the yells, some seconds after a fall.
void MultiBattleRunState::ShowPrice() {
    // Kept for two readers: OnUpdate notices by it that the offer is out of date, and BuyRetry
    // holds to what the player was shown.
    isOfferFree = Fighter().RetriesLeft() > 0;
    offer->SetText(retryTitle, Markup(isOfferFree ? retryByRight : retryByQuartz));
}

Task<> MultiBattleRunState::AwaitClick() {
    const Pending<bool> clicked;
    // Held in a member rather than a local, so that OnFinished can remove it if the state ends
    // during the wait.
    clickCatcher = Instantiate("MultiRetryHint", Scene().Canvas());
    clickCatcher->Add<Gesture>().AddEventListener(nullptr, GestureEvent::OnClick,
                                                  {this, [clicked](const auto&) { clicked.Resolve(true); }});
    co_await clicked;
    clickCatcher->Destroy();
}

// A right may have come while the question closed. What was offered for nothing never costs anything.
Task<bool> MultiBattleRunState::BuyRetry() {
    // If the question showed the price but RetriesLeft has since risen from 0 to 1, the right is
    // used. The price is asked only when both conditions are false.
    const bool isFree = isOfferFree || Fighter().RetriesLeft() > 0;
    const api::MultiContinueRequest request{{isFree ? MULTI_CONTINUE_TYPE::RETRY_RIGHT : MULTI_CONTINUE_TYPE::PRICE}};
    const auto answer =
        co_await ShowWaitingFor(Send(request, StoreBalances, {.handlesRefusals = true, .isSingle = true}));
    // A refusal sets the count to 0, so the next question names the price unless a new right has
    // come by then.
    Fighter().SetRetriesLeft(answer ? answer->multi_continue.retry_right_number : 0);
    if (!answer) {
        co_await Tell({.title = "リトライ失敗", .text = answer.error().message, .mood = DialogMood::Hurt});
        co_return false;
    }
    // The party comes back with a full gear gauge, unlike at the start of the battle, where only
    // the maximum is set. This has to be done before "Retry" is reported.
    Battle().run.Continue(
        {.gear_gauge = {.num = CommonConstant::GEAR_GAUGE_MAX, .max = CommonConstant::GEAR_GAUGE_MAX}});
    co_return true;
}

Task<> MultiBattleResultState::Conclude() {
    if (Battle().run.Result()->endState != EndState::Win) co_await AwaitLastHits();
    Fighter().End();

    const api::MultiEndRequest request{{MultiShareData::Get().multiBattleId, Fighter().ClearMembers()}};
    const auto answer = co_await ShowWaitingFor(Send(request, StoreEnd, {.isSingle = true}));
    // Nothing is shown after a refusal, since the outcome is known only from the answer.
    if (!answer) co_return Coop().LeaveRoom(SceneFlow::Trigger::MultiTop);

    MultiShareData::Get().multiRoomProperty = MultiRoomProperty(Fighter().room.Data());
    // The server has heard everybody.
    const bool isWon = answer->multi_result.result == CommonConstant::MULTI_BATTLE_RESULT::WIN;
    // The server's word outranks the local one: a battle concluded here as lost still gets the
    // victory if the answer says WIN.
    co_await (isWon ? ShowWin() : ShowTimeOver());
    Coop().LeaveRoom(SceneFlow::Trigger::MultiResult);
}

// Some that landed in time are still on their way, and may have felled the boss. Once they are in, all members have the
// same totals, and so the same outcome.
Task<> MultiBattleResultState::AwaitLastHits() {
    SharedEnemyParty& enemies = *Battle().multiEnemyParty;
    co_await Until([&, this, latest = Clock::RealTime() + lastNewsSeconds] {
        // Taken in before each check, so that the total tested already includes the newest damage.
        Receiver().UpdateDamage();
        return enemies.TotalHp() < 1 || Clock::RealTime() > latest;
    });
    // The time ran out with enemies standing, so the end state concluded earlier remains.
    if (enemies.TotalHp() > 0) co_return;
    enemies.isAbrogation = true;
    Battle().run.Conclude(EndState::Win);
}

Task<> MultiBattleResultState::ShowWin() {
    // A fallen party neither poses nor speaks, though the room's victory is shown to it all the
    // same.
    if (Battle().party.IsAlive()) {
        Battle().units.SetPlayerActionAll("win");
        Sound().SpeakForParty(VoiceSituation::Win);
    }
    Sound().Music().Play(AppSound::bgm_battle_win);
    ResultAnimation::Play(Scene().Canvas(), ResultAnimation::Banner::Win);
    co_await Seconds(winSeconds);
}

Task<> MultiBattleResultState::ShowTimeOver() {
    Sound().Music().Play(AppSound::bgm_battle_lose);
    // A party that is already down had its fall shown in the run state, or came back to the battle
    // without one.
    if (Battle().party.IsAlive()) {
        Field().ShowPartyFall();
        Sound().SpeakForParty(VoiceSituation::Dead);
    }
    co_await Seconds(fallSeconds);
    // Here the banner is awaited to its end, so the scene is not left while it still plays.
    co_await ResultAnimation::Play(Scene().Canvas(), ResultAnimation::Banner::TimeOver).Ended();
}

} // namespace orvane
