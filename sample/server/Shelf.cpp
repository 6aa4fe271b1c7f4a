/*
 * Keeps a player's record in step with the tables of the moment. FitToTables first exchanges rows
 * between the player's own lists and the Shelf area, asking the tables about each row. Only when
 * something has moved does it repair what refers to the moved things: helpers, weapons in hand and
 * parties. Choices and the fittings registered by other files follow on each call.
 */
#include "sample/server/Shelf.h"

#include "engine/data/Record.h"
#include "sample/server/PartyForming.h"
#include "sample/server/Possessions.h"
#include "sample/server/Rows.h"

namespace orvane::sample {
namespace {

using namespace api;

// A static inside a function is made at its first use, so a Fitting at namespace scope in another
// file can register before this file's own globals exist.
std::vector<void (*)(Player&, const Tables&)>& AllFittings() {
    static std::vector<void (*)(Player&, const Tables&)> fittings;
    return fittings;
}

// Between what is there and what is gone. True when anything had to change its place.
template <class Thing> bool Exchange(std::vector<Thing>& owned, std::vector<Thing>& shelved, const auto& isKnown) {
    // Both partitions keep the order and put what must move at the end. With owned 1, 2, 3 and no
    // row for 2, owned becomes 1, 3, 2 and gone is the 2.
    const auto gone = std::ranges::stable_partition(owned, isKnown);
    const auto back = std::ranges::stable_partition(shelved, std::not_fn(isKnown));
    if (gone.empty() && back.empty()) return false;
    // A copy, because erasing from owned ends the life of the iterators in gone. The shelf takes
    // it last, since back points into shelved until then.
    const std::vector<Thing> leaving(gone.begin(), gone.end());
    owned.erase(gone.begin(), gone.end());
    owned.insert(owned.end(), back.begin(), back.end());
    shelved.erase(back.begin(), back.end());
    shelved.insert(shelved.end(), leaving.begin(), leaving.end());
    return true;
}

bool ExchangeAll(Player& player, const MasterPack& master) {
    const auto isKnown = [&](int type, auto key) {
        // The type and the key are captured by value: the predicate outlives the call that makes
        // it.
        return [&master, type, key](const auto& thing) { return IsKnown(master, type, thing.*key); };
    };
    const auto isPresentKnown = [&](const UserPresent& present) {
        return IsKnown(master, present.resource_type, present.resource_id);
    };
    // An ability needs two rows, its guardian's and its own. It goes to the shelf when either is
    // missing.
    const auto isAbilityKnown = [&](const UserGuardianAbility& learned) {
        return IsKnown(master, RESOURCE_TYPE::GUARDIAN, learned.guardian_id) &&
               FindRow(master.master_guardian_ability, &CacheMasterGuardianAbility::guardian_ability_id,
                       learned.guardian_ability_id);
    };
    Shelf& shelf = player.Area<Shelf>();
    // The array runs all nine exchanges before anything is counted. Joined by ||, they would stop
    // at the first list that had changed.
    const std::array changes{
        Exchange(player.characters, shelf.characters, isKnown(RESOURCE_TYPE::CHARACTER, &UserCharacter::character_id)),
        Exchange(player.guardians, shelf.guardians, isKnown(RESOURCE_TYPE::GUARDIAN, &UserGuardian::guardian_id)),
        Exchange(player.abilities, shelf.abilities, isAbilityKnown),
        Exchange(player.weapons, shelf.weapons, isKnown(RESOURCE_TYPE::WEAPON, &UserWeapon::weapon_id)),
        Exchange(player.items, shelf.items, isKnown(RESOURCE_TYPE::ITEM, &UserItem::item_id)),
        Exchange(player.materials, shelf.materials, isKnown(RESOURCE_TYPE::MATERIAL, &UserMaterial::material_id)),
        Exchange(player.goods, shelf.goods, isKnown(RESOURCE_TYPE::GOODS, &UserGoods::goods_id)),
        Exchange(player.medals, shelf.medals, isKnown(RESOURCE_TYPE::MEDAL, &UserMedal::medal_id)),
        Exchange(player.presents, shelf.presents, isPresentKnown)};
    return std::ranges::count(changes, true) > 0;
}

// Who is away holds nothing, is lent to nobody, and is held by nobody.
void LayDown(Player& player) {
    Shelf& shelf = player.Area<Shelf>();
    for (UserCharacter& character : shelf.characters) character.helper_flag = 0;
    for (UserWeapon& weapon : shelf.weapons) weapon.user_character_id = 0;
    // A weapon can stay while its holder leaves, so weapons still owned are checked against the
    // characters still there.
    for (UserWeapon& weapon : player.weapons)
        if (!FindRow(player.characters, &UserCharacter::user_character_id, weapon.user_character_id))
            weapon.user_character_id = 0;
}

// Nobody can play without a character.
void ReplaceLastCharacter(Player& player, const Tables& tables) {
    for (const Gift& gift : tables[starterGifts])
        if (gift.type == RESOURCE_TYPE::CHARACTER) Possessions(player, tables, player.lastLoginTime).Receive(gift);
}

// What the player has chosen among the things that they own.
void ChooseAnew(Player& player, const MasterPack& master) {
    // The check for an empty list comes first because front() needs an element.
    if (!player.characters.empty() &&
        !FindRow(player.characters, &UserCharacter::character_id, player.favoriteCharacterId))
        player.favoriteCharacterId = player.characters.front().character_id;
    // A medalId of 0 is no medal, and remains so.
    if (player.medalId != 0 && !FindRow(player.medals, &UserMedal::medal_id, player.medalId))
        player.medalId = player.medals.empty() ? 0 : player.medals.front().medal_id;
    for (int& word : player.commentIds)
        if (!FindRow(master.master_comment, &CacheMasterComment::comment_id, word)) word = 0;
}

} // namespace

// The order matters. A replacement for the last character comes before LayDown and CloseRanks, so
// that they work on the final list of characters, and ChooseAnew comes after everything that may
// add or remove things.
void FitToTables(Player& player, const Tables& tables) {
    if (ExchangeAll(player, tables.master)) {
        if (player.characters.empty()) ReplaceLastCharacter(player, tables);
        LayDown(player);
        CloseRanks(player);
    }
    Possessions(player, tables, player.lastLoginTime).FollowTables();
    ChooseAnew(player, tables.master);
    for (const auto fit : AllFittings()) fit(player, tables);
}

Fitting::Fitting(void (*fit)(Player&, const Tables&)) {
    AllFittings().push_back(fit);
}

} // namespace orvane::sample

ORVANE_RECORD(orvane::sample::Shelf);
