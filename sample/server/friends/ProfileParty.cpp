/*
 * Builds the summary of one quest party that a profile shows, from the player's stored party and
 * the master data. The main and support members are described first, and the totals are then
 * summed from those descriptions, so the lists have to be complete before a total is taken.
 * Support members count only by a share.
 */
#include "sample/server/friends/ProfileParty.h"

#include "sample/server/CharacterStats.h"
#include "sample/server/Rows.h"

namespace orvane::sample {
namespace {

using namespace api;

PlayerPartyCharacter Describe(const UserCharacter& character, int position, const MasterPack& master) {
    const CharacterStats stats = StatsOf(master, character);
    // The remainder makes the slots start again at 1: position 0 and position
    // PARTY_MAIN_CHARACTER_MAX both give slot 1.
    PlayerPartyCharacter member{.slot_no = position % CommonConstant::PARTY_MAIN_CHARACTER_MAX + 1,
                                .character_id = character.character_id,
                                .character_level = character.level,
                                .hp = stats.hp,
                                .attack = stats.attack,
                                .speed = stats.speed,
                                .weapon_id = character.weapon.weapon_id};
    for (const UserWeaponSkill& skill : character.weapon.user_weapon_skill)
        member.weapon_skill_id.push_back(skill.weapon_skill_id);
    if (const auto* weapon = FindRow(master.master_weapon, &CacheMasterWeapon::weapon_id, member.weapon_id))
        member.weapon_attack = weapon->attack;
    return member;
}

// The share is taken of the support members' sum, not of each one, and added supportShares times.
// With main values of 100 and 200, a support share of 30 and supportShares of 2, the total is 300
// + 2 * 30 = 360.
int Total(const PlayerParty& party, int PlayerPartyCharacter::* value, std::ptrdiff_t supportShares = 1) {
    const auto sum = [value](const std::vector<PlayerPartyCharacter>& members) {
        int total = 0;
        for (const PlayerPartyCharacter& member : members) total += member.*value;
        return total;
    };
    return sum(party.main_character_list) +
           static_cast<int>(supportShares) * SupportShare(sum(party.support_character_list));
}

} // namespace

PlayerParty ProfilePartyOf(const Player& player, const Possessions& owned, const MasterPack& master, int partyNo) {
    const UserPartyQuest& formed = RowWith(player.questParties, &UserPartyQuest::party_no, std::max(partyNo, 1));
    PlayerParty party;
    const auto enlist = [&](const std::vector<UserPartyMember>& members, std::vector<PlayerPartyCharacter>& list) {
        for (const UserPartyMember& member : members) {
            const auto& character =
                RowWith(player.characters, &UserCharacter::user_character_id, member.user_character_id);
            list.push_back(Describe(owned.Equipped(character), member.position, master));
            // The member at position 0 decides the leader skill of the whole party.
            if (member.position == 0) party.leader_skill_id = character.leader_skill_id;
        }
    };
    enlist(formed.main_member_list, party.main_character_list);
    enlist(formed.support_member_list, party.support_character_list);
    if (const auto* guardian = FindRow(player.guardians, &UserGuardian::user_guardian_id, formed.user_guardian_id))
        party.guardian_list.push_back({1, guardian->guardian_id, guardian->level});

    party.total_hp = Total(party, &PlayerPartyCharacter::hp);
    // The support share counts once for each main character here, whereas HP and speed take it
    // once for the party.
    party.total_attack = Total(party, &PlayerPartyCharacter::attack, std::ssize(party.main_character_list));
    party.total_speed = Total(party, &PlayerPartyCharacter::speed);
    return party;
}

} // namespace orvane::sample
