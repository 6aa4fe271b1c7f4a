/*
 * Runs the automatic order as one coroutine, from the editor's request to the player's answer.
 * Recommend checks that the party may be ordered, lets the dialog return a policy, has the edits
 * compute a proposal and shows it in the editor. Compare then fills the panel with both parties'
 * totals and waits for a button. Only a yes adopts and saves the proposal, and either answer ends
 * its display. The party index is fixed at the start and used throughout.
 */
#include "game/screens/party/AutoOrderController.h"

#include "game/data/party/PartyTotals.h"
#include "game/data/text/Localization.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/party/PartyEdits.h"
#include "game/screens/party/editor/PartyMemberEditor.h"
#include "game/screens/party/editor/PartyOrderTopController.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/button/ChangeButtonGroup.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/ChoiceDialog.h"

namespace orvane {

namespace {

// The defaults are also what the dialog starts from: the attribute shown as chosen, and the policy
// handed over if no attribute is tapped.
struct AutoOrderPolicy {
    PartyData::OrderType order = PartyData::OrderType::Total;
    PartyData::Attribute attribute = PartyData::Attribute::All;
};

// The dialog in which the player says what the automatic order shall go by.
class AutoOrderModalController : public ChoiceDialog<AutoOrderPolicy> {
public:
    static AutoOrderModalController& Create();

private:
    void Initialize() override;
    void ShowPolicy();

    AutoOrderPolicy policy;
};

struct AutoOrderModalParts {
    Part<ChangeButtonGroup> orders{"ParamSelectPanel"};
    Part<Button> anyAttribute{"AttributeAll"};
    Part<Node> anyOn{"OnText"};
    Part<Node> anyOff{"OffText"};
    Part<Button> ok{"OkButton"};
};

struct AttributeChoice {
    PartyData::Attribute attribute;
    const char* button;
    const char* mark;
};

constexpr char policyContent[] = "PartySqueezePanel";
const auto autoOrderModalCheck = PartsCheck::Of<AutoOrderModalParts>(Archives::party, policyContent);

// Ties each attribute to the names of its button and of the mark that shows it as chosen. All has
// no row here, since its button looks different and is handled by itself.
constexpr AttributeChoice attributeChoices[]{
    {PartyData::Attribute::Fire, "AttributeFirePanel", "AttributeFireOn"},
    {PartyData::Attribute::Water, "AttributeWaterPanel", "AttributeWaterOn"},
    {PartyData::Attribute::Wind, "AttributeWindPanel", "AttributeWindrOn"},
    {PartyData::Attribute::Light, "AttributeLightPanel", "AttributeLightOn"},
    {PartyData::Attribute::Darkness, "AttributeDarknessPanel", "AttributeDarknessOn"},
};

AutoOrderModalController& AutoOrderModalController::Create() {
    return OpenDialog<AutoOrderModalController>(policyContent, DialogSizeType::MEDIUM);
}

void AutoOrderModalController::Initialize() {
    const auto parts = BindParts<AutoOrderModalParts>(Front());
    SetText(Localization::GetText(Labels::KEY_PARTY_TXT_08));

    // A tap only changes the policy and redraws the choice; the dialog is not decided until OK is
    // pressed.
    const auto offer = [this](Button& button, PartyData::Attribute attribute) {
        SetButtonEvent(button, {this, [this, attribute] {
                                    policy.attribute = attribute;
                                    ShowPolicy();
                                }});
    };
    offer(*parts.anyAttribute, PartyData::Attribute::All);
    for (const AttributeChoice& choice : attributeChoices)
        offer(*Part<Button>(Front(), choice.button), choice.attribute);

    const auto decide = [this, orders = parts.orders] {
        // The index of the selected button is cast straight to the enum, so the buttons in the
        // panel must stand in the order of the OrderType values. It is read only now, so the last
        // selection counts.
        policy.order = static_cast<PartyData::OrderType>(orders->NowSelectButtonIdx());
        Decide(policy);
    };
    SetButtonEvent(*parts.ok, {this, decide});
    ShowPolicy();
}

// Redraws the whole choice from the policy, so it serves both the first display and every tap.
// With All chosen none of the marks in the table is lit, as no row matches.
void AutoOrderModalController::ShowPolicy() {
    const auto parts = BindParts<AutoOrderModalParts>(Front());
    const bool isAny = policy.attribute == PartyData::Attribute::All;
    parts.anyAttribute->SetButtonImage(isAny ? "cmntabbtn_60_on" : "cmntabbtn_60_all");
    parts.anyOn.SetActive(isAny);
    parts.anyOff.SetActive(!isAny);
    for (const AttributeChoice& choice : attributeChoices)
        Part<Node>(Front(), choice.mark).SetActive(choice.attribute == policy.attribute);
}

constexpr Color upColor{0.9f, 0, 0.24f};
constexpr Color downColor{0, 0.411f, 0.76f};
constexpr Color equalColor{0.1953125f, 0.234375f, 0.2734375f};

// A proposed number, with a mark and a colour for how it compares with the present one.
struct Comparison {
    enum class Sign { None, OfChange };

    // One name leads to three nodes: "Hp" binds "HpValue", "HpUp" and "HpDown".
    explicit Comparison(const std::string& name) : value(name + "Value"), up(name + "Up"), down(name + "Down") {}

    void Show(int present, int proposed, Sign sign = Sign::None) const {
        const bool rises = proposed > present;
        const bool falls = proposed < present;
        up.SetActive(rises);
        down.SetActive(falls);
        value->SetColor(rises ? upColor : falls ? downColor : equalColor);
        // The number is the proposed value itself, not the difference: going from 100 to 120 with
        // OfChange shows "+120". An unchanged value gets a space in place of the sign.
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
    // The index is taken when the player asks, so a later change of the displayed party does not
    // redirect a run already started.
    editor->RecommendationWanted.Connect(this, [this] { Start(Recommend(editor->GetDisplayPartyIndex())); });
}

Routine AutoOrderController::Recommend(int index) {
    // A refused party gets only a notice; no policy is asked for and the editor's display is left
    // alone.
    if (!editor->Edits().CheckAutoOrderPermission(index))
        co_return co_await Tell({.title = Localization::GetText(Labels::KEY_PARTY_TXT_79),
                                 .text = Localization::GetText(Labels::KEY_PARTY_TXT_80),
                                 .size = DialogSizeType::MEDIUM});

    const auto policy = co_await AutoOrderModalController::Create().Choose();
    // Leaving the dialog without a policy ends the run before ShowProposal, so there is no display
    // to end.
    if (!policy) co_return;

    const Party proposal = editor->Edits().Propose(index, policy->order, policy->attribute);
    editor->ShowProposal(proposal);
    // The present totals are taken before Adopt, which runs only after the player's yes.
    const bool isTaken = co_await Compare(PartyTotals(editor->Edits().At(index)), PartyTotals(proposal));
    if (isTaken) {
        editor->Edits().Adopt(index, proposal);
        members->Save(index);
    }
    // Reached on both answers, so that each ShowProposal is matched by an EndProposal, after
    // adopting and saving when the proposal was taken.
    editor->EndProposal();
}

// The totals are taken by value, so the coroutine holds its own copies while it waits for the
// player.
Task<bool> AutoOrderController::Compare(PartyTotals present, PartyTotals proposed) {
    const auto parts = BindParts<AutoOrderParts>(*panel);
    parts.attack.Show(present.attack, proposed.attack);
    parts.hp.Show(present.hp, proposed.hp);
    parts.supportAttack.Show(present.supportAttack, proposed.supportAttack, Comparison::Sign::OfChange);
    parts.supportSpeed.Show(present.supportSpeed, proposed.supportSpeed, Comparison::Sign::OfChange);
    // The other numbers show only the proposed value, against which the present one appears as a
    // mark and a colour; for hp the present value is written out as well.
    parts.presentHp->SetText(std::to_string(present.hp));
    parts.leaderSkill->SetText(proposed.leaderSkillName);

    // Both buttons hold a copy of this one pending answer, and whichever is pressed resumes the
    // wait below. Each call makes a new one, because the panel is used again for the next
    // comparison.
    const Pending<bool> choice;
    parts.decide->SetOnClickEvent(this, [choice] { choice.Resolve(true); });
    parts.cancel->SetOnClickEvent(this, [choice] { choice.Resolve(false); });

    const Handle<CommonHeader> header = CommonHeader::Instance();
    // Kept so that the title that stood before can be put back after either answer, whatever it
    // was.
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
