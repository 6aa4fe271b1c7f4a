/*
 * Draws a party as a card: the totals, then a box for each main member, each support member and
 * the guardian. PartyCard::Show has ShowHead empty the boxes first and then fills those that have
 * somebody, so the rest stay empty. UnitInfo::Show writes the figures and returns an emptied icon
 * frame, which the caller fills.
 */
#include "game/ui/icon/PartyCard.h"

#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/growth/CharacterValues.h"
#include "game/data/party/PartyTotals.h"
#include "game/data/text/Localization.h"
#include "game/ui/icon/CharacterIconFrame.h"

namespace orvane {
namespace {

void ShowMembers(const Party::Members& members, const std::array<UnitInfo, PartyCard::groupSize>& boxes) {
    for (std::size_t slot = 0; slot < std::min(members.size(), boxes.size()); ++slot) {
        const Shared<CharacterData>& member = members[slot];
        // ShowHead has already left this box empty.
        if (!member) continue;
        const CharacterValues values = CharacterValues::Of(*member);
        boxes[slot].Show(member->Level(), values.attack, values.speed).Initialize(*member);
    }
}

} // namespace

UnitInfo::UnitInfo(const std::string& box)
    : icon(box + "/Icon"),
      values(box + "/Values"),
      levelText(box + "/LevelValue"),
      attackText(box + "/AttackValue"),
      speedText(box + "/HpValue", Presence::Optional) {}

CharacterIconFrame& UnitInfo::Show(int level, int attack, int speed) const {
    // Level 0 stands for an empty box and hides its figures.
    values.SetActive(level > 0);
    levelText->SetText(std::to_string(level));
    attackText->SetText(std::to_string(attack));
    speedText->SetText(std::to_string(speed));
    // The frame is made on the first call and reused after that; the next line relies on it being
    // the icon's first child.
    if (icon->Children().empty()) CharacterIconFrame::Create(*icon);
    CharacterIconFrame& frame = *icon->Children().front()->Get<CharacterIconFrame>();
    frame.InitializeEmpty();
    return frame;
}

void PartyCard::Show(const Party& party) const {
    const PartyTotals totals(party);
    // Has to come before the boxes are filled, since it empties them.
    ShowHead(party.partyNumber, totals.attack, totals.hp, totals.leaderSkillText);
    ShowMembers(party.mainParty, mainBoxes);
    ShowMembers(party.subParty, supportBoxes);
    // A guardian with the id 0 counts as none. The shield is shown where a member has the attack.
    if (const Shared<GuardianData>& held = party.guardian; held && held->GuardianId() != 0)
        guardianBox.Show(held->GetLevel(), held->GetShield()).InitializeGuardian(*held);
}

void PartyCard::ShowHead(int partyNo, int totalAttack, int totalHp, std::string_view leaderSkillText) const {
    name->SetText(Format(Localization::GetText(Labels::KEY_PARTY_TXT_01), partyNo));
    attack->SetText(std::to_string(totalAttack));
    hp->SetText(std::to_string(totalHp));
    leaderSkill->SetText(leaderSkillText);
    for (const UnitInfo& box : mainBoxes) box.Show(0, 0);
    for (const UnitInfo& box : supportBoxes) box.Show(0, 0);
    guardianBox.Show(0, 0);
}

} // namespace orvane
