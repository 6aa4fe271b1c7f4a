#pragma once

#include "sample/server/Player.h"
#include "sample/server/Rows.h"
#include "sample/server/Tables.h"

namespace orvane::sample {

// What a player owns and the tables no longer have. It comes back with its row.
struct Shelf {
    static constexpr std::string_view area = "shelf";

    std::vector<api::UserCharacter> characters;
    std::vector<api::UserGuardian> guardians;
    std::vector<api::UserGuardianAbility> abilities;
    std::vector<api::UserWeapon> weapons;
    std::vector<api::UserItem> items;
    std::vector<api::UserMaterial> materials;
    std::vector<api::UserGoods> goods;
    std::vector<api::UserMedal> medals;
    std::vector<api::UserPresent> presents;
};

// Rows leave the tables from season to season, and what players have of them must not lock anybody out. So whoever is
// read from the database is fitted to the tables of today: what they own, their parties and their favourite are all
// there. What is not lies on the shelf, out of the rules' sight. An open run that can't be finished any more is over.
void FitToTables(Player& player, const Tables& tables);

// So these have their rows.
inline const auto& MasterOf(const api::MasterPack& master, const api::UserCharacter& owned) {
    return RequireRow(master.master_character, &api::CacheMasterCharacter::character_id, owned.character_id);
}
inline const auto& MasterOf(const api::MasterPack& master, const api::UserGuardian& owned) {
    return RequireRow(master.master_guardian, &api::CacheMasterGuardian::guardian_id, owned.guardian_id);
}
inline const auto& MasterOf(const api::MasterPack& master, const api::UserWeapon& owned) {
    return RequireRow(master.master_weapon, &api::CacheMasterWeapon::weapon_id, owned.weapon_id);
}
inline const auto& MasterOf(const api::MasterPack& master, const api::UserItem& owned) {
    return RequireRow(master.master_item, &api::CacheMasterItem::item_id, owned.item_id);
}

} // namespace orvane::sample
