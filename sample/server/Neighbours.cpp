#include "sample/server/Neighbours.h"

#include "engine/data/Record.h"
#include "sample/server/Possessions.h"
#include "sample/server/Rows.h"

namespace orvane::sample {

struct NeighbourRow {
    std::string name;
    int rank = 0;
    int character_id = 0;
    int level = 0;
};

const Table<NeighbourRow> neighbours("neighbour");

void SettleNeighbours(Accounts& accounts, const Tables& tables, std::int64_t now) {
    for (const NeighbourRow& row : tables[neighbours]) {
        Player player = accounts.Create();
        Possessions owned(player, tables, now);
        owned.SetUpNewPlayer();
        owned.Receive({RESOURCE_TYPE::CHARACTER, row.character_id, 1});
        RowWith(player.characters, &api::UserCharacter::character_id, row.character_id).level = row.level;
        player.name = row.name;
        player.rank = row.rank;
        player.favoriteCharacterId = row.character_id;
        accounts.Save(player);
    }
}

bool IsNeighbour(const Tables& tables, std::int64_t userId) {
    return userId >= 1 && userId <= std::ssize(tables[neighbours]);
}

} // namespace orvane::sample
