/*
 * Fills an empty database with ready-made players from the `neighbour` table, and later tells them
 * from real ones by their ids alone. SettleNeighbours has to run first, as it sets the
 * `lastNeighbour` that IsNeighbour compares with and LastVisit relies on. Each neighbour is set up
 * as a new player, then given a leader, a party, a profile and defences before being saved.
 */
#include "sample/server/Neighbours.h"

#include "engine/base/Parsing.h"
#include "engine/data/Record.h"
#include "sample/server/PartyForming.h"
#include "sample/server/Possessions.h"
#include "sample/server/Rows.h"
#include "sample/server/defence/BaseMap.h"
#include "sample/server/defence/DefencePlan.h"

namespace orvane::sample {

struct NeighbourRow {
    std::string name;
    int rank = 0;
    int exp = 0;
    int character_id = 0;
    int level = 0;
    int comment_id1 = 0;
    int comment_id2 = 0;
    int comment_id3 = 0;
};

const Table<NeighbourRow> neighbours("neighbour");

namespace {

using namespace api;

constexpr int levelsBehindTheLeader = 3;

// The leader first, then the other heroes of a new player, each with a fitting weapon if there is one.
void FormTheirParty(Player& player, Possessions& owned, const MasterPack& master, const NeighbourRow& row) {
    const auto masterOf = [&](int id) {
        return RequireRow(master.master_character, &CacheMasterCharacter::character_id, id);
    };
    // Characters of the leader's own type are left out below, so that the same hero does not stand
    // in the party twice.
    const int leadingHero = masterOf(row.character_id).character_type_id;
    std::vector<std::int64_t> ids;
    for (UserCharacter& character : player.characters) {
        const CacheMasterCharacter hero = masterOf(character.character_id);
        const bool leads = character.character_id == row.character_id;
        if (!leads && hero.character_type_id == leadingHero) continue;
        // A leader at level 10 has companions at 7; one at level 2 has them at 1, not at -1.
        character.level = leads ? row.level : std::max(row.level - levelsBehindTheLeader, 1);
        ids.insert(leads ? ids.begin() : ids.end(), character.user_character_id);
        const auto* fitting = FindRow(master.master_weapon, &CacheMasterWeapon::weapon_category, hero.weapon_category);
        const Gift weapon{.type = RESOURCE_TYPE::WEAPON, .id = fitting ? fitting->weapon_id : 0, .number = 1};
        // Without a weapon the character still takes part, as its id is already in the list.
        if (!fitting || owned.ObstacleTo(weapon) != 0) continue;
        owned.Receive(weapon);
        // Relies on Receive having put the new weapon at the end of the list.
        player.weapons.back().user_character_id = character.user_character_id;
    }
    const std::int64_t guardian = player.guardians.empty() ? 0 : player.guardians.front().user_guardian_id;
    for (const int type : {CommonConstant::PARTY_TYPE::QUEST, CommonConstant::PARTY_TYPE::PVP})
        owned.FormParty(type, 1, PartyWith(ids, guardian));
}

void MakeNeighbours(Accounts& accounts, const Tables& tables, std::int64_t now) {
    const std::vector<BaseMap> boards = BaseMap::All(tables);
    for (const NeighbourRow& row : tables[neighbours]) {
        Player player = accounts.Create();
        Possessions owned(player, tables, now);
        owned.SetUpNewPlayer();
        // Has to come before the party is formed, which looks for the leader among the player's
        // characters.
        owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = row.character_id, .number = 1});
        FormTheirParty(player, owned, tables.master, row);
        player.name = row.name;
        player.rank = row.rank;
        player.exp = row.exp;
        player.commentIds = {row.comment_id1, row.comment_id2, row.comment_id3};
        player.favoriteCharacterId = row.character_id;
        FortifyNeighbour(player, tables, boards, now);
        accounts.Save(player);
    }
}

} // namespace

void SettleNeighbours(Accounts& accounts, Tables& tables, std::int64_t now) {
    constexpr std::string_view key = "neighbours";
    Documents& documents = accounts.SharedDocuments();
    // Before the count below, which would otherwise miss them. The number is stored once and then
    // only read, so accounts made later don't become neighbours.
    if (accounts.IsEmpty()) MakeNeighbours(accounts, tables, now);
    // The databases of earlier builds don't say it. Nobody has ever logged in as a neighbour.
    if (!documents.Find(key)) documents.Keep(key, std::to_string(accounts.CountBeforeFirstDevice()));
    tables.lastNeighbour = ParseNumber<std::int64_t>(documents.Find(key).value()).value();
}

// Holds because the neighbours are the first accounts, with ids from 1 upwards without a gap.
bool IsNeighbour(const Tables& tables, std::int64_t userId) {
    return userId >= 1 && userId <= tables.lastNeighbour;
}

std::int64_t LastVisit(const Tables& tables, std::int64_t userId, std::int64_t lastLoginTime, std::int64_t now) {
    constexpr std::int64_t day = 24 * 60 * 60;
    // Neighbours seem to come once a day, each at a time of their own. The remainder is below one
    // day, so the visit is never in the future nor a full day old. It stays put until the sum
    // passes a multiple of a day: for id 1 that is 86400 - 7919 = 78481 seconds after midnight
    // UTC, or 21:48:01.
    return IsNeighbour(tables, userId) ? now - (now + userId * 7919) % day : lastLoginTime;
}

} // namespace orvane::sample
