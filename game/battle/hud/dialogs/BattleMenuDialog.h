#pragma once

#include "engine/base/Routine.h"
#include "game/ui/dialog/CommonDialogBase.h"

#include <initializer_list>

namespace orvane {

// The two questions before a battle or a map is given up. In both the yellow button stays and the white one goes on,
// so that a hasty tap costs nothing.

// Whether to leave this battle for the map.
Task<bool> AskToLeave();
// Whether to give up the whole map. It tells what that costs on the map that is being played.
Task<bool> AskToRetire();

// A page of a pause menu. Its content has a row of seven buttons, of which the caller offers those that it can act on.
// Leaving and retiring are asked about first; a player who thinks better of it gets the page back.
//
//     using enum BattleMenuDialog::Choice;
//     if (co_await CommonVolumeDialog::Create().Choose({Leave, Resume}) == Leave) StartEscape();
class BattleMenuDialog : public CommonDialogBase {
public:
    enum class Choice { Leave, Retire, Resume, Auto, Option, PartyInfo, Enhance };

    void Offer(Choice choice);
    // Offers these too, and ends when the dialog is gone. The close button counts as `Resume`.
    Task<Choice> Choose(std::initializer_list<Choice> offered);

protected:
    // Wires the buttons and hides them all.
    void Initialize() override;

private:
    static Task<Choice> AwaitChoice(Handle<BattleMenuDialog> dialog);

    Choice pressed = Choice::Resume;
};

// The options of a paused battle or of a map: three volumes, which are heard at once and saved when the dialog goes,
// however it does, and the settings of automatic play.
class CommonVolumeDialog : public BattleMenuDialog {
public:
    // The archive must be loaded.
    static CommonVolumeDialog& Create();

private:
    void Initialize() override;
    void OnDestroy() override;
};

} // namespace orvane
