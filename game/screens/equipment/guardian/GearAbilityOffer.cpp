/*
 * Builds the ability lists in steps: Known copies what the user's guardian has, WithLevels sets
 * the learning levels from the growth rows, and a sort gives the order. The public methods differ
 * in whether unlearned abilities are added and in how they sort.
 */
#include "game/screens/equipment/guardian/GearAbilityOffer.h"

#include "game/data/equipment/GuardianData.h"
#include "game/data/user/UserContainer.h"
#include "game/server/CommonConstant.h"
#include "game/ui/DataSort.h"

namespace orvane {

namespace {

using Abilities = GearAbilityOffer::Abilities;

int IdOf(const GearAbilityData& ability) {
    return ability.MasterData()->guardian_ability_id;
}

Abilities Known(const GuardianData& guardian) {
    Abilities abilities;
    for (const auto& ability : UserContainer::GetGuardianAbilityList(guardian.GuardianId()))
        abilities.push_back(*ability);
    return abilities;
}

enum class Unlearned { Add, LeaveOut };

// With A known and rows teaching A at 5 and B at 20, Add gives A at 5 and B at 20, LeaveOut only A
// at 5. If several rows name one ability, the last one sets its level.
Abilities WithLevels(const GuardianData& guardian, Abilities abilities, Unlearned unlearned) {
    // Has to come first, since IdOf reads the master data without a check.
    std::erase_if(abilities, [](const GearAbilityData& ability) { return !ability.MasterData(); });
    for (const auto& row : guardian.GrowthGroup()) {
        if (row->guardian_ability_id == 0) continue;
        if (const auto known = std::ranges::find(abilities, row->guardian_ability_id, IdOf); known != abilities.end()) {
            known->SetLevel(row->level);
        } else if (GearAbilityData ability(row->guardian_ability_id);
                   unlearned == Unlearned::Add && ability.MasterData()) {
            ability.SetLevel(row->level);
            abilities.push_back(ability);
        }
    }
    return abilities;
}

// Equal levels are ordered by mode, highest first, then by id.
Abilities ByLevel(Abilities abilities, bool ascending) {
    DataSort::Sort(abilities, DataSort::By(&GearAbilityData::Level, ascending),
                   DataSort::Descending(&GearAbilityData::Mode), DataSort::Ascending(IdOf));
    return abilities;
}

} // namespace

Abilities GearAbilityOffer::ForSlot(const GuardianData& guardian, int mode) {
    if (mode == CommonConstant::BATTLE_MODE::PVP) {
        Abilities abilities = WithLevels(guardian, Known(guardian), Unlearned::LeaveOut);
        DataSort::Sort(abilities, DataSort::Ascending(&GearAbilityData::Mode), DataSort::Ascending(IdOf));
        return abilities;
    }
    Abilities abilities = All(guardian);
    // Erasing keeps the order by level that All has set.
    std::erase_if(abilities, [mode](const GearAbilityData& ability) { return ability.Mode() != mode; });
    return abilities;
}

Abilities GearAbilityOffer::All(const GuardianData& guardian) {
    return ByLevel(WithLevels(guardian, Known(guardian), Unlearned::Add), true);
}

Abilities GearAbilityOffer::JustLearned(const GuardianData& guardian, Abilities learned) {
    return ByLevel(WithLevels(guardian, std::move(learned), Unlearned::LeaveOut), false);
}

} // namespace orvane
