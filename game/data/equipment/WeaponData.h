#pragma once

#include "game/data/master/MasterRow.h"
#include "game/server/records/UserRecords.h"

namespace orvane {

// One skill of a weapon. With an id that the master data lacks it has no details, and its other accessors throw.
class WeaponSkillData {
public:
    explicit WeaponSkillData(int weaponSkillId);

    const MasterRow<api::CacheMasterWeaponSkill>& MasterData() const { return master; }
    int WeaponSkillId() const { return master->weapon_skill_id; }
    const std::string& ResourcePath() const { return master->resource_path; }
    const std::string& Name() const { return master->name; }
    const std::string& FlavorText() const { return master->flavor_text; }
    int SkillType() const { return master->skill_type; }
    const MasterRows<api::CacheMasterWeaponSkillDetail>& Details() const { return details; }

private:
    MasterRow<api::CacheMasterWeaponSkill> master;
    MasterRows<api::CacheMasterWeaponSkillDetail> details;
};

// One weapon: a player's record joined with its master row, or the master row alone, as for a reward. Nothing but its
// new flag ever changes. An accessor throws when the record or row that it reads is absent.
class WeaponData {
public:
    // Has the skills that the master row lists.
    explicit WeaponData(int weaponId);
    // Has the record's own skills, even if they are none.
    explicit WeaponData(api::UserWeapon record) : WeaponData(MakeShared<api::UserWeapon>(std::move(record))) {}
    // The same, but `SetNewFlag` writes into the caller's record.
    explicit WeaponData(Shared<api::UserWeapon> record);

    // Of the player's record.
    Shared<const api::UserWeapon> UserData() const { return user; }
    std::int64_t UserWeaponId() const { return user->user_weapon_id; }
    std::int64_t UserId() const { return user->user_id; }
    std::int64_t UserCharacterId() const { return user->user_character_id; } // 0 when nobody wields it.
    int SaleAmount() const { return user->sale_amount; }
    // When the player got it: in seconds, to sort by, and as a UTC text.
    std::int64_t GetTime() const { return user->get_time; }
    std::string GetDateTime() const;

    // These need no record.
    int LockFlag() const { return user ? user->lock_flag : 0; }
    int NewFlag() const { return user ? user->new_flag : 0; }
    void SetNewFlag(int flag);

    // Of the master row.
    const MasterRow<api::CacheMasterWeapon>& MasterData() const { return master; }
    int WeaponId() const { return master->weapon_id; }
    const std::string& ResourcePath() const { return master->resource_path; }
    const std::string& Name() const { return master->name; }
    int SortOrder() const { return master->sort_order; }
    int WeaponCategory() const { return master->weapon_category; }
    int Rarity() const { return master->rarity; }
    int Attack() const { return master->attack; }
    // Whose dedicated weapon it is, and the skin that this character's figure then shows; 0 for none.
    int CharacterId() const { return master->character_id; }
    int SkinNo() const { return master->skin_no; }

    const std::vector<WeaponSkillData>& Skills() const { return skills; }
    int SkillCount() const { return static_cast<int>(skills.size()); }

private:
    Shared<api::UserWeapon> user;
    MasterRow<api::CacheMasterWeapon> master;
    std::vector<WeaponSkillData> skills;
};

} // namespace orvane
