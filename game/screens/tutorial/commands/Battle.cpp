/*
 * Lets a tutorial script drive a quest's battle: its run, its gear, the attacks of the party and
 * what the player may touch. Commands that act on the battle look the scene up through
 * `FindScene`, `FindBuilt` or `FindFighting`, which differ in how far the battle must have come. A
 * failed lookup complains to the script and gives null, and the command then does nothing. A
 * script therefore awaits `QuestBattleRunWait` before it uses the others.
 */
#include "engine/scene/World.h"
#include "game/battle/hud/BattleHud.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/screens/quest/battle/QuestBattleSceneController.h"
#include "game/screens/quest/battle/QuestBattleStates.h"
#include "game/screens/tutorial/commands/Commands.h"

namespace orvane::commands {

namespace {

using Scene = Handle<QuestBattleSceneController>;

constexpr int everyMember = -1;
constexpr int partySize = 3;
constexpr int fullGearGauge = 10000;

constexpr std::pair<std::string_view, GearMode> gearModes[] = {
    {"Accel", GearMode::Accel}, {"Charge", GearMode::Charge}, {"Shield", GearMode::Shield}};

Scene FindScene(const TutorialCommand& call) {
    const Scene scene = World::Current().Scene().GetBelow<QuestBattleSceneController>();
    if (!scene) call.Complain("there is no battle");
    return scene;
}

// The HUD is the last thing that a battle builds.
bool IsBuilt(const Scene& scene) {
    return bool(scene->GetNode().GetBelow<BattleHud>());
}

// For commands that need a built battle in whatever state. A missing scene passes through as null,
// since `FindScene` has complained already.
Scene FindBuilt(const TutorialCommand& call) {
    const Scene scene = FindScene(call);
    if (!scene || IsBuilt(scene)) return scene;
    call.Complain("the battle is still loading");
    return nullptr;
}

// The state machine must be in `QuestBattleRunState`, so a pause or resume outside it is refused
// with a complaint.
Scene FindFighting(const TutorialCommand& call) {
    const Scene scene = FindScene(call);
    if (!scene || scene->StateMachine().IsIn<QuestBattleRunState>()) return scene;
    call.Complain("the battle is not being fought");
    return nullptr;
}

} // namespace

// Both waits also end with the scene, so that a battle which is called off does not hold the script for ever.

Task<> QuestBattleRunWait(TutorialCommand& call) {
    const Scene scene = FindScene(call);
    // `IsBuilt` is asked first, so that `Battle()` is not used while the scene still loads. The
    // handle is tested on each check, as the scene may go during the wait.
    co_await Until([scene] { return !scene || (IsBuilt(scene) && scene->Battle().run.IsRun()); });
}

Task<> QuestBattleGearGaugeMaxWait(TutorialCommand& call) {
    // Loading is not waited for: a battle that is not built yet gives a complaint and null, and
    // the wait ends at once.
    const Scene scene = FindBuilt(call);
    co_await Until([scene] { return !scene || scene->Battle().gear.IsBulletTimeReady(); });
}

void QuestBattlePause(TutorialCommand& call) {
    if (const Scene scene = FindFighting(call)) scene->Battle().run.Pause();
}

void QuestBattleResume(TutorialCommand& call) {
    if (const Scene scene = FindFighting(call)) scene->Battle().run.PauseRelease();
}

// The gear

void QuestBattleGearChange(TutorialCommand& call) {
    const Scene scene = FindBuilt(call);
    if (!scene) return;
    const std::string wanted = call.argument.ToString();
    // Bullet time is started by a call of its own and is not in `gearModes`, so it is matched
    // before the table.
    if (wanted == "BulletTime") return scene->Battle().gear.IgnitionBulletMode();
    for (const auto& [name, mode] : gearModes)
        if (name == wanted) return scene->Battle().gear.ChangeMode(mode);
    call.Complain(call.argument.ToDebugString() + " is no mode of the gear");
}

void QuestBattleSetGearGauge(TutorialCommand& call) {
    if (const Scene scene = FindBuilt(call))
        scene->Battle().gear.SetGearGauge(call.argument.ToInteger(), fullGearGauge);
}

void QuestBattleGearChangeLock(TutorialCommand& call) {
    // This is a flag in the tutorial's state and needs no battle, so a script can set it before
    // one exists.
    call.State().isLockModeChange = true;
}

void QuestBattleGearChangeUnLock(TutorialCommand& call) {
    call.State().isLockModeChange = false;
}

// The party

void ShowPlayerStandbyEffect(TutorialCommand& call) {
    // Without a `memberId` the -1 goes to `ActNow` as it is, whereas `QuestBattleInputAttack`
    // turns it into one call for each member.
    if (const Scene scene = FindBuilt(call)) scene->Battle().actions.ActNow(call.Integer("memberId", everyMember));
}

void QuestBattleInputAttack(TutorialCommand& call) {
    const Scene scene = FindBuilt(call);
    if (!scene) return;
    const int wanted = call.Integer("memberId", everyMember);
    // A `memberId` of 1 attacks with member 1 alone; without one the loop below calls members 0, 1
    // and 2.
    if (wanted != everyMember) return scene->Battle().actions.InputAttack(wanted);
    for (int member = 0; member < partySize; ++member) scene->Battle().actions.InputAttack(member);
}

// As a tap on the guardian would.
void QuestBattleClockBreak(TutorialCommand& call) {
    if (const Scene scene = FindBuilt(call)) scene->Battle().run.ClockBreak();
}

// What the player may touch

void QuestBattleInputLock(TutorialCommand& call) {
    if (const Scene scene = FindBuilt(call)) scene->Battle().run.HoldInput();
}

void QuestBattleInputUnLock(TutorialCommand& call) {
    if (const Scene scene = FindBuilt(call)) scene->Battle().run.FreeInput();
}

void QuestBattleUiActionButtonLock(TutorialCommand& call) {
    if (const Scene scene = FindBuilt(call)) scene->Hud().DoActionButtonEnableState(false);
}

void QuestBattleUiActionButtonUnLock(TutorialCommand& call) {
    if (const Scene scene = FindBuilt(call)) scene->Hud().DoActionButtonEnableState(true);
}

void QuestBattleGaugeButtonLock(TutorialCommand& call) {
    if (const Scene scene = FindBuilt(call)) scene->Hud().Support().SetInteractable(false);
}

void QuestBattleGaugeButtonUnLock(TutorialCommand& call) {
    if (const Scene scene = FindBuilt(call)) scene->Hud().Support().SetInteractable(true);
}

} // namespace orvane::commands
