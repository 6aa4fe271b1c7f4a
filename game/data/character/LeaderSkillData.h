#pragma once

#include "game/data/master/MasterRow.h"

namespace orvane {

// The buffs that a character gives the party that it leads. For a character without any, `MasterData` is absent and
// the other accessors throw.
class LeaderSkillData {
public:
    explicit LeaderSkillData(int leaderSkillId);

    const MasterRow<api::CacheMasterLeaderSkill>& MasterData() const { return master; }
    int LeaderSkillId() const { return master->leader_skill_id; }
    int SortOrder() const { return master->sort_order; }
    const std::string& Name() const { return master->name; }
    const std::string& FlavorText() const { return master->flavor_text; }
    int TargetType() const { return master->target_type; }
    int TargetAttribute() const { return master->target_attribute; }
    int TargetWeaponCategory() const { return master->target_weapon_category; }
    int BuffGroupId() const { return master->buff_group_id; }

private:
    MasterRow<api::CacheMasterLeaderSkill> master;
};

} // namespace orvane
