/*
 * Works out the HP, attack and speed of a character or a party from level, limit breaks, skills
 * and weapon. A constexpr Stat describes what is special to each value, so the same helpers serve
 * all three: BonusOf collects the bonuses, and Bonus::ApplyTo adds them to a base. Character and
 * bonuses come either from a CharacterData or from a bare api::UserCharacter record, and party
 * totals add up the members through ShownMember. The public functions mostly just choose the Stat,
 * the source and the base. No result is kept, so a change of equipment shows in the next call.
 */
#include "game/data/growth/CharacterStatusCalculator.h"

#include "engine/base/Numbers.h"
#include "game/data/character/CharacterData.h"
#include "game/data/character/CharacterGrowth.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"

#include <algorithm>
#include <array>

namespace orvane {
namespace {

using CommonConstant::BUFF_TYPE;
using enum BUFF_TYPE;
using Records = CharacterStatusCalculator::Records;

// All in which the formulas for HP, attack and speed differ.
struct Stat {
    // Needed only where ShownMember finds the character itself; functions that are given a
    // CharacterData call the accessor directly.
    int (CharacterData::*levelValue)() const;
    // This and growth are the master columns from which GrownValue derives the value of a bare
    // record.
    int api::CacheMasterCharacter::* base;
    int api::CacheMasterCharacterGrowth::* growth;
    // The spans own nothing: they view the arrays below, which live as long as the program.
    std::span<const BUFF_TYPE> percentTypes;
    std::span<const BUFF_TYPE> flatTypes;
    bool takesWeaponAttack = false;
};

constexpr std::array hpPercent{UP_PERCENT_HP};
// A type that raises several stats stands in the list of each, and each gets its full value:
// UP_VALUE_ATK_HP with a value of 50 adds 50 to HP and 50 to attack.
constexpr std::array hpFlat{UP_VALUE_HP, UP_VALUE_ATK_HP, UP_VALUE_SPD_HP, UP_VALUE_ATK_SPD_HP};
constexpr Stat hp{&CharacterData::Hp, &api::CacheMasterCharacter::hp, &api::CacheMasterCharacterGrowth::add_hp,
                  hpPercent, hpFlat};

constexpr std::array attackPercent{UP_PERCENT_ATK, UP_PERCENT_ATK_SPD, UP_PERCENT_ATK_DEF, UP_PERCENT_ATK_SPD_DEF};
constexpr std::array attackFlat{UP_VALUE_ATK, UP_VALUE_ATK_HP, UP_VALUE_ATK_SPD_HP};
constexpr Stat attack{&CharacterData::Attack,
                      &api::CacheMasterCharacter::attack,
                      &api::CacheMasterCharacterGrowth::add_attack,
                      attackPercent,
                      attackFlat,
                      true};

constexpr std::array speedPercent{UP_PERCENT_SPD, UP_PERCENT_ATK_SPD, UP_PERCENT_SPD_DEF, UP_PERCENT_ATK_SPD_DEF};
constexpr std::array speedFlat{UP_VALUE_SPD, UP_VALUE_SPD_HP, UP_VALUE_ATK_SPD_HP};
constexpr Stat speed{&CharacterData::Speed, &api::CacheMasterCharacter::speed,
                     &api::CacheMasterCharacterGrowth::add_speed, speedPercent, speedFlat};

// Gives 0 for a type outside the list, so that callers can add the result without testing the type
// first.
int AmountOf(const api::CacheMasterBuff& buff, std::span<const BUFF_TYPE> types) {
    return std::ranges::find(types, buff.type) != types.end() ? buff.value : 0;
}

// What skills and weapon add to one stat.
class Bonus {
public:
    // Keeps a reference, so the Stat must outlive the Bonus, as the three constants above do.
    explicit Bonus(const Stat& stat) : stat(stat) {}

    // Only the first detail row counts, through the buff that its buff_group_id leads to. An empty
    // list or an id without a buff adds nothing. The parameter is generic because character skills
    // and weapon skills have different detail rows.
    void AddSkill(const auto& details) {
        const auto buff = details.empty() ? nullptr : MasterContainer::GetBuffMaster(details[0]->buff_group_id);
        if (!buff) return;
        percent += AmountOf(*buff, stat.percentTypes);
        flat += AmountOf(*buff, stat.flatTypes);
    }
    void AddWeapon(const MasterRow<api::CacheMasterWeapon>& weapon) {
        if (weapon && stat.takesWeaponAttack) flat += weapon->attack;
    }

    // Percentages are summed, not compounded, and taken of the base alone, without the flat bonus.
    // With a base of 1000, buffs of 10 and 5 percent and a flat 50, the share is 150 and the
    // result 1000 + 50 + 150 = 1200.
    int ApplyTo(int base) const { return ClampToInt(base + flat + PercentOf(base, ClampToInt(percent))); }

private:
    const Stat& stat;
    // Both sums are 64 bits wide, so that adding up int values does not overflow before ApplyTo
    // clamps.
    std::int64_t percent = 0;
    std::int64_t flat = 0;
};

Bonus BonusOf(const Stat& stat, const CharacterData& character) {
    Bonus bonus(stat);
    // Empty slots are skipped.
    for (int slot = 0; slot < CharacterData::skillSlots; ++slot)
        if (const auto skill = character.GetCharacterSkill(slot)) bonus.AddSkill(skill->Details());
    // Only the weapon in slot 0 counts, with its skills and, for attack, its own attack value.
    if (const auto weapon = character.GetWeapons(0)) {
        for (const WeaponSkillData& skill : weapon->Skills()) bonus.AddSkill(skill.Details());
        bonus.AddWeapon(weapon->MasterData());
    }
    return bonus;
}

// Collects the same bonuses from a record, which holds only ids: the details of a character skill
// are found by id and level, those of a weapon skill by id alone.
Bonus BonusOf(const Stat& stat, const api::UserCharacter& record) {
    Bonus bonus(stat);
    for (const auto& skill : record.skills)
        bonus.AddSkill(MasterContainer::GetSkillDetailMasters(skill.skill_id, skill.level));
    // An id of 0 means that no weapon is equipped, and then its skill list is not read either.
    if (record.weapon.weapon_id > 0) {
        for (const auto& skill : record.weapon.user_weapon_skill)
            bonus.AddSkill(MasterContainer::GetWeaponSkillDetailMasterList(skill.weapon_skill_id));
        bonus.AddWeapon(MasterContainer::GetWeaponMaster(record.weapon.weapon_id));
    }
    return bonus;
}

int Shown(const Stat& stat, const CharacterData& character, std::int64_t levelValue, std::int64_t limitBreaks) {
    // Limit breaks are applied before the bonuses, so percentages are taken of the raised value.
    return BonusOf(stat, character).ApplyTo(WithLimitBreaks(levelValue, limitBreaks));
}

int Shown(const Stat& stat, const api::UserCharacter& record) {
    return BonusOf(stat, record).ApplyTo(GrownValue(record, stat.base, stat.growth));
}

// Empty records mean that the member is looked up among the characters of userId. Otherwise only
// the records are searched and userId plays no part. There is no falling back from one source to
// the other: a member that is not found counts as 0.
int ShownMember(const Stat& stat, const api::PlayerPartyCharacter& member, std::int64_t userId, Records records) {
    if (records.empty()) {
        const auto held = UserContainer::GetCharacter(userId, member.character_id);
        return held ? Shown(stat, *held, std::invoke(stat.levelValue, *held), held->UpperCount()) : 0;
    }
    const auto record = std::ranges::find(records, member.character_id, &api::UserCharacter::character_id);
    return record != records.end() ? Shown(stat, *record) : 0;
}

int Sum(const Stat& stat, std::span<const api::PlayerPartyCharacter> members, std::int64_t userId, Records records) {
    std::int64_t sum = 0;
    // Added up in 64 bits and clamped once at the end, so a large party ends at the limit instead
    // of overflowing.
    for (const auto& member : members) sum += ShownMember(stat, member, userId, records);
    return ClampToInt(sum);
}

} // namespace

int CharacterStatusCalculator::GetCharacterHp(const CharacterData& character) {
    return Shown(hp, character, character.Hp(), character.UpperCount());
}

int CharacterStatusCalculator::GetCharacterAttack(const CharacterData& character) {
    return Shown(attack, character, character.Attack(), character.UpperCount());
}

int CharacterStatusCalculator::GetCharacterSpeed(const CharacterData& character) {
    return Shown(speed, character, character.Speed(), character.UpperCount());
}

// Previews one more limit break at the present level, with the present skills and weapon. The
// count is widened before 1 is added, so that this cannot overflow.
int CharacterStatusCalculator::GetCharacterLimitBreakHp(const CharacterData& character) {
    return Shown(hp, character, character.Hp(), std::int64_t{character.UpperCount()} + 1);
}

int CharacterStatusCalculator::GetCharacterLimitBreakAttack(const CharacterData& character) {
    return Shown(attack, character, character.Attack(), std::int64_t{character.UpperCount()} + 1);
}

int CharacterStatusCalculator::GetCharacterLimitBreakSpeed(const CharacterData& character) {
    return Shown(speed, character, character.Speed(), std::int64_t{character.UpperCount()} + 1);
}

// The growth is counted from BaseHp, not from Hp, so it must be the whole growth up to the level
// to be shown, not the gain over the present one. Limit breaks and bonuses stay as they are. The
// attack and speed versions work alike.
int CharacterStatusCalculator::GetCharacterLevelUpHp(const CharacterData& character, int growth) {
    return Shown(hp, character, std::int64_t{character.BaseHp()} + growth, character.UpperCount());
}

int CharacterStatusCalculator::GetCharacterLevelUpAttack(const CharacterData& character, int growth) {
    return Shown(attack, character, std::int64_t{character.BaseAttack()} + growth, character.UpperCount());
}

int CharacterStatusCalculator::GetCharacterLevelUpSpeed(const CharacterData& character, int growth) {
    return Shown(speed, character, std::int64_t{character.BaseSpeed()} + growth, character.UpperCount());
}

int CharacterStatusCalculator::GetCharacterHp(const api::UserCharacter& record) {
    return Shown(hp, record);
}

int CharacterStatusCalculator::GetCharacterAttack(const api::UserCharacter& record) {
    return Shown(attack, record);
}

int CharacterStatusCalculator::GetCharacterSpeed(const api::UserCharacter& record) {
    return Shown(speed, record);
}

int CharacterStatusCalculator::GetCharacterHp(const api::PlayerPartyCharacter& member, std::int64_t userId,
                                              Records records) {
    return ShownMember(hp, member, userId, records);
}

int CharacterStatusCalculator::GetCharacterAttack(const api::PlayerPartyCharacter& member, std::int64_t userId,
                                                  Records records) {
    return ShownMember(attack, member, userId, records);
}

int CharacterStatusCalculator::GetCharacterSpeed(const api::PlayerPartyCharacter& member, std::int64_t userId,
                                                 Records records) {
    return ShownMember(speed, member, userId, records);
}

// The share is taken once, of the clamped sum of all support members, and added once to the main
// members' sum. The first operand is widened so that the addition cannot overflow before it is
// clamped.
int CharacterStatusCalculator::CalcPartyHp(const api::PlayerParty& party, std::int64_t userId, Records records) {
    return ClampToInt(std::int64_t{Sum(hp, party.main_character_list, userId, records)} +
                      SupportShare(Sum(hp, party.support_character_list, userId, records)));
}

// Unlike with HP, the support share is added once for each main member. With a main sum of 3000, a
// share of 100 and five main members, the result is 3000 + 100 * 5 = 3500. Without main members
// the support adds nothing.
int CharacterStatusCalculator::CalcPartyAtk(const api::PlayerParty& party, std::int64_t userId, Records records) {
    const std::int64_t bonus = SupportShare(Sum(attack, party.support_character_list, userId, records));
    return ClampToInt(Sum(attack, party.main_character_list, userId, records) +
                      bonus * std::ssize(party.main_character_list));
}

// The base is used as given: neither level growth nor limit breaks are added, only the bonuses of
// skills and weapon.
int CharacterStatusCalculator::GetSkillHp(const CharacterData& character, int base) {
    return BonusOf(hp, character).ApplyTo(base);
}

int CharacterStatusCalculator::GetSkillAttack(const CharacterData& character, int base) {
    return BonusOf(attack, character).ApplyTo(base);
}

int CharacterStatusCalculator::GetSkillSpeed(const CharacterData& character, int base) {
    return BonusOf(speed, character).ApplyTo(base);
}

// The record supplies only skills and weapon here; the base again comes wholly from the caller.
int CharacterStatusCalculator::GetSkillHp(const api::UserCharacter& record, int base) {
    return BonusOf(hp, record).ApplyTo(base);
}

int CharacterStatusCalculator::GetSkillAttack(const api::UserCharacter& record, int base) {
    return BonusOf(attack, record).ApplyTo(base);
}

int CharacterStatusCalculator::GetSkillSpeed(const api::UserCharacter& record, int base) {
    return BonusOf(speed, record).ApplyTo(base);
}

// Reads the same type lists as Bonus, so a single buff's amount agrees with what the totals use.
// It is 0 for a buff that raises HP by a flat amount, which HpValue gives instead.
int CharacterStatusCalculator::HpPercent(const api::CacheMasterBuff& buff) {
    return AmountOf(buff, hp.percentTypes);
}

int CharacterStatusCalculator::AttackPercent(const api::CacheMasterBuff& buff) {
    return AmountOf(buff, attack.percentTypes);
}

int CharacterStatusCalculator::SpeedPercent(const api::CacheMasterBuff& buff) {
    return AmountOf(buff, speed.percentTypes);
}

int CharacterStatusCalculator::HpValue(const api::CacheMasterBuff& buff) {
    return AmountOf(buff, hp.flatTypes);
}

int CharacterStatusCalculator::AttackValue(const api::CacheMasterBuff& buff) {
    return AmountOf(buff, attack.flatTypes);
}

int CharacterStatusCalculator::SpeedValue(const api::CacheMasterBuff& buff) {
    return AmountOf(buff, speed.flatTypes);
}

} // namespace orvane
