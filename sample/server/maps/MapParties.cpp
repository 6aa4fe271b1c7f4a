#include "sample/server/maps/MapParties.h"

#include "sample/server/maps/MapRun.h"

#include <cmath>

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::BUFF_TYPE;
using CommonConstant::PARTY_MAIN_CHARACTER_MAX;

constexpr int guardianGaugeMax = 3000;
constexpr int percentPerLimitBreak = 5;

int PercentOf(int value, int percent) {
    return static_cast<int>(std::ceil(static_cast<float>(std::int64_t{value} * percent) / 100.0f));
}

// A skill counts through one buff: the one whose id is the skill's buff group.
std::vector<int> BuffIdsOf(const MasterPack& master, const UserCharacter& character) {
    std::vector<int> ids;
    for (const UserSkill& skill : character.skills) {
        const auto levels = RowsWith(master.master_skill_detail, &CacheMasterSkillDetail::skill_id, skill.skill_id);
        if (const auto* detail = FindRow(levels, &CacheMasterSkillDetail::level, skill.level))
            ids.push_back(detail->buff_group_id);
    }
    for (const UserWeaponSkill& skill : character.weapon.user_weapon_skill)
        if (const auto* detail = FindRow(master.master_weapon_skill_detail,
                                         &CacheMasterWeaponSkillDetail::weapon_skill_id, skill.weapon_skill_id))
            ids.push_back(detail->buff_group_id);
    return ids;
}

// The HP that the client's screens show.
int HpOf(const MasterPack& master, const UserCharacter& character) {
    const auto& row = RowWith(master.master_character, &CacheMasterCharacter::character_id, character.character_id);
    const auto growth =
        RowsWith(master.master_character_growth, &CacheMasterCharacterGrowth::growth_group_id, row.growth_group_id);
    int base = row.hp + RowWith(growth, &CacheMasterCharacterGrowth::level, character.level).add_hp;
    base += PercentOf(base, character.upper_count * percentPerLimitBreak);

    int percent = 0;
    int flat = 0;
    for (const int id : BuffIdsOf(master, character)) {
        const auto* buff = FindRow(master.master_buff, &CacheMasterBuff::buff_id, id);
        switch (buff ? buff->type : BUFF_TYPE::NONE) {
        case BUFF_TYPE::UP_PERCENT_HP: percent += buff->value; break;
        case BUFF_TYPE::UP_VALUE_HP:
        case BUFF_TYPE::UP_VALUE_ATK_HP:
        case BUFF_TYPE::UP_VALUE_SPD_HP:
        case BUFF_TYPE::UP_VALUE_ATK_SPD_HP: flat += buff->value; break;
        }
    }
    return base + flat + PercentOf(base, percent);
}

// Gives the sum of their HP.
int Enlist(Call& call, Map& map, const std::vector<UserPartyMember>& members, std::vector<PartyCharacter>& slots) {
    int hp = 0;
    for (const UserPartyMember& member : members) {
        const UserCharacter& character = map.character_list.emplace_back(call.Owned().Equipped(
            RowWith(call.player.characters, &UserCharacter::user_character_id, member.user_character_id)));
        slots.push_back({.slot_no = member.position % PARTY_MAIN_CHARACTER_MAX + 1,
                         .user_id = call.player.id,
                         .user_character_id = character.user_character_id,
                         .character_id = character.character_id});
        hp += HpOf(call.master, character);
    }
    return hp;
}

SortieParty Muster(Call& call, Map& map, const UserPartyQuest& formed) {
    SortieParty party{.party_no = formed.party_no};
    const int mainHp = Enlist(call, map, formed.main_member_list, party.main_character_list);
    const int supportHp = Enlist(call, map, formed.support_member_list, party.support_character_list);
    party.hp_total = party.hp_max_total = mainHp + static_cast<int>(std::ceil(static_cast<float>(supportHp) * 0.1f));

    if (const auto* guardian =
            FindRow(call.player.guardians, &UserGuardian::user_guardian_id, formed.user_guardian_id)) {
        map.guardian_list.push_back(*guardian);
        party.guardian_list.push_back({1, call.player.id, guardian->user_guardian_id, guardian->guardian_id});
    }
    return party;
}

} // namespace

MapPlayer& BringParties(Call& call, Map& map, const std::vector<UserPartyQuest>& parties) {
    MapPlayer side{.user_id = call.player.id,
                   .guardian_gauge = {.max = guardianGaugeMax},
                   .gear_gauge = {.max = CommonConstant::GEAR_GAUGE_MAX}};
    for (const UserPartyQuest& party : parties)
        if (FindRow(party.main_member_list, &UserPartyMember::position, 0))
            side.party_list.push_back(Muster(call, map, party));
    Require(!side.party_list.empty(), ERROR_CODE::FAILED,
            "出撃できるパーティがありません。\nパーティを編成してください。");
    return *map.player_list.insert(map.player_list.begin(), std::move(side));
}

void BringHelper(Map& map, const HelperUserCharacter& helper, const UserCharacter& character) {
    map.helper_list.push_back(helper);
    map.character_list.push_back(character);
    OwnSide(map).helper_list.push_back({1, helper.user_id, helper.user_character_id, helper.character_id});
}

} // namespace orvane::sample
