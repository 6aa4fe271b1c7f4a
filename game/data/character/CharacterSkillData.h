#pragma once

#include "engine/base/DateTime.h"
#include "game/data/master/MasterRow.h"
#include "game/server/records/UserRecords.h"

namespace orvane {

// The skill in one of a character's slots, at its level. An accessor throws when the record or row that it reads is
// absent.
class CharacterSkillData {
public:
    // At level 1, without a player's record.
    explicit CharacterSkillData(int skillId) : CharacterSkillData(skillId, 1) {}
    explicit CharacterSkillData(const api::UserSkill& record);

    int Level() const { return user ? user->level : 1; }

    // Of the player's record.
    const Shared<const api::UserSkill>& UserData() const { return user; }
    std::int64_t UserSkillId() const { return user->user_skill_id; }
    std::int64_t UserCharacterId() const { return user->user_character_id; }
    int SlotNumber() const { return user->slot_number; } // From 1.
    DateTime GetDateTime() const { return DateTime::FromUnixSeconds(user->get_time); }

    // Of the master row.
    const MasterRow<api::CacheMasterSkill>& MasterData() const { return master; }
    int SkillId() const { return master->skill_id; }
    const std::string& ResourcePath() const { return master->resource_path; }
    const std::string& Name() const { return master->name; }
    int SortOrder() const { return master->sort_order; }
    bool UniqueFlag() const { return master->unique_flag == 1; }

    // What it does at its level; empty and 0 when no row tells.
    const MasterRows<api::CacheMasterSkillDetail>& Details() const { return details; }
    int DetailCount() const { return static_cast<int>(details.size()); }
    std::string FlavorText() const { return details.empty() ? "" : details[0]->flavor_text; }
    int BuffGroupId() const { return details.empty() ? 0 : details[0]->buff_group_id; }

    // The materials for all of its levels.
    const MasterRows<api::CacheMasterSkillEnhance>& Enhances() const { return enhances; }
    int EnhanceCount() const { return static_cast<int>(enhances.size()); }

private:
    CharacterSkillData(int skillId, int level);

    Shared<const api::UserSkill> user;
    MasterRow<api::CacheMasterSkill> master;
    MasterRows<api::CacheMasterSkillDetail> details;
    MasterRows<api::CacheMasterSkillEnhance> enhances;
};

} // namespace orvane
