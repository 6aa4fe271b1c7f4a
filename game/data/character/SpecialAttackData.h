#pragma once

#include "game/data/master/MasterRow.h"
#include "game/server/records/UserRecords.h"

namespace orvane {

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

} // namespace orvane
