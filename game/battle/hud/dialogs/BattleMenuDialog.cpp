/*
 * Shared base of the battle's menu pages: a template holds the buttons, each page offers some of
 * them, and the answer is the button pressed. `Initialize` hides and connects them all, `Offer`
 * shows one, and `Choose` waits. Leaving and retiring are confirmed while the menu is faded out,
 * and a refusal fades it in again. The volume page adds its title and saves the options when it
 * goes.
 */
#include "game/battle/hud/dialogs/BattleMenuDialog.h"

#include "game/data/quest/MapShareData.h"
#include "game/data/settings/OptionSetting.h"
#include "game/data/text/Localization.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogs.h"

namespace orvane {
namespace {

// The roles are swapped: yes means staying and no means giving up. Thus true comes from `No`
// alone, and closing the question in another way counts as staying.
Task<bool> AskToGiveUp(Labels title, Labels text, Labels stay, Labels giveUp) {
    const CommonDialogYesNo& question = ShowQuestion({.title = Localization::GetText(title),
                                                      .text = Localization::GetText(text),
                                                      .yes = Localization::GetText(stay),
                                                      .no = Localization::GetText(giveUp),
                                                      .mood = DialogMood::Worried});
    co_return co_await question.Answer() == DialogAnswer::No;
}

Labels CostOfRetiring() {
    // The quest map is tested first, so the PvP grade matters only outside it.
    if (MapShareData::IsQuestMap()) return Labels::KEY_ROUTE_MAP_22;
    return MapShareData::IsPvpLowerGrade() ? Labels::KEY_ROUTE_MAP_48 : Labels::KEY_ROUTE_MAP_47;
}

using enum BattleMenuDialog::Choice;

constexpr std::pair<BattleMenuDialog::Choice, const char*> buttonNames[] = {
    {Leave, "LeaveButton"},         {Retire, "RetireButton"}, {Resume, "ResumeButton"},
    {Auto, "AutoSettingButton"},    {Option, "OptionButton"}, {PartyInfo, "PartyInfoButton"},
    {Enhance, "EnhanceListButton"},
};

} // namespace

Task<bool> AskToLeave() {
    return AskToGiveUp(Labels::KEY_BATTLE_160, Labels::KEY_BATTLE_161, Labels::KEY_BATTLE_162, Labels::KEY_BATTLE_163);
}

Task<bool> AskToRetire() {
    return AskToGiveUp(Labels::KEY_ROUTE_MAP_21, CostOfRetiring(), Labels::KEY_BATTLE_113, Labels::KEY_BATTLE_112);
}

void BattleMenuDialog::Initialize() {
    for (const auto& [choice, name] : buttonNames) {
        const Part<Button> button(Front(), name);
        // Hidden until offered, so a page shows just the buttons its caller names.
        button.SetActive(false);
        SetButtonEvent(*button, {this, [this, choice] {
                                     // Noted before the fade, since the answer `Other` does not
                                     // tell which button it was.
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
    // Adds to what was offered earlier, so a button shown through `Offer` beforehand stays.
    for (const Choice choice : offered) Offer(choice);
    return AwaitChoice(this);
}

// Not a routine of the dialog, because it removes it.
Task<BattleMenuDialog::Choice> BattleMenuDialog::AwaitChoice(Handle<BattleMenuDialog> dialog) {
    for (;;) {
        // Asked for in each round, because the dialog must outlast its fade to be able to return
        // after a refused confirmation.
        dialog->StayAfterFadeOut();
        const DialogAnswer answer = co_await dialog->Answer();
        // The dialog may have been removed during the wait, for instance with its scene; then
        // there is nobody left to answer.
        if (!dialog) co_await Abandon{};
        // Closing the page means resuming. `pressed` is not read in that case, as it could hold a
        // choice from an earlier round.
        const Choice choice = answer == DialogAnswer::Closed ? Choice::Resume : dialog->pressed;

        bool stands = true;
        if (choice == Choice::Leave) stands = co_await AskToLeave();
        if (choice == Choice::Retire) stands = co_await AskToRetire();
        // Checked again, since the confirmation was another wait.
        if (!dialog) co_await Abandon{};
        if (stands) {
            dialog->Remove();
            co_return choice;
        }
        dialog->StartFadeIn();
    }
}

CommonVolumeDialog& CommonVolumeDialog::Create() {
    return OpenDialog<CommonVolumeDialog>("CommonVolumnDialog", DialogSizeType::MEDIUM);
}

void CommonVolumeDialog::Initialize() {
    // The base must hide and connect the buttons first, before a caller offers any.
    BattleMenuDialog::Initialize();
    SetText(Localization::GetText(Labels::KEY_ROUTE_MAP_18));
}

// The sliders have already written into the options in memory.
void CommonVolumeDialog::OnDestroy() {
    OptionSetting::Save();
    BattleMenuDialog::OnDestroy();
}

} // namespace orvane
