/*
 * Fills a party card from one of two sources: the player's own stored party, or the record that
 * the server gives for somebody else's. Both ways begin by clearing the seven boxes, then fill the
 * main members, the supports and the guardian, and end with the totals and the leader skill at the
 * head. A box is filled in two steps: FillBox writes the numbers and hands back a blank icon, and
 * the caller puts the character or guardian into it if there is data for one.
 */
#include "game/screens/coop/party/MultiPartyContent.h"

#include "engine/ui/Text.h"
#include "game/data/character/CharacterData.h"
#include "game/data/character/CharacterGrowth.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/growth/CharacterStatusCalculator.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/ui/icon/CharacterIconFrame.h"

namespace orvane {
namespace {

using Calculator = CharacterStatusCalculator;

constexpr int groupSize = CommonConstant::PARTY_MAIN_CHARACTER_MAX;
// Main members take boxes 1 to 3, supports 4 to 6, and the guardian box 7. A groupSize above 3
// would make the main members run into the supports' boxes.
constexpr int firstMainBox = 1, firstSupportBox = 4, guardianBox = 7;

struct HeadParts {
    Part<Text> name{"NameText"};
    Part<Text> attack{"Head/AttackValue"};
    Part<Text> hp{"Head/HpValue"};
    Part<Text> leaderSkill{"LeaderSkillText"};
};
struct BoxParts {
    Part<Node> icon{"Icon"};
    Part<Node> values{"Values"};
    Part<Text> level{"LevelValue"};
    Part<Text> attack{"AttackValue"};
    // Shows the speed, whatever the node is called.
    Part<Text> speed{"HpValue", Presence::Optional};
};
// The box check looks at UnitInfo1 alone. The other boxes are found by a name built in FillBox, so
// they need the same children.
const auto headCheck = PartsCheck::Of<HeadParts>(Archives::multiTop, MultiPartyContent::templateName);
const auto boxCheck = PartsCheck::Of<BoxParts>(Archives::multiTop, MultiPartyContent::templateName, "UnitInfo1");

// Cuts a list that is longer than its group, so that it can't spill into the next group's boxes; a
// shorter or empty list passes whole. The result is a view into the vector and must not outlive
// it.
template <class T> std::span<const T> FirstOfGroup(const std::vector<T>& members) {
    return std::span(members).first(std::min<std::size_t>(members.size(), groupSize));
}

} // namespace

void MultiPartyContent::ShowOwn(const api::UserPartyQuest& party) {
    // Level 0 hides the numbers and the icon is blanked, so places that the new party leaves free
    // show nothing of an earlier one.
    for (int box = firstMainBox; box <= guardianBox; ++box) FillBox(box, 0, 0, 0);
    const Sums main = ShowOwnMembers(party.main_member_list, firstMainBox);
    const Sums support = ShowOwnMembers(party.support_member_list, firstSupportBox);
    // An id that finds no guardian, or a guardian whose own id is 0, leaves box 7 as it was
    // cleared.
    if (const auto guardian = UserContainer::GetGuardian(party.user_guardian_id);
        guardian && guardian->GuardianId() != 0)
        FillBox(guardianBox, guardian->GetLevel(), guardian->GetShield(), 0).InitializeGuardian(*guardian);

    // The first main member is the leader. With no members or no master record, skill id 0 goes to
    // the head.
    const auto leader = party.main_member_list.empty()
                            ? nullptr
                            : MasterContainer::GetCharacterMaster(party.main_member_list.front().character_id);
    // The supports' attack share counts once for each main member found, their HP share only once.
    // If three main members have 3000 attack together and the share comes to 100, the card shows
    // 3000 + 3 * 100 = 3300.
    ShowHead(party.party_no, main.attack + main.members * SupportShare(support.attack),
             main.hp + SupportShare(support.hp), leader ? leader->leader_skill_id : 0);
}

MultiPartyContent::Sums MultiPartyContent::ShowOwnMembers(const std::vector<api::UserPartyMember>& members,
                                                          int firstBox) {
    Sums sums;
    // The box moves on even when a character isn't found, so the later members keep their places.
    // If the second of three is missing, boxes 1 and 3 are filled and the sums count two members.
    for (int box = firstBox; const api::UserPartyMember& member : FirstOfGroup(members)) {
        if (const Shared<CharacterData> character = UserContainer::GetCharacter(member.user_character_id)) {
            const int attack = Calculator::GetCharacterAttack(*character);
            FillBox(box, character->Level(), attack, Calculator::GetCharacterSpeed(*character)).Initialize(*character);
            sums = {sums.members + 1, sums.attack + attack, sums.hp + Calculator::GetCharacterHp(*character)};
        }
        ++box;
    }
    return sums;
}

void MultiPartyContent::ShowOther(int partyNo, const api::PlayerParty& party, std::int64_t userId,
                                  const std::vector<api::UserCharacter>& characters) {
    for (int box = firstMainBox; box <= guardianBox; ++box) FillBox(box, 0, 0, 0);
    const auto showGroup = [&](const std::vector<api::PlayerPartyCharacter>& members, int box) {
        for (const api::PlayerPartyCharacter& member : FirstOfGroup(members)) {
            // The numbers come from the server's record, so they are shown even if the character
            // has no master record; only the icon then stays blank.
            CharacterIconFrame& icon =
                FillBox(box++, member.character_level, Calculator::GetCharacterAttack(member, userId, characters),
                        Calculator::GetCharacterSpeed(member, userId, characters));
            if (const auto master = MasterContainer::GetCharacterMaster(member.character_id))
                icon.Initialize(CharacterData(master));
        }
    };
    showGroup(party.main_character_list, firstMainBox);
    showGroup(party.support_character_list, firstSupportBox);
    // There is one guardian box, so the last entry of the list is the one that stays. Without a
    // master record its shield shows as 0.
    for (const api::PlayerPartyGuardian& guardian : party.guardian_list) {
        const auto master = MasterContainer::GetGuardianMaster(guardian.guardian_id);
        const int shield = master ? GuardianData::ShieldAt(*master, guardian.guardian_level) : 0;
        CharacterIconFrame& icon = FillBox(guardianBox, guardian.guardian_level, shield, 0);
        if (master) icon.InitializeGuardian(GuardianData(api::UserGuardian{.guardian_id = guardian.guardian_id}));
    }
    // The leader skill comes straight from the record here, not from the first main member as in
    // ShowOwn.
    ShowHead(partyNo, Calculator::CalcPartyAtk(party, userId, characters),
             Calculator::CalcPartyHp(party, userId, characters), party.leader_skill_id);
}

void MultiPartyContent::ShowHead(int partyNo, int attack, int hp, int leaderSkillId) {
    const auto parts = BindParts<HeadParts>(GetNode());
    const auto skill = MasterContainer::GetLeaderSkillMaster(leaderSkillId);
    parts.name->SetText(Format(Localization::GetText(Labels::KEY_PARTY_TXT_01), partyNo));
    parts.attack->SetText(std::to_string(attack));
    parts.hp->SetText(std::to_string(hp));
    parts.leaderSkill->SetText(skill ? skill->flavor_text : "");
}

// The icon is left empty.
CharacterIconFrame& MultiPartyContent::FillBox(int box, int level, int attack, int speed) {
    // Box 4, for instance, is the node "UnitInfo4".
    const auto parts = BindParts<BoxParts>(*Part<Node>(GetNode(), fmt::format("UnitInfo{}", box)));
    parts.values.SetActive(level > 0);
    parts.level->SetText(std::to_string(level));
    parts.attack->SetText(std::to_string(attack));
    parts.speed->SetText(std::to_string(speed));
    // One box passes through here twice in a single showing, once to be cleared and once to be
    // filled. The icon is therefore made once and reused, or a second would be laid over the
    // first.
    if (parts.icon->Children().empty()) CharacterIconFrame::Create(*parts.icon);
    CharacterIconFrame& icon = *parts.icon->Children().front()->Get<CharacterIconFrame>();
    icon.InitializeEmpty();
    return icon;
}

} // namespace orvane
