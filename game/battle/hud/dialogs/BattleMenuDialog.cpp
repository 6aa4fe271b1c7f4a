#include "game/battle/hud/dialogs/BattleMenuDialog.h"

#include "game/battle/hud/dialogs/BattleQuestions.h"

namespace orvane {

namespace {

// In the order of `Choice`.
constexpr const char* buttonNames[] = {"LeaveButton",  "RetireButton",    "ResumeButton",     "AutoSettingButton",
                                       "OptionButton", "PartyInfoButton", "EnhanceListButton"};

} // namespace

void BattleMenuDialog::Initialize() {
    for (std::size_t index = 0; index < std::size(buttonNames); ++index) {
        const Part<Button> button(Front(), buttonNames[index]);
        button.SetActive(false);
        SetButtonEvent(*button, {this, [this, index] {
                                     pressed = static_cast<Choice>(index);
                                     FadeOut(DialogAnswer::Other);
                                 }});
    }
}

void BattleMenuDialog::Offer(Choice choice) {
    Part<Node>(Front(), buttonNames[std::to_underlying(choice)]).SetActive(true);
}

Task<BattleMenuDialog::Choice> BattleMenuDialog::Choose(std::initializer_list<Choice> offered) {
    for (const Choice choice : offered) Offer(choice);
    return AwaitChoice(this);
}

// Not a routine of the dialog, because it removes it.
Task<BattleMenuDialog::Choice> BattleMenuDialog::AwaitChoice(Handle<BattleMenuDialog> dialog) {
    for (;;) {
        dialog->StayAfterFadeOut();
        const DialogAnswer answer = co_await dialog->Answer();
        if (!dialog) co_await Abandon{};
        const Choice choice = answer == DialogAnswer::Closed ? Choice::Resume : dialog->pressed;

        bool stands = true;
        if (choice == Choice::Leave) stands = co_await AskToLeave();
        if (choice == Choice::Retire) stands = co_await AskToRetire();
        if (!dialog) co_await Abandon{};
        if (stands) {
            dialog->Remove();
            co_return choice;
        }
        dialog->StartFadeIn();
    }
}

} // namespace orvane
