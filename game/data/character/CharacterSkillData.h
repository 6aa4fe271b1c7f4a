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

// A character's special attack for one gear mode, at its level. An accessor throws when the record or row that it
// reads is absent.
class SpecialAttackData {
public:
    // At level 1, without a player's record.
    explicit SpecialAttackData(int specialAttackId) : SpecialAttackData(specialAttackId, 1) {}
    explicit SpecialAttackData(const api::UserSpecialAttack& record);

    int Level() const { return user ? user->level : 1; }

    // Of the player's record.
    const Shared<const api::UserSpecialAttack>& UserData() const { return user; }
    std::int64_t UserSpecialAttackId() const { return user->user_special_attack_id; }
    std::int64_t UserCharacterId() const { return user->user_character_id; }

    // Of the master row.
    const MasterRow<api::CacheMasterSpecialAttack>& MasterData() const { return master; }
    int SpecialAttackId() const { return master->special_attack_id; }
    const std::string& ResourcePath() const { return master->resource_path; }
    const std::string& Name() const { return master->name; }
    int SortOrder() const { return master->sort_order; }
    int Mode() const { return master->mode; } // A `CommonConstant::BATTLE_MODE`.

    // What it does at its level.
    const MasterRows<api::CacheMasterSpecialAttackDetail>& Details() const { return details; }
    int DetailCount() const { return static_cast<int>(details.size()); }
    // The materials for all of its levels.
    const MasterRows<api::CacheMasterSpecialAttackEnhance>& Enhances() const { return enhances; }
    int EnhanceCount() const { return static_cast<int>(enhances.size()); }

private:
    SpecialAttackData(int specialAttackId, int level);

    Shared<const api::UserSpecialAttack> user;
    MasterRow<api::CacheMasterSpecialAttack> master;
    MasterRows<api::CacheMasterSpecialAttackDetail> details;
    MasterRows<api::CacheMasterSpecialAttackEnhance> enhances;
};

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

// What a character does from a support slot, and when. With an id that the master data lacks it has no details, and
// its other accessors throw.
class SupportActionData {
public:
    explicit SupportActionData(int supportActionId);

    const MasterRow<api::CacheMasterSupportAction>& MasterData() const { return master; }
    int SupportActionId() const { return master->support_action_id; }
    int SortOrder() const { return master->sort_order; }
    const std::string& Name() const { return master->name; }
    const std::string& FlavorText() const { return master->flavor_text; }
    int ConditionType() const { return master->condition_type; }
    int ConditionValue() const { return master->condition_value; }
    int CooldownCount() const { return master->cooldown_count; }
    int ActionType() const { return master->support_action_type; } // A `CommonConstant::SUPPORT_ACTION_TYPE`.

    const MasterRows<api::CacheMasterSupportActionDetail>& Details() const { return details; }
    int DetailCount() const { return static_cast<int>(details.size()); }

private:
    MasterRow<api::CacheMasterSupportAction> master;
    MasterRows<api::CacheMasterSupportActionDetail> details;
};

} // namespace orvane
