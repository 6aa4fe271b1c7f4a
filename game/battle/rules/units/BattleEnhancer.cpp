/*
 * Builds enhances from master data or fixed percentages and adds them to the units of a side.
 * Nothing is kept here but the reference to the battle, so an instance can be made for a single
 * call. Each enhance carries a Source, and that tag decides how long it lasts: ApplyGearAbility
 * clears GearAbility before giving the next one, and BattleContinue clears BattleEffect and
 * MapEnhance. A new kind of buff therefore needs a source that is removed at the right moments, or
 * at none.
 */
#include "game/battle/rules/units/BattleEnhancer.h"

#include "engine/base/Random.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleRule.h"
#include "game/battle/rules/units/SkillManager.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/master/MasterContainer.h"
#include "game/server/records/BattleRecords.h"

#include <cmath>

namespace orvane {
namespace {

using Source = Enhance::SourceType;

constexpr int itemPercent = 10;
constexpr int stampPercent = 5;
constexpr float cureItemShare = 0.1f;

constexpr int debugValue = 100;
constexpr int debugBuffs[] = {101, 102, 103, 100, 201, 202, 203, 200, 210, 211, 212, 111, 110, 113,
                              308, 306, 305, 309, 314, 310, 313, 311, 312, 304, 300, 303, 301, 302,
                              324, 320, 323, 321, 322, 319, 315, 318, 316, 317, 307, 112};
constexpr int debugDebuffs[] = {500, 540, 530, 560, 610, 590, 580, 575, 571, 574, 572, 573, 520, 600, 620, 510, 550};

// Each buff of the group becomes an enhance of its own, and all of them share the source.
void GiveGroup(UnitBase& unit, int buffGroupId, Source source) {
    for (const auto& buff : MasterContainer::GetBuffMasters(buffGroupId))
        unit.enhances.Add(SkillManager::CreateBuffEnhance(*buff, source));
}

// A leader skill or a gear ability, to those of the units whom it is meant for.
void GiveToTargets(const auto& units, const auto& skill, Source source) {
    for (UnitBase* unit : units)
        if (unit->CheckTarget(skill.TargetAttribute(), skill.TargetWeaponCategory()))
            GiveGroup(*unit, skill.BuffGroupId(), source);
}

void GiveToAll(const auto& units, const Enhance& enhance) {
    for (UnitBase* unit : units) unit->enhances.Add(enhance);
}

// These go to their owner without CheckTarget. Empty skill slots are skipped, and of the weapons
// only the one at index 0 counts.
void GiveOwnSkills(UnitBase& unit) {
    for (int slot = 0; slot < CharacterData::skillSlots; ++slot)
        if (const auto skill = unit.Character().GetCharacterSkill(slot))
            for (const auto& detail : skill->Details()) GiveGroup(unit, detail->buff_group_id, Source::CharacterSkill);
    if (const auto weapon = unit.Character().GetWeapons(0))
        for (const WeaponSkillData& skill : weapon->Skills())
            for (const auto& detail : skill.Details()) GiveGroup(unit, detail->buff_group_id, Source::EquipmentSkill);
}

} // namespace

void BattleEnhancer::AddLeaderSkill(const Shared<const LeaderSkillData>& skill, BattleSide side) {
    using Target = CommonConstant::BUFF_TARGET_TYPE;
    if (!skill || !skill->MasterData()) return;
    const bool isForOwnSide = skill->TargetType() == Target::SELF_PARTY_ALL;
    // Skills with any other kind of target are ignored here.
    if (!isForOwnSide && skill->TargetType() != Target::OTHER_PARTY_ALL) return;

    // True when the skill lands on the player's side: the player's leader helping his own party,
    // or the enemy's leader aiming at the other one. The two mixed cases land on the enemies.
    if (isForOwnSide == (side == BattleSide::Player))
        GiveToTargets(battle.units.GetPlayerParty(), *skill, Source::LeaderSkill);
    else
        GiveToTargets(battle.units.GetEnemyUnit(), *skill, Source::LeaderSkill);
}

void BattleEnhancer::MemberSkillSetUp() {
    for (UnitBase* unit : battle.units.GetPlayerParty()) GiveOwnSkills(*unit);
    // Only in a party PvP battle do the enemies bring skills of this kind.
    if (!battle.IsPvPParty()) return;
    for (UnitBase* unit : battle.units.GetEnemyParty()) GiveOwnSkills(*unit);
}

// A stage's value is a level, and its effect grows with the square.
void BattleEnhancer::SetStageBuff(std::span<const api::BuffEffect> buffs) {
    for (const api::BuffEffect& buff : buffs) {
        // Level 5 gives 25. The product is formed as a double, so a high level cannot overflow an
        // int before ToInt.
        const int value = BattleRule::ToInt(static_cast<double>(buff.buff_effect_value) * buff.buff_effect_value);
        GiveToAll(battle.units.GetEnemyUnit(),
                  SkillManager::CreateCustomBuff(buff.buff_effect_type, value, Source::StageEnhance, false));
    }
}

void BattleEnhancer::ApplyGearAbility(const GearAbilityData* ability) {
    // Removal comes first, since the new ability has the same source and would be lost with the
    // old one. It also happens for a null ability, which thus only clears.
    for (const auto& unit : battle.units.All()) unit->enhances.RemoveSource(Source::GearAbility);
    if (ability && ability->MasterData()) GiveToTargets(battle.units.GetPlayerParty(), *ability, Source::GearAbility);
}

void BattleEnhancer::ApplyEnemyGearAbility(const GearAbilityData& ability) {
    // With a source of its own, this survives the removal of GearAbility from all units whenever
    // the player changes gear.
    if (ability.MasterData()) GiveToTargets(battle.units.GetEnemyUnit(), ability, Source::EnemyGearAbility);
}

void BattleEnhancer::AddStageItemBuff(EnhanceParameter::ParameterType type) {
    GiveToAll(battle.units.GetPlayerParty(), SkillManager::CreateMapEnhance(type, itemPercent, Source::MapEnhance));
}

void BattleEnhancer::UseCureItem() {
    // Without this check, front() on an empty list would be undefined behaviour.
    if (battle.units.GetPlayerUnits().empty()) return;
    UnitBase& leader = *battle.units.GetPlayerUnits().front();
    // The amount is a share of the whole party's maximum, though a single unit receives it: 12345
    // gives 1234.
    const int cure = BattleRule::ToInt(std::floor(static_cast<float>(battle.party.MaxTotalHp()) * cureItemShare));
    leader.HpCure(cure);
    battle.view.HitLanded.Fire({BattleHit::Kind::ItemHeal, leader, cure, BattleElement::Cure});
}

void BattleEnhancer::AddStampBuff(int stampId) {
    battle.view.StampReceived.Fire(stampId);
    AddYellBuff(EnhanceParameter::ParameterType::DamageRatio, stampPercent);
}

void BattleEnhancer::AddYellBuff(EnhanceParameter::ParameterType type, int value) {
    // StampEnhance is not among the sources that BattleContinue removes, so stamps and yells
    // outlast a continue, unlike the items' MapEnhance.
    GiveToAll(battle.units.GetPlayerParty(), SkillManager::CreateMapEnhance(type, value, Source::StampEnhance));
}

void BattleEnhancer::BattleContinue() {
    // Enhances from skills, gear abilities and stamps stay, so they need not be given again.
    for (UnitBase* unit : battle.units.GetPlayerParty()) {
        unit->enhances.RemoveSource(Source::BattleEffect);
        unit->enhances.RemoveSource(Source::MapEnhance);
    }
}

void BattleEnhancer::AddDebugBuff(BattleSide side, bool isDebuff) {
    // The spans give the two lists, which differ in length, one type to choose between.
    const auto codes = isDebuff ? std::span<const int>(debugDebuffs) : std::span<const int>(debugBuffs);
    const auto give = [&](const auto& units) {
        for (UnitBase* unit : units) {
            // Drawn inside the loop, so that units of one side can get different codes.
            const int code = codes[Random::Range(0, static_cast<int>(codes.size()))];
            unit->enhances.Add(SkillManager::CreateCustomBuff(code, debugValue, Source::BattleEffect, isDebuff));
        }
    };
    if (side == BattleSide::Enemy)
        give(battle.units.GetEnemyUnit());
    else
        give(battle.units.GetPlayerParty());
}

} // namespace orvane
