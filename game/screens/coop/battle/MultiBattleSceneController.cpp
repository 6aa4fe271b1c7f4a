/*
 * Builds the co-op battle's scene and the paths between its states. SceneStart creates the battle
 * from the shared stage and registers the states; the load state then calls Load and Build, and
 * the run state brings in the stamp tray when the party enters the fight. The receiver exists only
 * after a successful Build, so Receiver() must not be used earlier. LeaveRoom stores the
 * destination, removes the receiver and disconnects, while the state machine still plays the way
 * out.
 */
#include "game/screens/coop/battle/MultiBattleSceneController.h"

#include "engine/scene/ElementType.h"
#include "game/battle/field/BattleField.h"
#include "game/battle/hud/BattleHud.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleSetup.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/coop/MultiShareData.h"
#include "game/data/coop/RelayManager.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/MultiStampSelect.h"
#include "game/screens/coop/MultiTopReceiver.h"
#include "game/screens/coop/battle/MultiBattleSocial.h"
#include "game/screens/coop/battle/MultiBattleStates.h"
#include "game/screens/coop/battle/MultiEnemyParty.h"
#include "game/screens/coop/battle/MultiReceiver.h"
#include "game/server/records/BattleRecords.h"
#include "game/shell/flow/CommonSceneStates.h"

namespace orvane {
namespace {

constexpr double traySeconds = 6; // Enough to look through the tray.

const auto multiBattleSceneElement = ElementType::Behaviour<MultiBattleSceneController>("MultiBattleSceneController");

// With a boss's opening, no helper, no invincible time, an empty gear. Who comes back to a battle does so as a fallen
// party.
Shared<api::BattleStage> StageToFight(const MultiShareData& shared) {
    const auto stage = MakeShared<api::BattleStage>();
    stage->stage_type = CommonConstant::STAGE_TYPE::BOSS;
    stage->gear_gauge.max = CommonConstant::GEAR_GAUGE_MAX;
    // Without a shared stage neither side gets a party. Build turns down a side with nobody, and
    // the load state then calls the battle off.
    if (!shared.multiBattleStage) return stage;
    stage->stage_bg_id = shared.multiBattleStage->stage_bg_id;
    stage->player_party = shared.multiBattleStage->player_party;
    stage->guardian_gauge = shared.multiBattleStage->guardian_gauge;
    stage->enemy_party = shared.multiBattleStage->enemy_party;
    // With no HP the party does not count as alive, so Build shows its escape and the run state
    // starts by offering a retry.
    if (shared.isResume) stage->player_party.hp_total = 0;
    return stage;
}

} // namespace

void MultiBattleSceneController::SceneStart() {
    SetBattle(std::make_unique<BattleContainer>(StageToFight(MultiShareData::Get()), BattleKind::Coop));
    Battle().playerUserId = GlobalMemoryData::Player().userId;
    RegisterStates();
}

// The usual path is start, load, sync, fade-in, run, result, fade-out, finish. A retry leads from
// run through BattleContinueState back into run, and "GiveUp" skips the result. The names
// registered here must match those that the states pass to SetResult.
void MultiBattleSceneController::RegisterStates() {
    SceneProcStateMachine& machine = StateMachine();
    auto& start = machine.Add<CommonSceneEmptyState>();
    auto& load = machine.Add<MultiBattleLoadState>();
    auto& sync = machine.Add<MultiBattleSyncState>();
    auto& fadeIn = machine.Add<MultiBattleFadeInState>();
    auto& run = machine.Add<MultiBattleRunState>();
    auto& retry = machine.Add<BattleContinueState>();
    auto& result = machine.Add<MultiBattleResultState>();
    auto& calledOff = machine.Add<MultiBattleCalledOffState>();
    auto& fadeOut = machine.Add<BattleFadeOutState>();
    auto& finish = machine.Add<BattleFinishState>();

    machine.Chain({&start, &load});
    machine.Register(load, {{"Next", sync}, {"CallOff", calledOff}});
    machine.Register(sync, {{"Next", fadeIn}, {"CallOff", calledOff}});
    machine.Register(run, {{"Next", result}, {"Retry", retry}, {"GiveUp", fadeOut}, {"CallOff", calledOff}});
    machine.Chain({&fadeIn, &run});
    machine.Chain({&retry, &run});
    machine.Chain({&calledOff, &fadeOut});
    machine.Chain({&result, &fadeOut, &finish});
    machine.SetDefaultState(start);
}

Task<> MultiBattleSceneController::Load() {
    StartSound(BattleMusic::Kind::Boss, false);
    co_await LoadStage();
    coopAssets = co_await AppAssetManager::Load({Archives::multiLog, Archives::multiTop, Archives::multiStamps});
    co_await LoadUnits();
}

bool MultiBattleSceneController::Build() {
    // Has to exist before BattleSetup::Build, whose callback below adds each enemy unit to it as
    // well as to the battle's units.
    Battle().multiEnemyParty = std::make_unique<MultiEnemyParty>();
    auto& enemies = static_cast<MultiEnemyParty&>(*Battle().multiEnemyParty);
    const auto addEnemy = [&](Shared<CharacterData> character, MotionSet motions) -> EnemyUnit& {
        auto& enemy = Battle().units.AddEnemy<MultiEnemyUnit>(std::move(character), std::move(motions));
        enemies.AddEnemyUnit(enemy);
        return enemy;
    };
    // On failure there is no receiver, so HasBattle stays false and the called-off state leads to
    // MyPage.
    if (!BattleSetup::Build(Battle(), {.motions = BattleField::MotionsOf, .addEnemy = addEnemy})) return false;

    BuildScreen();
    if (!Battle().party.IsAlive()) Field().ShowPartyEscape();
    receiver = Canvas().Add<MultiReceiver>(*this, enemies);
    MultiTopReceiver::Remove(); // Until now it has answered those who wanted to join.
    return true;
}

void MultiBattleSceneController::ShowStampSelect() {
    // The tray closes only if SendStampBattle returns true; otherwise it stays open for another
    // try. The handle is assigned after this lambda is made, which works because it is read at the
    // time of the choice.
    const Callback<int> send{this, [this](int stampId) {
                                 if (RelayManager::SendStampBattle(stampId)) stampTray->Close();
                             }};
    auto& tray = MultiStampSelect::Create(Canvas(), MultiStampManager::OfferedStamps(), send);
    stampTray = tray;
    tray.GetNode().SetLocalPosition(Vec2{0, 90}); // Its handle must clear the support members' fan.

    // It lies over the heroes, who wait for taps.
    Battle().view.ClockBreakPhaseBegan.Connect(&tray, [&tray](ClockBreakStatus) { tray.Close(); });
    tray.Opened.Connect(this, [this] {
        // Each opening starts the countdown afresh. If the tray opens at 0 s, closes at 3 s and
        // opens again at 4 s, it is put away at 10 s, not at 6 s.
        forgottenStamps.Stop();
        forgottenStamps = Start(PutStampsAway());
    });
    // The choices of the automatic play come out at the same place.
    AutoChangeButton& automatic = Hud().AutoChange();
    tray.Opened.Connect(&automatic, [&automatic] { automatic.Close(); });
    // Only an opening closes the other side. Reacting to a closing as well would shut the tray
    // whenever the choices go away.
    automatic.OpenChanged.Connect(&tray, [&tray](bool isOpen) {
        if (isOpen) tray.Close();
    });
}

Routine MultiBattleSceneController::PutStampsAway() {
    co_await Seconds(traySeconds);
    // The tray may have gone during the wait.
    if (stampTray) stampTray->Close();
}

void MultiBattleSceneController::LeaveRoom(SceneFlow::Trigger to) {
    next = to;
    // There is no receiver if Build failed. Callers must take what they need from Receiver() or
    // Fighter() before this call.
    if (receiver) receiver->Destroy();
    RelayManager::Disconnect();
}

} // namespace orvane
