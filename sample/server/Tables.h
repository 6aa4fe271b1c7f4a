#pragma once

#include "engine/data/Shape.h"
#include "game/server/CommonConstant.h"
#include "game/server/records/MasterTables.h"

#include <fmt/format.h>

#include <expected>
#include <filesystem>

namespace orvane::sample {

struct RankRow {
    int rank = 0;
    int exp_max = 0;
    int stamina_max = 0;
};

struct Gift {
    int type = 0; // RESOURCE_TYPE
    int id = 0;
    int number = 0;
};

// Whether the game has what a reward names, and that enemy.
bool IsKnown(const api::MasterPack& master, int resourceType, std::int64_t id);
bool IsEnemy(const api::MasterPack& master, int enemyId);

class TableBase {
public:
    TableBase(const TableBase&) = delete;

protected:
    using MakeList = std::shared_ptr<void> (*)();
    // Leaves out the rows that nobody could be given or fight. The result names them.
    using DropLostRows = std::vector<std::string> (*)(std::shared_ptr<void>& list, const api::MasterPack& master);

    TableBase(std::string_view name, const Shape& shape, MakeList makeList, DropLostRows dropLostRows);

private:
    friend struct Tables;

    const Shape& shape;
    MakeList makeList;
    DropLostRows dropLostRows;
};

// A table that only the server knows. It stands beside the rules that read it, in a file that includes Record.h (or, if
// several read it, `inline` in a header, with an `ORVANE_RECORD` for its row):
//
//     const Table<RestBonusRow> restBonuses("rest_bonus");
//     for (const RestBonusRow& row : call.tables[restBonuses]) ...
template <class Row> class Table : public TableBase {
public:
    explicit Table(std::string_view name)
        : TableBase(
              name, shapeOf<std::vector<Row>>,
              []() -> std::shared_ptr<void> { return std::make_shared<std::vector<Row>>(); }, DropLostRows) {}

private:
    // The kind and the id of what a row would give a player; nothing if its table gives none.
    static std::optional<std::pair<int, int>> ThingIn(const Row& row) {
        if constexpr (requires { row.type, row.id; })
            return std::pair(row.type, row.id);
        else if constexpr (requires { row.pool, row.character_id; })
            return std::pair(int(CommonConstant::RESOURCE_TYPE::CHARACTER), row.character_id);
        else if constexpr (requires { row.material_id, row.number; })
            return std::pair(int(CommonConstant::RESOURCE_TYPE::MATERIAL), row.material_id);
        else
            return std::nullopt;
    }

    static std::vector<std::string> DropLostRows(std::shared_ptr<void>& list, const api::MasterPack& master) {
        std::vector<std::string> lost;
        std::vector<Row> rows = *static_cast<const std::vector<Row>*>(list.get());
        if constexpr (requires(Row row) { row.enemy_ids; }) {
            for (Row& row : rows) std::erase_if(row.enemy_ids, [&](int id) { return !IsEnemy(master, id); });
            if (std::erase_if(rows, [](const Row& row) { return row.enemy_ids.empty(); }) > 0)
                lost.push_back("no enemy is left in it");
        }
        std::erase_if(rows, [&](const Row& row) {
            const auto thing = ThingIn(row);
            if (!thing || IsKnown(master, thing->first, thing->second)) return false;
            lost.push_back(fmt::format("type {} has no id {}", thing->first, thing->second));
            return true;
        });
        if (!lost.empty()) list = std::make_shared<std::vector<Row>>(std::move(rows));
        return lost;
    }
};

// The game's tables. Each is the file of its name in sample/content/tables; docs/content/tables.md gives the format. A
// copy shares the server's own lists, which are replaced and never changed.
struct Tables {
    // A faulty row costs itself: it is left out, and the log names its table.
    static std::expected<Tables, std::string> Load(const std::filesystem::path& folder);
    // One file, in the place of what its table has held.
    std::expected<void, std::string> Read(const std::filesystem::path& file);

    // What a faultless row is left out for: it gives a player, or sets upon them, only what no table has. Says which.
    std::vector<std::string> DropLostRows();

    template <class Row> const std::vector<Row>& operator[](const Table<Row>& table) const {
        return *static_cast<const std::vector<Row>*>(lists.at(&table).get());
    }

    api::MasterPack master; // What the client downloads.
    std::map<const TableBase*, std::shared_ptr<void>> lists;
    std::int64_t lastNeighbour = 0; // Who has settled here, which the tables cannot tell; see Neighbours.h.
};

inline const Table<RankRow> ranks("rank");
inline const Table<Gift> starterGifts("starter_gift");

} // namespace orvane::sample
