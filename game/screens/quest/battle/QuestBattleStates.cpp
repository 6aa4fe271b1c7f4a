/*
 * Plays a quest battle step by step: loading, building, the fight and the retirement, each as a
 * state that reports a result by name. The steps share the battle, the HUD and the scene, and each
 * relies on the ones before it, as the fight does on the sides and screen built by the initialize
 * step. During the fight the view's signals and the player's input meet in QuestBattleRunState,
 * which passes them to Battle().run. The choice of the next scene is left in Scene().next or made
 * by CallOff.
 */
#include "game/screens/quest/battle/QuestBattleStates.h"

#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "game/battle/field/BattleField.h"
#include "game/battle/hud/BattleHud.h"
#include "game/battle/hud/PauseMenu.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleSetup.h"
#include "game/battle/show/ResultAnimation.h"
#include "game/battle/sound/BattleSoundManager.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/data/user/UserContainer.h"
#include "game/screens/quest/battle/QuestBattleSceneController.h"
#include "game/server/Send.h"
#include "game/server/records/BattleRecords.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

// Collects the characters that are not the player's own, whose ids the stage lists. Without an
// enemy party, as on a plain quest stage, only the helpers are returned.
std::vector<Shared<CharacterData>> OthersOf(const api::BattleStage& stage) {
    std::vector<Shared<CharacterData>> characters;
    const auto addOthers = [&](const auto& members) {
        for (const auto& member : members)
            characters.push_back(MapPartyData::GetCharacterData(member.user_id, member.user_character_id));
    };
    addOthers(stage.helper_list);
    if (stage.pvp_enemy_party) {
        addOthers(stage.pvp_enemy_party->main_character_list);
        addOthers(stage.pvp_enemy_party->support_character_list);
    }
    return characters;
}

} // namespace

void QuestBattleSoundLoadState::OnStart() {
    using enum BattleMusic::Kind;
    // The boss check counts only on a quest map. Elsewhere the grade alone decides: LEGEND gives
    // PvpLegend, any other grade Pvp.
    BattleMusic::Kind kind = Battle().IsBossStage() ? Boss : Normal;
    if (!MapShareData::IsQuestMap()) {
        Log::Debug("PvPバトル - 階級 : {}", static_cast<int>(MapShareData::GetGradePvp()));
        kind = MapShareData::GetGradePvp() == CommonConstant::GRADE_PVP::LEGEND ? PvpLegend : Pvp;
    }
    Scene().StartSound(kind, Battle().stage->invincible_time > 0);
    SetResult("Next");
}

Task<> QuestBattleBackgroundLoadState::Load() {
    co_await Scene().LoadStage();
    // Reported only once the stage has loaded, so that the tutorial finds the boss stage in place.
    if (Battle().IsBossStage()) ReportToInitialTutorial(Tutorial::Step::QuestBattleBossStageStart);
}

void QuestBattleCharacterLoadState::OnStart() {
    NextAfter(Scene().LoadUnits(OthersOf(*Battle().stage)));
}

void QuestBattleInitializeState::OnStart() {
    const BattleSetup::Sources sources{
        .otherCharacter = MapPartyData::GetCharacterData,
        .defenderGuardian = MapPartyData::GetPvPGuardianData,
        .motions = BattleField::MotionsOf,
    };
    // Build fills the battle in place. On failure the state leaves at once, since neither the
    // screen nor the HUD below has a battle to show.
    if (!BattleSetup::Build(Battle(), sources)) {
        SceneController<QuestBattleSceneController>().CallOff();
        return SetResult("Back");
    }
    Scene().BuildScreen();
    if (IsInitialTutorialRunning()) { // Its script frees them one by one.
        Hud().DoActionButtonEnableState(false);
        Hud().Support().SetInteractable(false);
    }
    SetResult("Next");
}

bool QuestBattleFadeInState::StartsUnasked() {
    // False leaves the start to the player's tap; the auto switch is then not touched.
    if (MapShareData::QuestMapAutoMode() == MapAutoType::Manual) return false;
    Battle().run.SetAuto(true);
    Hud().AutoChange().SetButton(true);
    return true;
}

void QuestBattleRunState::OnStart() {
    BattleView& view = Battle().view;
    view.EscapeStarted.Connect(this, [this] { OnEscapeStarted(); });
    // The rules' end of the fight reaches the machine only through this signal, whatever the
    // outcome; the result state learns from the server who won.
    view.Finished.Connect(this, [this] { SetResult("Next"); });

    Hud().PausePressed.Connect(this, [this] { OnPause(); });
    Hud().AutoChange().Chosen.Connect(this, [this](bool isAuto) { Battle().run.SetAuto(isAuto); });
    // The open switch holds the battle, so a choice of auto or manual is made while nothing moves.
    Hud().AutoChange().OpenChanged.Connect(
        this, [this](bool isOpen) { isOpen ? Battle().run.Pause() : Battle().run.PauseRelease(); });

    Battle().run.Start();
    Hud().Support().FadeInAnimation();
}

// The check for a running pause matters because OnPause is a toggle: out of view, it would
// otherwise release a script's pause in one frame and open the menu in another. While the battle
// cannot pause, OnPause does nothing and the attempt is repeated on the next update.
void QuestBattleRunState::OnUpdate() {
    // Whoever has minimised the window finds the menu. In the tutorial its script alone pauses.
    if (!Screen::IsInView() && !Battle().run.IsPause() && !IsInitialTutorialRunning()) OnPause();
    if (Input::WasKeyPressed(Key{'p'})) EndPause();
    if (Battle().run.HaveEnemiesFallen()) OnEnemiesFell();
}

void QuestBattleRunState::OnFinished() {
    // The sign stands on the scene's canvas, so it would stay over the result if the state did not
    // take it down.
    if (escapeSign) escapeSign->Destroy();
}

// The button also ends a pause that a script has begun.
void QuestBattleRunState::OnPause() {
    if (IsPausedByPlayer()) return;
    // A pause found here belongs to neither the menu nor the switch, so the button lifts it.
    // CanPause is asked only for a new pause; when it refuses, the press has no effect.
    if (Battle().run.IsPause())
        Battle().run.PauseRelease();
    else if (Battle().run.CanPause())
        Start(PauseForMenu());
}

Routine QuestBattleRunState::PauseForMenu() {
    // The pause lasts exactly as long as the menu is awaited. It is released before the escape
    // starts, so that the escape does not begin in a stopped battle.
    Battle().run.Pause();
    const bool leaves = co_await Scene().Menu().Show(PauseMenu::Leaving::Offered);
    Battle().run.PauseRelease();
    if (leaves) Battle().run.StartEscape();
}

// Whoever began it.
void QuestBattleRunState::EndPause() {
    // The order goes from what lies over the battle to the bare pause. With the menu open, one key
    // press closes it and PauseForMenu then releases the pause, without a second release from
    // here.
    if (Scene().Menu().IsOpen())
        Scene().Menu().Close();
    else if (Hud().AutoChange().IsOpen())
        Hud().AutoChange().Close();
    else if (Battle().run.IsPause())
        Battle().run.PauseRelease();
}

bool QuestBattleRunState::IsPausedByPlayer() const {
    return Scene().Menu().IsOpen() || Hud().AutoChange().IsOpen();
}

// The field shows their end and the drop, and then tells the rules that the battle is won.
void QuestBattleRunState::OnEnemiesFell() {
    // Support and action buttons are shut off because the fight is decided, though the state runs
    // on until the view's Finished signal.
    Hud().Support().SetEnable(false);
    Hud().DoActionButtonEnableState(false);
    // A sign means that OnEscapeStarted has slid the HUD out, so it has to come back for the
    // victory.
    if (escapeSign) { // Hits that were under way have won it after all.
        escapeSign->Destroy();
        Hud().Start(Hud().SlideIn());
    }
}

void QuestBattleRunState::OnEscapeStarted() {
    Hud().SlideOut();
    escapeSign = Instantiate("Escape", Scene().Canvas());
}

// A refusal is shown, but holds nobody here: a fallen party would have no other way out.
Task<> QuestBattleRetireState::Retire() {
    using enum SceneFlow::Trigger;
    // Lives until the coroutine ends, and so covers the request, the banner and the choice of
    // scene.
    const InputHold hold;
    Sound().Music().FadeOut();
    // The answer is not looked at, so the retirement goes on the same way whether the server
    // agrees or not.
    co_await ShowWaitingFor(Send(api::MapRetireRequest{{MapShareData::MapId()}}));
    co_await ResultAnimation::Play(Scene().Canvas(), ResultAnimation::Banner::GameOver).Ended();

    Scene().next = !MapShareData::IsQuestMap() ? Pvp : MapShareData::IsResume() ? MyPage : Quest;
    // Comes after the choice of scene, which still needs to know whether the map was resumed.
    MapShareData::ResumeClear();
    UserContainer::DeleteOtherUserWeapon();
}

} // namespace orvane
