/*
 * Holds the steps that battle scenes share: opening, continuing after a fall, fading out and
 * finishing. The opening plays the entrance, then shows the party's marks and the HUD, and in an
 * invincible battle also the show that begins it. The waits depend on the names of animator
 * states, flags and template parts, so these have to match the templates.
 */
#include "game/battle/scene/BattleStates.h"

#include "engine/scene/Pace.h"
#include "engine/scene/Template.h"
#include "engine/ui/Animator.h"
#include "game/battle/field/BattleField.h"
#include "game/battle/hud/BattleHud.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/battle/show/InvincibleShow.h"
#include "game/battle/sound/BattleSoundManager.h"
#include "game/data/character/CharacterData.h"
#include "game/framework/input/Gesture.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

constexpr float productionDepth = -60;

// A show that lacks one of these states is not waited for.
Until Reaches(Handle<Animator> animator, std::string state) {
    // Captures copies, since the test runs in later frames, when the arguments are gone. An
    // animator that has vanished also ends the wait.
    return Until([=] { return !animator || !animator->HasState(state) || animator->StateName() == state; });
}

} // namespace

Routine BattleState::AwaitThenNext(Task<> work) {
    // The result is set only after the work is done, so the state cannot be left halfway.
    co_await work;
    SetResult("Next");
}

Task<> BattleFadeInState::Open() {
    co_await PlayEntrance();
    ShowParty();
    if (!Battle().limitTime.IsInvincible()) {
        // Started but not awaited, so the state may end while the HUD is still sliding in.
        Hud().Start(Hud().SlideIn());
        co_return;
    }
    const InputHold hold; // The HUD comes in, but the battle does not run yet.
    // The hold above lives until the coroutine ends, and so covers both of these waits.
    co_await Hud().SlideIn();
    co_await Scene().Invincibility().Begin();
}

Task<> BattleFadeInState::PlayEntrance() {
    const bool isBoss = Battle().IsBossStage();
    const Handle<Node> backdrop = Instantiate(isBoss ? "BgSpriteBossAnim" : "BgSpriteNormalAnim", Scene().GetNode());
    const Handle<Node> production = Instantiate(isBoss ? "CanvasBossAnim" : "CanvasNormalAnim", Scene().Canvas());
    production->SetZ(productionDepth);
    production->Add<StartProduction>(Entrants(), StartProduction::Kind{isBoss, Battle().IsPvPParty()});
    // An entrance that starts unasked hides its tap sign and skips the wait for a tap below.
    const bool waitsForTap = !StartsUnasked();
    Part<Node>(*production, "Tap", Presence::Optional).SetActive(waitsForTap);

    // Or the entrance would be over behind the cover.
    for (const Handle<Node>& show : {backdrop, production}) Pace::Set(*show, 0);
    co_await UncoverScreen();
    for (const Handle<Node>& show : {backdrop, production}) Pace::Set(*show, 1);

    const Handle<Animator> animator = production->Get<Animator>();
    // Waits for the looping part, so that a tap is listened for only once the opening movement is
    // over.
    co_await Reaches(animator, isBoss ? "LoopMoveBoss" : "LoopMove");
    if (waitsForTap && animator) {
        // The callback holds a copy of this, and resolving the copy wakes the wait below.
        const Pending<bool> tapped;
        production->Add<Gesture>().AddEventListener(nullptr, GestureEvent::OnTap,
                                                    {this, [tapped](const auto&) { tapped.Resolve(true); }});
        co_await tapped;
    }

    for (const Handle<Node>& show : {backdrop, production})
        if (const auto leaving = show->Get<Animator>()) leaving->SetFlag("isTap", true);
    Field().ShowEnemyMarks();
    // Only the production's animator is watched; the backdrop is destroyed together with it,
    // wherever its own animation stands.
    co_await Reaches(animator, "EndAnimationState");
    for (const Handle<Node>& show : {backdrop, production}) show->Destroy();
}

void BattleFadeInState::ShowParty() {
    Field().ShowPartyMarks();
}

std::vector<StartProduction::Entrant> BattleFadeInState::Entrants() const {
    std::vector<StartProduction::Entrant> entrants;
    // Reads the living enemies, so one that InitEnemyCheck has already dropped takes no part in
    // the entrance.
    for (const EnemyUnit* enemy : Battle().units.GetEnemyUnit()) {
        const EnemyUnit::Placement& place = enemy->placement;
        entrants.push_back({Field().SlotOf(*enemy), enemy->Character().Name(), {place.x, place.y}, place.scale});
    }
    return entrants;
}

Task<> BattleContinueState::Rise() {
    // Optional, so that the hold can be left out in co-op and otherwise lasts until the function
    // returns.
    std::optional<InputHold> hold;
    if (!Battle().IsCoop()) hold.emplace(); // There the player may stamp meanwhile.
    Hud().Start(Hud().SlideIn());           // It is out if the party fell while it was escaping.

    const Handle<Node> sign = Instantiate("ContinuedWait", Scene().Canvas());
    PlayNamed(*sign, "start");
    const Pending<bool> tapped;
    sign->Add<Gesture>().AddEventListener(nullptr, GestureEvent::OnTap,
                                          {this, [tapped](const auto&) { tapped.Resolve(true); }});
    co_await tapped;

    // The sign destroys itself when its "end" animation is over. Nothing waits for that: the music
    // and the buttons come back at once.
    PlayNamed(*sign, "end", {sign.Get(), [sign] { sign->Destroy(); }});
    Sound().ReplayBgm();
    Hud().DoActionButtonEnableState(true);
}

Task<> BattleFadeOutState::Close() {
    // If the scene's own destination is refused, the player is taken to MyPage, so there is a
    // target before the fade begins.
    if (!Scene().SetNextSceneState(Scene().next)) Scene().SetNextSceneState(SceneFlow::Trigger::MyPage);
    Scene().SceneFadeOutStart();
    // Keeps the state open until the screen is covered, so that what follows is not seen.
    co_await Until(LayerController::IsSceneFadeOutFinish);
}

void BattleFinishState::OnStart() {
    // The sheets and the music are let go before the switch to the next scene begins.
    Sound().ReleaseSheet();
    Sound().Music().Stop();
    Scene().SceneSwitchStart();
}

} // namespace orvane
