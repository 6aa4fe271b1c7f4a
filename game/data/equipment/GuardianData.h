#pragma once

#include "game/data/master/MasterRow.h"
#include "game/server/records/UserRecords.h"

namespace orvane {

// One gear ability: the buffs that a guardian gives its party while the gear is in one mode. With id 0, or one that
// the master data lacks, it has no master row, and the accessors that read the row throw.
class GearAbilityData {
public:
    explicit GearAbilityData(int guardianAbilityId);
    // An ability that one of the player's guardians has learned.
    explicit GearAbilityData(const api::UserGuardianAbility& record);

    const Shared<const api::UserGuardianAbility>& UserData() const { return user; }
    // Who has learned it; 0 without a record.
    int GuardianId() const { return user ? user->guardian_id : 0; }
    // The guardian level at which it is learned; 1 until somebody looks that up.
    int Level() const { return level; }
    void SetLevel(int value) { level = value; }

    const MasterRow<api::CacheMasterGuardianAbility>& MasterData() const { return master; }
    const std::string& Name() const { return master->name; }
    const std::string& ResourcePath() const { return master->resource_path; }
    const std::string& FlavorText() const { return master->flavor_text; }
    int Mode() const { return master->mode; } // A `CommonConstant::BATTLE_MODE`.
    // Whom it reaches; 0 stands for any.
    int TargetAttribute() const { return master->target_attribute; }
    int TargetWeaponCategory() const { return master->target_weapon_category; }
    int BuffGroupId() const { return master->buff_group_id; }

private:
    Shared<const api::UserGuardianAbility> user;
    MasterRow<api::CacheMasterGuardianAbility> master;
    int level = 1;
};

// One guardian, the companion that gives a party its shield and its gear abilities: a player's record joined with its
// master row. Only its party numbers and its record's new flag change. An accessor without a default throws when what
// it reads is absent.
class GuardianData {
public:
    // The first three equal the battle's gear modes; the last serves a party that defends a PvP map.
    enum AbilitySlot { AccelSlot, ChargeSlot, ShieldSlot, DefenseSlot };

    // Stands for "no guardian".
    GuardianData() = default;
    explicit GuardianData(const api::UserGuardian& record);

    // These are 0 for an empty guardian.
    std::int64_t UserGuardianId() const { return user ? user->user_guardian_id : 0; }
    int GuardianId() const { return master ? master->guardian_id : 0; }
    int GetLevel() const { return user ? user->level : 0; }
    int GetShield() const { return user ? user->shield : 0; }

    // Of the player's record. A party number is 0 outside of all parties.
    const Shared<api::UserGuardian>& GetGuardianData() const { return user; }
    int UpperCount() const { return user->upper_count; }
    int QuestPartyNo() const { return user->quest_party_no; }
    int PvpPartyNo() const { return user->pvp_party_no; }
    void SetQuestPartyNo(int partyNo) { user->quest_party_no = partyNo; }
    void SetPvpPartyNo(int partyNo) { user->pvp_party_no = partyNo; }
    // Every slot holds one, which has no master row when nothing is equipped there.
    const GearAbilityData& GetGearAbility(int slot) const { return abilities.at(slot); }

    // Of the master row.
    const MasterRow<api::CacheMasterGuardian>& MasterData() const { return master; }
    const std::string& ResourcePath() const { return master->resource_path; }
    int Attribute() const { return master->attribute; }
    int LevelMax() const { return master->level_max; }     // Before any limit break.
    int UpperLimit() const { return master->upper_limit; } // How many limit breaks are possible.
    std::string WorldName() const;
    MasterRows<api::CacheMasterGuardianGrowth> GrowthGroup() const;
    static int ShieldAt(const api::CacheMasterGuardian& master, int level);

    // The level cap after the limit breaks done so far.
    int LimitBreakLevelMax() const;
    // How many the player holds of the material that breaks this guardian's limit.
    int Orb() const;

private:
    MasterRow<api::CacheMasterGuardian> master;
    Shared<api::UserGuardian> user;
    std::vector<GearAbilityData> abilities;
};

} // namespace orvane
