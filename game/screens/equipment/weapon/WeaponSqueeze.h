#pragma once

#include "game/data/settings/StoredRecords.h"
#include "game/ui/list/ListFilter.h"

namespace orvane {

class WeaponData;

// The weapon filter: rarity, kind, number of skills and type of skill. Both weapon lists share the saved choice, but
// read its last row in their own ways.
class WeaponSqueeze : public FilterOf<WeaponData> {
public:
    enum class SkillRule {
        // The list of all weapons: only the first skill counts, and the saved flags 4 and 5 stand for each other's
        // type. The dialog's buttons still find the types that they name.
        FirstSkill,
        // A character's list: any skill counts.
        AnySkill,
    };

    explicit WeaponSqueeze(SkillRule skillRule);

    bool Admits(const WeaponData& weapon) const override;
    void Save() const override;

private:
    bool AdmitsSkills(const WeaponData& weapon) const;

    SkillRule skillRule;
    WeaponSqueezeConditionData flags;
};

} // namespace orvane
