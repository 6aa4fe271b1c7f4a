/*
 * Computes a character's status value from master data. GrownValue adds a base field to the
 * matching field of the row from GrowthAt, then WithLimitBreaks adds a share worked out by
 * PercentOf. The sum stays in 64 bits and is clamped to int only on the way out.
 */
#include "game/data/character/CharacterGrowth.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "game/data/master/MasterContainer.h"

#include <cmath>

namespace orvane {
namespace {

constexpr int percentPerLimitBreak = 5;

int RoundUp(float value) {
    return ClampToInt(static_cast<std::int64_t>(std::ceil(value)));
}

} // namespace

MasterRow<api::CacheMasterCharacterGrowth> GrowthAt(const api::CacheMasterCharacter& character, int level) {
    if (auto row = MasterContainer::GetCharacterGrowthMasterGroupIdAndLevel(character.growth_group_id, level))
        return row;
    Log::ErrorOnce(fmt::format("Growth group {} has no level {}.", character.growth_group_id, level));
    // An empty row instead of null, because GrownValue dereferences the result unchecked.
    return MakeShared<const api::CacheMasterCharacterGrowth>();
}

int PercentOf(int value, int percent) {
    // The 64-bit product cannot overflow before the division: 1010 at 15 % gives 151.5, hence 152.
    return RoundUp(static_cast<float>(std::int64_t{value} * percent) / 100.0f);
}

int WithLimitBreaks(std::int64_t levelValue, std::int64_t limitBreaks) {
    // With 1010 and three limit breaks the share is 152 and the result 1162.
    const int share = PercentOf(ClampToInt(levelValue), ClampToInt(limitBreaks * percentPerLimitBreak));
    return ClampToInt(levelValue + share);
}

int GrownValue(const api::UserCharacter& record, int api::CacheMasterCharacter::* base,
               int api::CacheMasterCharacterGrowth::* growth) {
    const auto master = MasterContainer::GetCharacterMaster(record.character_id);
    if (!master) {
        Log::ErrorOnce(fmt::format("There is no character {}.", record.character_id));
        return 0;
    }
    const std::int64_t levelValue = std::int64_t{(*master).*base} + (*GrowthAt(*master, record.level)).*growth;
    return WithLimitBreaks(levelValue, record.upper_count);
}

int SupportShare(int sum) {
    return RoundUp(static_cast<float>(sum) * 0.1f);
}

int SupportSpeedShare(int sum) {
    return RoundUp(static_cast<float>(sum) * 0.05f);
}

} // namespace orvane
