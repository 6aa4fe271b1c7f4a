/*
 * Fills the sheet of one party's abilities and opens a popup for the icon that is tapped.
 * `Initialize` goes through the leader, the members, the supports and the guardian; for each icon
 * a description is worked out, or none if there is no ability. `Offer` turns that into a button
 * which is either hidden or bound to one of two popups. The main members' icons share
 * `memberPopup`, gear and supports share `sidePopup`, so a new tap refills a popup instead of
 * adding one.
 */
#include "game/screens/party/PartySkillListPanelController.h"

#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/Party.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/ui/Caption.h"
#include "game/ui/icon/SkillIconFrame.h"

namespace orvane {

struct SkillDescription {
    Caption name;
    Caption text;
};

// The name and the description of one ability, over the party's skill list until the next tap.
class SkillPopupController : public Component {
public:
    // `place` is its local position.
    void Open(Vec2 place, const SkillDescription& description);
    void ClosePopup() { GetNode().SetActive(false); }

    void OnCreate() override;

private:
    Part<Text> name;
    Part<Text> text;
};

void SkillPopupController::Open(Vec2 place, const SkillDescription& description) {
    GetNode().SetLocalPosition(place);
    GetNode().SetActive(true);
    name->SetText(description.name);
    text->SetText(description.text);
    PlayNamed(GetNode(), "Pop");
}

void SkillPopupController::OnCreate() {
    name = Part<Text>(GetNode(), "SkillName");
    text = Part<Text>(GetNode(), "TextAria");
    // The tap area is part of the popup's own node, so it is there to be tapped only while the
    // popup is shown.
    Part<Button>(GetNode(), "ScreenTapAria")->Clicked.Connect(this, [this] { ClosePopup(); });
}

namespace {

using CommonConstant::BATTLE_MODE;

const auto partySkillListPanelCheck =
    PartsCheck::Of<PartySkillListPanelController::Parts>(Archives::party, "PartySkillListPanel");

constexpr int positions = 3; // In every group of icons.

// Each of these fills one icon of a member, who may be absent, and describes it. The list tells what an ability is, not
// how far it is raised: all are shown at level 1.
using FillIcon = std::optional<SkillDescription>(SkillIconFrame& icon, const CharacterData* member, int position);

// The label is a format that takes the level, here the fixed 1. The name goes in as plain text, so
// that nothing in it is read as markup.
Markup AtLevelOne(const std::string& name, Labels levelLabel) {
    return Markup::Plain(name + " ") + Format(Localization::GetText(levelLabel), 1);
}

std::optional<SkillDescription> FillSpecialAttack(SkillIconFrame& icon, const CharacterData* member, int position) {
    // The position of an icon chooses the mode: 0 is `ACCEL`, 1 `CHARGE` and 2 `BULLET_TIME`.
    constexpr std::array modes{BATTLE_MODE::ACCEL, BATTLE_MODE::CHARGE, BATTLE_MODE::BULLET_TIME};
    const auto attack = member ? member->GetSpecialAttack(modes[position]) : nullptr;
    // An absent member and a missing attack end alike: the icon still shows its mode, but there is
    // nothing to describe.
    if (!attack) {
        icon.InitializeNonSpecialAttack(modes[position]);
        return std::nullopt;
    }
    if (modes[position] == BATTLE_MODE::BULLET_TIME)
        icon.InitializeBulletTime(attack.Get(), false);
    else
        icon.InitializeSpecialAttack(attack.Get(), false);

    // Built from the id alone, so the words do not come from the member's own record. Without
    // details a notice stands in for the text, as there is no first entry to read.
    const SpecialAttackData basic(attack->SpecialAttackId());
    return SkillDescription{AtLevelOne(basic.Name(), Labels::KEY_PARTY_TXT_51),
                            basic.Details().empty() ? "DetailMasterがありません" : basic.Details()[0]->flavor_text};
}

std::optional<SkillDescription> FillSkill(SkillIconFrame& icon, const CharacterData* member, int position) {
    // The empty look is set first, so the early return below leaves the icon properly blank.
    icon.InitializeNonSkill(false);
    const auto skill = member ? member->GetCharacterSkill(position) : nullptr;
    if (!skill) return std::nullopt;

    const CharacterSkillData basic(skill->SkillId());
    icon.InitializeSkill(&basic, false);
    return SkillDescription{AtLevelOne(basic.Name(), Labels::KEY_PARTY_TXT_33),
                            basic.Details().empty() ? "SkillDetailMasterがありません" : basic.FlavorText()};
}

std::optional<SkillDescription> FillWeaponSkill(SkillIconFrame& icon, const CharacterData* member, int position) {
    icon.InitializeNonSkill(false);
    const auto weapon = member ? member->GetWeapons(0) : nullptr;
    // A weapon may have fewer skills than there are icons: with one skill, positions 1 and 2 stay
    // empty. The test also keeps the index below within the list.
    if (!weapon || position >= weapon->SkillCount()) return std::nullopt;

    const WeaponSkillData& skill = weapon->Skills()[position];
    icon.InitializeWeaponSkill(skill);
    return SkillDescription{skill.Name(), skill.FlavorText()};
}

// One row of icons in a member's column: the node that holds them, the function that fills them
// and the height at which their popup opens.
struct IconGroup {
    const char* part;
    FillIcon* fill;
    float popupY;
};

constexpr IconGroup memberGroups[]{
    {"SPAttackSkillIcon", FillSpecialAttack, 172},
    {"CharaSkillIcon", FillSkill, 39},
    {"WeaponSkillIcon", FillWeaponSkill, -88},
};

// Positions count from 0 but the nodes from 1, so position 0 is `IconAnchors1`.
SkillIconFrame& IconAt(const Node& group, int position) {
    return SkillIconFrame::In(*Part<Node>(group, fmt::format("IconAnchors{}", position + 1)));
}

} // namespace

// `OnCreate` must have run, as it binds the parts and adds the popups used here.
void PartySkillListPanelController::Initialize(const Party& party, int partyNo) {
    parts.partyName->SetText(Format(Localization::GetText(Labels::KEY_PARTY_TXT_01), partyNo));
    ShowLeaderSkill(party.mainParty.at(0));
    // The same count of three serves for the main members and for the supports.
    for (int position = 0; position < positions; ++position) {
        ShowMember(position, party.mainParty.at(position));
        ShowSupport(position, party.subParty.at(position));
    }
    ShowGear(party.guardian);
    // A popup left open would still describe an ability of the party shown before.
    memberPopup->ClosePopup();
    sidePopup->ClosePopup();
    PlayNamed(GetNode(), "Begin");
}

void PartySkillListPanelController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    memberPopup = parts.popupA->Add<SkillPopupController>();
    sidePopup = parts.popupB->Add<SkillPopupController>();
    parts.back->Clicked.Connect(this, [this] { Ended.Fire(); });
}

void PartySkillListPanelController::ShowLeaderSkill(const Shared<CharacterData>& leader) {
    // The leader, the skill and its master record may each be missing; in each case the icon is
    // blank and both texts are emptied.
    const auto skill = leader && leader->LeaderSkill() ? leader->LeaderSkill()->MasterData() : nullptr;
    SkillIconFrame& icon = SkillIconFrame::In(*parts.leaderIcon);
    skill ? icon.InitializeSkillIcon(skill->resource_path) : icon.InitializeNonSkill(false);
    parts.leaderSkillName->SetText(skill ? skill->name : "");
    parts.leaderSkillText->SetText(skill ? skill->flavor_text : "");
}

void PartySkillListPanelController::ShowMember(int slot, const Shared<CharacterData>& member) {
    const Part<Node> column(GetNode(), fmt::format("CharacterSkill{}", slot + 1));
    Part<Text>(*column, "NameText")->SetText(member ? member->Name() : "");
    // The popup moves 298 to the right per member and 87 per icon. For slot 2, position 1 in the
    // special attacks that is -444 + 596 + 87 = 239, at height 172.
    for (const IconGroup& kind : memberGroups) {
        const Part<Node> group(*column, kind.part);
        for (int position = 0; position < positions; ++position)
            Offer(*group, position, *memberPopup, {-444.f + 298 * slot + 87 * position, kind.popupY},
                  kind.fill(IconAt(*group, position), member.Get(), position));
    }
}

void PartySkillListPanelController::ShowGear(const Shared<GuardianData>& guardian) {
    // The order of the labels is that of the guardian's gear abilities, as `position` counts along
    // with them.
    for (int position = 0; const char* label : {"AcceleratorText", "ChargeText", "ShieldText"}) {
        const auto ability = guardian ? guardian->GetGearAbility(position).MasterData() : nullptr;
        Part<Text>(*parts.gear, label)->SetText(ability ? ability->name : "");
        // The popup opens 60 lower for each ability: at 222, 162 and 102.
        Offer(*parts.gear, position, *sidePopup, {185, 222.f - 60 * position},
              ability ? std::optional(SkillDescription{ability->name, ability->flavor_text}) : std::nullopt);
        ++position;
    }
}

void PartySkillListPanelController::ShowSupport(int position, const Shared<CharacterData>& member) {
    const auto action = member && member->SupportAction() ? member->SupportAction()->MasterData() : nullptr;
    SkillIconFrame& icon = IconAt(*parts.supports, position);
    action ? icon.InitializeSkillIcon(action->resource_path) : icon.InitializeNonSkill(false);
    Offer(*parts.supports, position, *sidePopup, {228.f + 97 * position, -18},
          action ? std::optional(SkillDescription{action->name, action->flavor_text}) : std::nullopt);
}

// The icon group must have buttons named from `IconButton1` on, one for each position offered.
void PartySkillListPanelController::Offer(const Node& group, int position, SkillPopupController& popup, Vec2 place,
                                          std::optional<SkillDescription> description) {
    const Part<Button> button(group, fmt::format("IconButton{}", position + 1));
    button.SetActive(description.has_value());
    // The description may be read without a test here, because the button is hidden when there is
    // none. It is captured by value, as the caller's copy is gone by the time of a tap.
    button->SetOnClickEvent(this, [popup = Handle(popup), place, description] { popup->Open(place, *description); });
}

} // namespace orvane
