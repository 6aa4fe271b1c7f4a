/*
 * Turns a character's record into the numbers a unit fights with. Construction settles the
 * elements and the bare HP; `SetUp` then builds the battle values from the enhances and fills the
 * HP. It replaces `parameter` as a whole, so whatever was added to it afterwards, such as the
 * support members' share, is lost if it runs again.
 */
#include "game/battle/rules/units/CharacterStatus.h"

#include "engine/base/Log.h"
#include "game/battle/rules/BattleRule.h"
#include "game/battle/rules/units/Enhance.h"
#include "game/data/character/CharacterData.h"

#include <cmath>

namespace orvane {
namespace {

using Type = EnhanceParameter::ParameterType;

constexpr int hateDrop = 50;

// A number outside 0 to `Dark` is logged and becomes `None`, because the result serves as an index
// into the arrays by element.
BattleElement ElementOf(int attribute, const CharacterData& character) {
    if (attribute >= 0 && attribute <= static_cast<int>(BattleElement::Dark))
        return static_cast<BattleElement>(attribute);
    Log::ErrorOnce(fmt::format("{} has the unknown attribute {}.", character.Name(), attribute));
    return BattleElement::None;
}

int WeaponAttack(const CharacterData& character) {
    const auto weapon = character.GetWeapons(0);
    return weapon && weapon->MasterData() ? weapon->Attack() : 0;
}

} // namespace

// The initializers read the member `character`, since `data` has been moved from by then. This
// relies on `character` being declared before the elements and `characterHp`.
CharacterStatus::CharacterStatus(int memberId, Shared<CharacterData> data, BattleSide side)
    : memberId(memberId),
      character(std::move(data)),
      side(side),
      element(ElementOf(character->Attribute(), *character)),
      subElement(ElementOf(character->AttributeSub(), *character)),
      characterHp(std::max(character->Hp(), 1)) {}

void CharacterStatus::SetUp(const EnhanceList& enhances) {
    const auto sum = [&](Type type) { return enhances.GetValue(type, {Enhance::SourceType::BattleEffect}); };
    // Only the base is scaled, and rounded up; the flat bonus loses its fraction, and `extra` is
    // added unscaled. A base of 1001 with 15 % gives 1151.15, so 1152; a bonus of 20.7 and a
    // weapon of 300 make it 1472.
    const auto raised = [&](int base, Type ratio, Type add, int extra = 0) {
        const float scaled = std::ceil((sum(ratio) / 100 + 1) * static_cast<float>(base));
        return BattleRule::ToInt(static_cast<double>(scaled) + std::trunc(sum(add)) + extra);
    };

    parameter = {
        .hp = raised(characterHp, Type::HpRatio, Type::HpAdd),
        .attack = raised(character->Attack(), Type::AttackRatio, Type::AttackAdd, WeaponAttack(*character)),
        .defence = raised(character->Defense(), Type::DefenceRatio, Type::DefenceAdd),
        .speed = raised(character->Speed(), Type::SpeedRatio, Type::SpeedAdd),
        .cureRate = sum(Type::CureRatio) / 100,
        .criticalRate = sum(Type::CriticalRate) / 100,
        .criticalDamageRate = sum(Type::CriticalDamageRate) / 100 + 1,
        .hitRate = sum(Type::HitRatio) / 100 + 1,
        .avoidRate = sum(Type::AvoidRate) / 100,
    };
    using enum BattleElement;
    // `Of` has an entry for each of these five, so its result is dereferenced unchecked. The slots
    // of other elements stay 0, rates included.
    for (const BattleElement each : {Fire, Water, Wind, Light, Dark}) {
        const auto types = *EnhanceParameter::Of(each);
        parameter.elementAttackRate[each] = sum(types.damage) / 100 + 1;
        parameter.elementAttackAdd[each] = BattleRule::ToInt(sum(types.fixedDamage));
        parameter.elementAlleviateRate[each] = sum(types.alleviate) / 100 + 1;
        parameter.elementAttackSub[each] = BattleRule::ToInt(sum(types.fixedAlleviate));
    }
    nowHp = parameter.hp = std::max(parameter.hp, 1); // A member without HP would never act.
}

// Stops at `baseHate`: 180 falls to 130, then to 100, and stays there.
void CharacterStatus::DecHate() {
    hate = std::max(hate - hateDrop, baseHate);
}

} // namespace orvane
