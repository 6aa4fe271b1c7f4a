/*
 * Leads from an owned thing to its master row. The type of the argument picks the table and the id
 * to search by, so callers use one name for all four.
 */
#pragma once

// The rows of what a player owns. There always is one: `FitToTables` has seen to it.

#include "game/server/records/MasterTables.h"
#include "game/server/records/UserRecords.h"
#include "sample/server/Rows.h"

namespace orvane::sample {

// The result refers to the row inside the pack, so it must not outlive the pack.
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
