/*
 * Shows one party of the current mode at a time and keeps cards, bar and totals in step with the
 * edits. Two card panels take turns: one shows the current page, the other stands by for the next
 * one to slide in. Page turns, mode changes and the end of a proposal all lead to
 * UpdateDisplayData, which redraws from reloaded edits. Taps on buttons and cards pass through
 * PermitOperation and are dropped while it says no.
 */
#include "game/screens/party/editor/PartyOrderTopController.h"

#include "game/data/party/PartyTotals.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/screens/party/PartyEdits.h"
#include "game/screens/party/editor/CharaIconPanelController.h"

namespace orvane {

namespace {
const auto partyOrderTopCheck = PartsCheck::Of<PartyOrderTopController::Parts>(Archives::party, "PartyOrderTop");
} // namespace

void PartyOrderTopController::SetDisplayPartyIndex(int index) {
    parts.pages->SetPages(edits.PartyCount(), index);
    UpdateDisplayData();
}

// A slide calls this twice: at its start to place and fill the panel coming in, and at its end to
// hide the spare one and bring the bar and totals up to date.
void PartyOrderTopController::UpdateDisplayData() {
    const int index = GetDisplayPartyIndex();
    edits.Reload();
    shownPanel->GetNode().SetActive(true);
    // At a page width of 1000, the party of index 2 would stand at x 2000.
    shownPanel->GetNode().SetPosition({index * parts.pages->PageWidth(), 0});
    shownPanel->Show(edits.At(index), index);
    sparePanel->GetNode().SetActive(parts.pages->IsSliding());
    parts.dissolve->SetInteractable(edits.CanDissolve(index));
    if (parts.pages->IsSliding()) return; // The rest follows when the page is there.
    ShowBar();
    ShowTotals();
}

// The totals are left alone because their panel is hidden. The flag must be set before ShowBar,
// which reads it to shut the buttons.
void PartyOrderTopController::ShowProposal(const Party& proposal) {
    showsProposal = true;
    parts.pages->SetHeld(true);
    parts.infoPanel.SetActive(false);
    shownPanel->Show(proposal, GetDisplayPartyIndex());
    shownPanel->InputActive(false);
    ShowBar();
}

void PartyOrderTopController::EndProposal() {
    // Cleared first, or UpdateDisplayData would draw the bar as still shut.
    showsProposal = false;
    parts.pages->SetHeld(false);
    parts.infoPanel.SetActive(true);
    shownPanel->InputActive(true);
    UpdateDisplayData();
    PlayNamed(*parts.infoPanel, "In");
}

void PartyOrderTopController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    shownPanel = AddPanel("CharaIconPanel1");
    sparePanel = AddPanel("CharaIconPanel2");
    parts.pages->Turning.Connect(this, [this](int, int) { SlideInPage(); });
    parts.pages->Turned.Connect(this, [this](int) { UpdateDisplayData(); });

    for (int index = 0; index < std::ssize(partyButtons); ++index) {
        partyButtons[index] = Part<ChangeButton>(GetNode(), fmt::format("Order{}", index + 1));
        Bind(*partyButtons[index], [this, index] { SetDisplayPartyIndex(index); });
    }
    Bind(*parts.mode, [this] { SwitchMode(); });
    Bind(*parts.partyList, [this] { PartyListWanted.Fire(); });
    Bind(*parts.skills, [this] { SkillListWanted.Fire(); });
    Bind(*parts.dissolve, [this] { DissolutionWanted.Fire(); });
    Bind(*parts.recommend, [this] { RecommendationWanted.Fire(); });
    // Comes last because it draws with the panels and buttons bound above.
    SetDisplayPartyIndex(0);
}

void PartyOrderTopController::Bind(Button& button, std::function<void()> action) {
    button.Clicked.Connect(this, [this, action = std::move(action)] {
        if (PermitOperation()) action();
    });
}

Handle<CharaIconPanelController> PartyOrderTopController::AddPanel(const char* name) {
    auto& panel = Part<Node>(GetNode(), name)->Add<CharaIconPanelController>();
    panel.Tapped.Connect(this, [this](int slot) {
        if (PermitOperation()) SlotTapped.Fire(slot);
    });
    panel.Held.Connect(this, [this](int slot) {
        if (PermitOperation()) SlotHeld.Fire(slot);
    });
    return panel;
}

void PartyOrderTopController::SlideInPage() {
    // The panel shown so far becomes the spare and stays on the old page while it slides out; the
    // other is filled for the new page.
    std::swap(shownPanel, sparePanel);
    UpdateDisplayData();
}

void PartyOrderTopController::SwitchMode() {
    edits.SetQuestMode(!edits.IsQuestMode());
    // Setting the same index again renews the page count, which the edits now give for the new
    // mode.
    SetDisplayPartyIndex(GetDisplayPartyIndex());

    const auto setSwitching = [this](bool value) {
        isSwitchingMode = value;
        parts.pages->SetEnabled(!value);
    };
    // The lock is set before the tween starts, so that the end callback has the last word. That
    // callback holds its own copy of setSwitching, which is a local.
    setSwitching(true);
    PlayNamed(*parts.cards, "ModeSwitch", {this, [=] { setSwitching(false); }}, TweenScope::Node);
}

void PartyOrderTopController::ShowBar() {
    parts.title->SetText(
        Localization::GetText(edits.IsQuestMode() ? Labels::KEY_PARTY_TXT_38 : Labels::KEY_PARTY_TXT_37));
    parts.mode->SetInteractable(!showsProposal);
    parts.partyList->SetInteractable(!showsProposal);
    for (int index = 0; const Part<ChangeButton>& button : partyButtons) {
        const bool isShown = index == GetDisplayPartyIndex();
        button->Change(isShown ? ChangeButton::ChangeType::TypeB : ChangeButton::ChangeType::TypeA);
        // The index steps on in the left operand, so it advances during a proposal too. With 3
        // parties and index 1 shown, buttons 0 to 2 are usable and the rest faint; during a
        // proposal none is usable and only button 1 stays bright.
        const bool isUsable = index++ < edits.PartyCount() && !showsProposal;
        button->SetInteractable(isUsable);
        button.GetNode().SetOpacity(isUsable || isShown ? 1 : 0.4f);
    }
}

void PartyOrderTopController::ShowTotals() {
    const PartyTotals totals(edits.At(GetDisplayPartyIndex()));
    parts.totalAttack->SetText(std::to_string(totals.attack));
    parts.totalHp->SetText(std::to_string(totals.hp));
    parts.supportAttack->SetText(std::to_string(totals.supportAttack));
    parts.supportSpeed->SetText(std::to_string(totals.supportSpeed));
    parts.leaderSkill->SetText(totals.leaderSkillName);
    // A total of 0 HP is taken as the sign of an empty party.
    parts.invitation.SetActive(totals.hp == 0);
}

} // namespace orvane
