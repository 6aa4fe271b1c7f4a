/*
 * Runs the fight by tying the signals of the battle view and the HUD to the rules in Battle().run,
 * and ends with "Next" once the view reports Finished. Pauses come from the menu, the auto switch
 * or elsewhere, and each is ended by the way it was begun. An escape slides the HUD out and puts
 * up a sign, which is taken down if the enemies fall first or when the state ends.
 */
#include "game/screens/quest/battle/QuestBattleRunState.h"

#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "game/battle/hud/BattleHud.h"
#include "game/battle/hud/PauseMenu.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/data/settings/AppLocalSettings.h"

namespace orvane {

void QuestBattleRunState::OnStart() {
    BattleView& view = Battle().view;
    view.EscapeStarted.Connect(this, [this] { OnEscapeStarted(); });
    view.Finished.Connect(this, [this] { SetResult("Next"); });

    Hud().PausePressed.Connect(this, [this] { OnPause(); });
    Hud().AutoChange().Chosen.Connect(this, [this](bool isAuto) { Battle().run.SetAuto(isAuto); });
    Hud().AutoChange().OpenChanged.Connect(
        this, [this](bool isOpen) { isOpen ? Battle().run.Pause() : Battle().run.PauseRelease(); });

    // The handlers are connected first, so that a signal raised during the start finds them.
    Battle().run.Start();
    Hud().Support().FadeInAnimation();
}

void QuestBattleRunState::OnUpdate() {
    if (Input::WasKeyPressed(Key{'p'})) EndPause();
    if (Battle().run.HaveEnemiesFallen()) OnEnemiesFell();
}

void QuestBattleRunState::OnFinished() {
    if (escapeSign) escapeSign->Destroy();
}

// The button also ends a pause that a script has begun.
void QuestBattleRunState::OnPause() {
    // An open menu or auto switch owns the pause; releasing it here would let the battle run on
    // beneath.
    if (IsPausedByPlayer()) return;
    if (Battle().run.IsPause())
        Battle().run.PauseRelease();
    else if (Battle().run.CanPause())
        Start(PauseForMenu());
}

Routine QuestBattleRunState::PauseForMenu() {
    Battle().run.Pause();
    const bool leaves = co_await Scene().Menu().Show(PauseMenu::Leaving::Offered);
    Battle().run.PauseRelease();
    // Read again after the menu has closed, so that an option changed meanwhile takes hold in this
    // battle.
    Battle().run.SetAutoSetting(AppLocalSettings::GetGameOption().battleAutoSetting);
    if (leaves) Battle().run.StartEscape();
}

// Whoever began it.
void QuestBattleRunState::EndPause() {
    // Closing comes before releasing: a bare release would leave the menu or the switch open over
    // a moving battle.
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
    Hud().Support().SetEnable(false);
    Hud().DoActionButtonEnableState(false);
    if (escapeSign) { // Hits that were under way have won it after all.
        escapeSign->Destroy();
        Hud().Start(Hud().SlideIn());
    }
}

void QuestBattleRunState::OnEscapeStarted() {
    Hud().SlideOut();
    escapeSign = Instantiate("Escape", Scene().Canvas());
}

} // namespace orvane
