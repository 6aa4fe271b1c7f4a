/*
 * Works out what a limit break costs and whether the held materials pay for it: for a character
 * from its own rows or else its rarity's, for a guardian by adding up rows until the material runs
 * out.
 */
#include "game/data/growth/LimitBreakCost.h"

#include "engine/base/Numbers.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/items/Materials.h"
#include "game/data/master/MasterContainer.h"

namespace orvane {

std::map<int, int> LimitBreakCosts(const CharacterData& character) {
    std::map<int, int> costs;
    for (const auto& row : MasterContainer::GetCharacterLimitBreakExtraMasterCharacterIdList(character.CharacterId()))
        costs[row->material_id] = row->number;
    if (!costs.empty()) return costs;

    for (const auto& row : MasterContainer::GetCharacterLimitBreakDefaultMasterList(character.Rarity()))
        costs[row->material_id] = row->number;
    return costs;
}

bool CanBreakLimit(const CharacterData& character) {
    const auto isAffordable = [](const std::pair<const int, int>& cost) {
        // A row with a number of 0 does not count as a free limit break.
        return cost.second != 0 && CountMaterial(cost.first) >= cost.second;
    };
    return character.UpperCount() < character.UpperLimit() &&
           std::ranges::any_of(LimitBreakCosts(character), isAffordable);
}

GuardianLimitBreakPlan::GuardianLimitBreakPlan(const GuardianData& guardian, int held)
    : upperCount(guardian.UpperCount()), levelMax(guardian.LevelMax()) {
    const auto rows = MasterContainer::GetGuardianLimitBreakMasterList(guardian.GuardianId());
    // Counts the guardian's rows whether or not `held` pays for them.
    possibleBreaks = static_cast<int>(rows.size());
    for (const auto& row : rows) {
        if (row->upper_number > guardian.UpperCount()) {
            const std::int64_t sum = std::int64_t{cost} + row->material_number;
            // Stops before the row is applied, so the results stay those of the last break that is
            // paid for. With 5 held and costs of 2, 2 and 3, the sums are 2, 4 and 7: two breaks
            // for 4.
            if (sum > held) break;
            cost = ClampToInt(sum);
        }
        upperCount = row->upper_number;
        levelMax = ClampToInt(std::int64_t{levelMax} + row->upper_level_max);
    }
}

} // namespace orvane
