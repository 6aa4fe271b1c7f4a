#pragma once

#include "game/data/settings/StoredRecords.h"
#include "game/ui/list/ListFilter.h"

namespace orvane {

class WeaponData;

// The weapon filter: rarity, kind, number of skills and type of skill. Both weapon lists share the saved choice.
class WeaponSqueeze : public FilterOf<WeaponData> {
public:
    // Whose type has to be a chosen one.
    enum class SkillRule {
        FirstSkill, // In the list of all weapons.
        AnySkill,   // In a character's.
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
