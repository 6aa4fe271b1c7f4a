/*
 * Leads the player through an automatic line-up, from the editor's signal to the save. `Recommend`
 * asks for a policy, has the edits propose a party, shows it in the editor and waits in `Compare`
 * for the decision. Until that is a yes, the stored party stays as it was, so a cancel has nothing
 * to undo but the display.
 */
#include "game/screens/party/auto/AutoOrderController.h"

#include "game/data/text/Localization.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/party/PartyTotals.h"
#include "game/screens/party/auto/AutoOrderModalController.h"
#include "game/screens/party/editor/PartyMemberEditor.h"
#include "game/screens/party/editor/PartyOrderTopController.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/dialog/Ask.h"

namespace orvane {

namespace {

constexpr Color upColor{0.9f, 0, 0.24f};
constexpr Color downColor{0, 0.411f, 0.76f};
constexpr Color equalColor{0.1953125f, 0.234375f, 0.2734375f};

// A proposed number, with a mark and a colour for how it compares with the present one.
struct Comparison {
    // `OfChange` puts the direction before the number, `None` leaves the number bare.
    enum class Sign { None, OfChange };

    // One name gives three nodes: "Hp" stands for `HpValue`, `HpUp` and `HpDown`.
    explicit Comparison(const std::string& name) : value(name + "Value"), up(name + "Up"), down(name + "Down") {}

    void Show(int present, int proposed, Sign sign = Sign::None) const {
        const bool rises = proposed > present;
        const bool falls = proposed < present;
        up.SetActive(rises);
        down.SetActive(falls);
        value->SetColor(rises ? upColor : falls ? downColor : equalColor);
        // The number is the proposed one and not the difference: 120 against a proposed 150 reads
        // "+150". Equal numbers get a space in place of the sign.
        value->SetText((sign == Sign::None ? "" : rises ? "+" : falls ? "-" : " ") + std::to_string(proposed));
    }

    Part<Text> value;
    Part<Node> up;
    Part<Node> down;
};

struct AutoOrderParts {
    Comparison attack{"TotalAttack"};
    Comparison hp{"Hp"};
    Comparison supportAttack{"Atk"};
    Comparison supportSpeed{"SPD"};
    Part<Text> presentHp{"TotalHpValue"};
    Part<Text> leaderSkill{"LeaderSkillText"};
    Part<Button> decide{"DecisionButton"};
    Part<Button> cancel{"CancelButton"};
};

constexpr char panelName[] = "RecommendPartyInfoPanel";
const auto autoOrderCheck = PartsCheck::Of<AutoOrderParts>(Archives::party, panelName);

} // namespace

AutoOrderController::AutoOrderController(PartyOrderTopController& editor, PartyMemberEditor& members)
    : editor(editor), members(members) {}

void AutoOrderController::OnCreate() {
    panel = Part<Node>(GetNode(), panelName);
    // The index is taken once, at the signal, so the proposal, the comparison and the save concern
    // the same party.
    editor->RecommendationWanted.Connect(this, [this] { Start(Recommend(editor->GetDisplayPartyIndex())); });
}

Routine AutoOrderController::Recommend(int index) {
    if (!editor->Edits().CheckAutoOrderPermission(index))
        co_return co_await Tell({.title = Localization::GetText(Labels::KEY_PARTY_TXT_79),
                                 .text = Localization::GetText(Labels::KEY_PARTY_TXT_80)});

    const auto policy = co_await AutoOrderModalController::Create().Choose();
    // Leaving the choice of a policy without an answer ends here, before anything is shown.
    if (!policy) co_return;

    const Party proposal = editor->Edits().Propose(index, policy->order, policy->attribute);
    editor->ShowProposal(proposal);
    const bool isTaken = co_await Compare(PartyTotals(editor->Edits().At(index)), PartyTotals(proposal));
    // Ended before the answer is looked at, so the editor leaves the proposal after a yes and a no
    // alike.
    editor->EndProposal();
    if (!isTaken) co_return;

    // Adopting comes before saving, so that the edits already hold the new line-up when the save
    // is asked for.
    editor->Edits().Adopt(index, proposal);
    members->Save(index);
}

Task<bool> AutoOrderController::Compare(PartyTotals present, PartyTotals proposed) {
    const auto parts = BindParts<AutoOrderParts>(*panel);
    parts.attack.Show(present.attack, proposed.attack);
    parts.hp.Show(present.hp, proposed.hp);
    parts.supportAttack.Show(present.supportAttack, proposed.supportAttack, Comparison::Sign::OfChange);
    parts.supportSpeed.Show(present.supportSpeed, proposed.supportSpeed, Comparison::Sign::OfChange);
    parts.presentHp->SetText(std::to_string(present.hp));
    parts.leaderSkill->SetText(proposed.leaderSkillName);

    // Either button resolves the same choice, and the routine rests at the await below until one
    // does.
    const Pending<bool> choice;
    parts.decide->SetOnClickEvent(this, [choice] { choice.Resolve(true); });
    parts.cancel->SetOnClickEvent(this, [choice] { choice.Resolve(false); });

    const Handle<CommonHeader> header = CommonHeader::Instance();
    // Kept before the header is renamed, so that the former title can be put back after the
    // choice.
    const Markup normalTitle = header->GetSceneName();
    header->SetSceneName("自動編成確認");
    panel.SetActive(true);
    PlayNamed(*panel, "Begin");

    const bool isTaken = co_await choice;
    panel.SetActive(false);
    header->SetSceneName(normalTitle);
    co_return isTaken;
}

} // namespace orvane
