#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

#include <initializer_list>

namespace orvane {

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

} // namespace orvane
