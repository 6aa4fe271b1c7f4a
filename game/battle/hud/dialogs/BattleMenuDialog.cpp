#include "game/battle/hud/dialogs/BattleMenuDialog.h"

#include "game/battle/hud/dialogs/BattleQuestions.h"

namespace orvane {

namespace {

using enum BattleMenuDialog::Choice;

constexpr std::pair<BattleMenuDialog::Choice, const char*> buttonNames[] = {
    {Leave, "LeaveButton"},         {Retire, "RetireButton"}, {Resume, "ResumeButton"},
    {Auto, "AutoSettingButton"},    {Option, "OptionButton"}, {PartyInfo, "PartyInfoButton"},
    {Enhance, "EnhanceListButton"},
};

} // namespace

void BattleMenuDialog::Initialize() {
    for (const auto& [choice, name] : buttonNames) {
        const Part<Button> button(Front(), name);
        button.SetActive(false);
        SetButtonEvent(*button, {this, [this, choice] {
                                     pressed = choice;
                                     FadeOut(DialogAnswer::Other);
                                 }});
    }
}

void BattleMenuDialog::Offer(Choice choice) {
    for (const auto& [offered, name] : buttonNames)
        if (offered == choice) Part<Node>(Front(), name).SetActive(true);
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
