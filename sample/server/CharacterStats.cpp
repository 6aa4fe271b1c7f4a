/*
 * Works out a character's HP, attack and speed from the master tables. StatsOf adds the growth of
 * the level to the base values, gathers the buffs of the character's and the weapon's skills
 * through BuffsOf, and raises each value by limit breaks and by the buffs whose types its Raises
 * lists.
 */
#include "sample/server/CharacterStats.h"

#include "sample/server/Rows.h"

#include <cmath>

namespace orvane::sample {
namespace {

using namespace api;
using enum CommonConstant::BUFF_TYPE;

constexpr int percentPerLimitBreak = 5;

// The kinds of buff that raise one of the values.
struct Raises {
    std::vector<int> byPercent;
    std::vector<int> byValue;
};

// A type may stand in several lists: UP_VALUE_ATK_HP adds its whole value to HP and to attack.
const Raises hpRaises{{UP_PERCENT_HP}, {UP_VALUE_HP, UP_VALUE_ATK_HP, UP_VALUE_SPD_HP, UP_VALUE_ATK_SPD_HP}};
const Raises attackRaises{{UP_PERCENT_ATK, UP_PERCENT_ATK_SPD, UP_PERCENT_ATK_DEF, UP_PERCENT_ATK_SPD_DEF},
                          {UP_VALUE_ATK, UP_VALUE_ATK_HP, UP_VALUE_ATK_SPD_HP}};
const Raises speedRaises{{UP_PERCENT_SPD, UP_PERCENT_ATK_SPD, UP_PERCENT_SPD_DEF, UP_PERCENT_ATK_SPD_DEF},
                         {UP_VALUE_SPD, UP_VALUE_SPD_HP, UP_VALUE_ATK_SPD_HP}};

int PercentOf(int value, int percent) {
    // Rounds up: 5 percent of 101 is 5.05 and gives 6. The product is taken in 64 bits, so that it
    // cannot overflow an int.
    return static_cast<int>(std::ceil(static_cast<float>(std::int64_t{value} * percent) / 100.0f));
}

// A skill counts through one buff: the one whose id is the skill's buff group.
std::vector<CacheMasterBuff> BuffsOf(const MasterPack& master, const UserCharacter& character) {
    std::vector<CacheMasterBuff> buffs;
    const auto add = [&](const auto* detail) {
        // A skill without a matching detail row or buff adds nothing.
        if (const auto* buff =
                detail ? FindRow(master.master_buff, &CacheMasterBuff::buff_id, detail->buff_group_id) : nullptr)
            buffs.push_back(*buff);
    };
    for (const UserSkill& skill : character.skills) {
        const auto levels = RowsWith(master.master_skill_detail, &CacheMasterSkillDetail::skill_id, skill.skill_id);
        add(FindRow(levels, &CacheMasterSkillDetail::level, skill.level));
    }
    // Weapon skills are matched by id alone; unlike above, no level is compared.
    for (const UserWeaponSkill& skill : character.weapon.user_weapon_skill)
        add(FindRow(master.master_weapon_skill_detail, &CacheMasterWeaponSkillDetail::weapon_skill_id,
                    skill.weapon_skill_id));
    return buffs;
}

} // namespace

CharacterStats StatsOf(const MasterPack& master, const UserCharacter& character) {
    const auto* found = FindRow(master.master_character, &CacheMasterCharacter::character_id, character.character_id);
    if (!found) return {};
    const CacheMasterCharacter& row = *found;
    const auto levels =
        RowsWith(master.master_character_growth, &CacheMasterCharacterGrowth::growth_group_id, row.growth_group_id);
    const auto& growth = RowAtLevel(levels, &CacheMasterCharacterGrowth::level, character.level);
    const auto* weapon = FindRow(master.master_weapon, &CacheMasterWeapon::weapon_id, character.weapon.weapon_id);
    const std::vector<CacheMasterBuff> buffs = BuffsOf(master, character);

    const auto raised = [&](int base, const Raises& raises) {
        // Limit breaks raise the base before the buffs' percentages apply, and those are summed
        // first, so that rounding happens once. A base of 1000 with two limit breaks becomes 1100;
        // buffs of 20 percent and 50 flat then give 1100 + 50 + 220 = 1370.
        base += PercentOf(base, character.upper_count * percentPerLimitBreak);
        int percent = 0;
        int flat = 0;
        for (const CacheMasterBuff& buff : buffs) {
            if (std::ranges::count(raises.byPercent, buff.type)) percent += buff.value;
            if (std::ranges::count(raises.byValue, buff.type)) flat += buff.value;
        }
        return base + flat + PercentOf(base, percent);
    };
    // The weapon's attack is added last, so no percentage raises it.
    return {.hp = raised(row.hp + growth.add_hp, hpRaises),
            .attack = raised(row.attack + growth.add_attack, attackRaises) + (weapon ? weapon->attack : 0),
            .speed = raised(row.speed + growth.add_speed, speedRaises)};
}

int SupportShare(int sum) {
    // A tenth, rounded up: 101 gives 11.
    return static_cast<int>(std::ceil(static_cast<float>(sum) * 0.1f));
}

} // namespace orvane::sample
