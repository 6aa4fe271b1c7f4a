/*
 * Decides which weapons pass the filter, using four rows of choices that are kept in the local
 * settings. The constructor takes the saved flags, or stores the defaults if there are none, and
 * only then builds the rows from them. A weapon has to pass every row, the skill type row by the
 * rule given to the constructor.
 */
#include "game/screens/equipment/weapon/WeaponSqueeze.h"

#include "game/data/equipment/WeaponData.h"
#include "game/data/settings/AppLocalSettings.h"

#include <algorithm>

namespace orvane {

namespace {

// These are indexes into `rows`, so the constructor has to add the rows in this same order.
enum Row { RarityRow, CategoryRow, SkillCountRow, SkillTypeRow };

} // namespace

WeaponSqueeze::WeaponSqueeze(SkillRule skillRule)
    : FilterOf("WeaponSqueezePanel", EmptyRow::AdmitsNothing), skillRule(skillRule) {
    if (const auto saved = AppLocalSettings::GetWeaponSqueezeCondition())
        flags = *saved;
    else
        WeaponSqueeze::Save();

    auto& f = flags;
    // clang-format off
    rows.push_back({"Reality", 1, f.isRarityAll,
                    {{1, f.isRarity1}, {2, f.isRarity2}, {3, f.isRarity3}, {4, f.isRarity4}, {5, f.isRarity5}}});
    rows.push_back({"WeaponType", 1, f.isWeaponTypeAll,
                    {{1, f.isWeaponType1}, {2, f.isWeaponType2}, {3, f.isWeaponType3}, {4, f.isWeaponType4},
                     {5, f.isWeaponType5}, {6, f.isWeaponType6}, {7, f.isWeaponType7}}});
    // The choices here start at 0, as a weapon may have no skill.
    rows.push_back({"Skill", 0, f.isSkillAll, {{0, f.isSkill0}, {1, f.isSkill1}, {2, f.isSkill2}, {3, f.isSkill3}}});
    rows.push_back({"SkillType", 1, f.isSkillTypeAll,
                    {{1, f.isSkillType1}, {2, f.isSkillType2}, {3, f.isSkillType3},
                     {4, f.isSkillType4}, {5, f.isSkillType5}}});
    // clang-format on
}

bool WeaponSqueeze::Admits(const WeaponData& weapon) const {
    return rows[RarityRow].Admits(weapon.Rarity()) && rows[CategoryRow].Admits(weapon.WeaponCategory()) &&
           rows[SkillCountRow].Admits(weapon.SkillCount()) && AdmitsSkills(weapon);
}

void WeaponSqueeze::Save() const {
    AppLocalSettings::SaveWeaponSqueezeCondition(flags);
}

bool WeaponSqueeze::AdmitsSkills(const WeaponData& weapon) const {
    const auto admits = [this](const WeaponSkillData& skill) { return rows[SkillTypeRow].Admits(skill.SkillType()); };
    // This lets weapons without skills pass; both rules below refuse them.
    if (rows[SkillTypeRow].all) return true;
    // For a weapon with skill types 2 and 4 and only type 4 chosen, `AnySkill` admits it and
    // `FirstSkill` does not.
    if (skillRule == SkillRule::AnySkill) return std::ranges::any_of(weapon.Skills(), admits);
    return !weapon.Skills().empty() && admits(weapon.Skills().front());
}

} // namespace orvane
