/*
 * Keeps the enhances of one unit and adds up what they change. `Add` stamps each with the list's
 * own clock, which moves only in `Update`; that is also where timed ones run out, while the others
 * stay until `RemoveSource` takes them. Sums are worked out anew at every call, so there is no
 * cached total to keep in step. `revision` follows arrivals and removals, not a refresh.
 */
#include "game/battle/rules/units/Enhance.h"

#include "game/battle/rules/units/SkillManager.h"

#include <algorithm>

namespace orvane {
namespace {

using Source = Enhance::SourceType;
using Type = EnhanceParameter::ParameterType;

constexpr float timedRatioLimit = 50; // Percent.

bool IsTimed(const Enhance& enhance) {
    return enhance.source == Source::BattleEffect || enhance.source == Source::StampEnhance;
}

// Stamps and all kinds of yells share one type, but a cheer for speed must not vanish in one for strength.
bool AreAlike(const Enhance& held, const Enhance& given) {
    const auto isHeld = [&](const EnhanceParameter& each) {
        return std::ranges::count(held.parameters, each.parameter, &EnhanceParameter::parameter) > 0;
    };
    return held.type == given.type &&
           (given.type != SkillManager::mapEnhanceType || std::ranges::any_of(given.parameters, isHeld));
}

// Only parameters that the held one already has are touched; others in `given` are dropped. Each
// keeps the greater value: 10 held and 20 given make 20, and 20 held and 15 given stay 20. The
// lifetime starts over in either case.
void Refresh(Enhance& held, const Enhance& given) {
    held.time = given.time;
    for (EnhanceParameter& own : held.parameters) {
        const auto other = std::ranges::find(given.parameters, own.parameter, &EnhanceParameter::parameter);
        if (other != given.parameters.end()) own.value = std::max(own.value, other->value);
    }
}

float Sum(const std::vector<Enhance>& enhances, Type type, auto counts) {
    float sum = 0;
    for (const Enhance& enhance : enhances) {
        if (!counts(enhance.source)) continue;
        for (const EnhanceParameter& each : enhance.parameters)
            if (each.parameter == type) sum += each.value;
    }
    return sum;
}

} // namespace

// The four fields share one type, so the compiler cannot notice a swap: the order must stay
// damage, alleviate, fixed damage, fixed alleviate.
std::optional<EnhanceParameter::ElementTypes> EnhanceParameter::Of(BattleElement element) {
    using enum ParameterType;
    switch (element) {
    case BattleElement::Fire:
        return ElementTypes{ElementDamageFire, ElementAlleviateFire, ElementFixedDamageFire, ElementFixedAlleviateFire};
    case BattleElement::Water:
        return ElementTypes{ElementDamageWater, ElementAlleviateWater, ElementFixedDamageWater,
                            ElementFixedAlleviateWater};
    case BattleElement::Wind:
        return ElementTypes{ElementDamageWind, ElementAlleviateWind, ElementFixedDamageWind, ElementFixedAlleviateWind};
    case BattleElement::Light:
        return ElementTypes{ElementDamageLight, ElementAlleviateLight, ElementFixedDamageLight,
                            ElementFixedAlleviateLight};
    case BattleElement::Dark:
        return ElementTypes{ElementDamageDark, ElementAlleviateDark, ElementFixedDamageDark, ElementFixedAlleviateDark};
    default: return std::nullopt;
    }
}

// Overwrites whatever time the caller set. Only timed enhances merge; permanent ones of equal type
// stand side by side and add up.
void EnhanceList::Add(Enhance enhance) {
    enhance.time = time;
    if (IsTimed(enhance)) {
        const auto held = std::ranges::find_if(
            enhances, [&](const Enhance& other) { return IsTimed(other) && AreAlike(other, enhance); });
        if (held != enhances.end()) return Refresh(*held, enhance);
    }
    enhances.push_back(std::move(enhance));
    ++revision;
}

void EnhanceList::Update(float delta) {
    time += delta;
    const auto hasRunOut = [&](const Enhance& enhance) {
        const float lifetime =
            enhance.source == Source::BattleEffect ? BattleDefine::EnhanceDefaultTime : BattleDefine::StampEnhanceTime;
        // The comparison is strict, so an enhance still counts at the very moment its lifetime is
        // reached.
        return IsTimed(enhance) && time - enhance.time > lifetime;
    };
    if (std::erase_if(enhances, hasRunOut) > 0) ++revision;
}

// Goes from the front, where the longest held are, as `Add` appends; a refreshed one keeps its old
// place. With three matching buffs and a `count` of 2, the third remains. A `count` of 0 or less
// removes nothing.
void EnhanceList::RemoveBattleBuffs(bool debuffs, int count) {
    for (auto each = enhances.begin(); each != enhances.end() && count > 0;) {
        if (each->source == Source::BattleEffect && each->isDebuff == debuffs) {
            // `erase` answers the next element, so the iterator must not be advanced as well, or
            // one would be skipped.
            each = enhances.erase(each);
            --count;
            ++revision;
        } else {
            ++each;
        }
    }
}

void EnhanceList::RemoveSource(SourceType source) {
    if (std::erase_if(enhances, [&](const Enhance& enhance) { return enhance.source == source; }) > 0) ++revision;
}

// Applies no limit, unlike `GetValueRefine`; without an exclusion every source counts.
float EnhanceList::GetValue(ParameterType type, std::initializer_list<SourceType> exclusion) const {
    return Sum(enhances, type, [&](Source source) { return std::ranges::count(exclusion, source) == 0; });
}

// The limit applies to the sum and not to each enhance: two attack buffs of 30 % make 60 and count
// as 50, and a sum of -70 counts as -50. Other parameters and sources pass unlimited.
float EnhanceList::GetValueRefine(ParameterType type, SourceType source) const {
    const float sum = Sum(enhances, type, [&](Source each) { return each == source; });
    const bool isLimited = source == Source::BattleEffect &&
                           (type == Type::AttackRatio || type == Type::DefenceRatio || type == Type::SpeedRatio);
    return isLimited ? std::clamp(sum, -timedRatioLimit, timedRatioLimit) : sum;
}

std::vector<Enhance> EnhanceList::GetBattleBuff() const {
    std::vector<Enhance> buffs;
    for (const Enhance& enhance : enhances)
        if (enhance.source == Source::BattleEffect) buffs.push_back(enhance);
    return buffs;
}

std::vector<int> EnhanceList::GetBattleBuffType() const {
    std::vector<int> types; // `Add` lets none be held twice.
    for (const Enhance& enhance : enhances)
        if (enhance.source == Source::BattleEffect) types.push_back(enhance.type);
    return types;
}

} // namespace orvane
