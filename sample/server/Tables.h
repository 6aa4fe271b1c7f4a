#pragma once

#include "engine/data/Shape.h"
#include "game/server/CommonConstant.h"
#include "game/server/records/MasterTables.h"

#include <fmt/format.h>

#include <expected>
#include <filesystem>
#include <stdexcept>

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

// The content is missing, damaged or at odds with itself.
struct TablesError : std::runtime_error {
    using runtime_error::runtime_error;
};

class TableBase {
public:
    TableBase(const TableBase&) = delete;

protected:
    using MakeList = std::shared_ptr<void> (*)();
    // Leaves out what nobody could be given, or fight. The result names it.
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
    // What a row would give a player, or take from them; nothing if its table does neither.
    static std::optional<Gift> ThingIn(const Row& row) {
        using CommonConstant::RESOURCE_TYPE;
        if constexpr (requires { row.type, row.id, row.number; })
            return Gift{row.type, row.id, row.number};
        else if constexpr (requires { row.character_id; })
            return Gift{RESOURCE_TYPE::CHARACTER, row.character_id, 1};
        else if constexpr (requires { row.material_id, row.number; })
            return Gift{RESOURCE_TYPE::MATERIAL, row.material_id, row.number};
        else if constexpr (requires { row.goods_id, row.goods_number; })
            return row.goods_number == 0 ? std::nullopt
                                         : std::optional(Gift{RESOURCE_TYPE::GOODS, row.goods_id, row.goods_number});
        else
            return std::nullopt;
    }

    static std::vector<std::string> DropLostRows(std::shared_ptr<void>& list, const api::MasterPack& master) {
        std::vector<std::string> lost;
        std::vector<Row> rows = *static_cast<const std::vector<Row>*>(list.get());
        if constexpr (requires(Row row) { row.enemy_ids; })
            for (Row& row : rows)
                std::erase_if(row.enemy_ids, [&](int id) {
                    if (!IsEnemy(master, id)) lost.push_back(fmt::format("there is no enemy {}", id));
                    return !IsEnemy(master, id);
                });
        std::erase_if(rows, [&](const Row& row) {
            std::string problem;
            if constexpr (requires { row.enemy_ids; })
                if (row.enemy_ids.empty()) problem = "no enemy is left in it";
            if (const auto thing = ThingIn(row); thing && !IsKnown(master, thing->type, thing->id))
                problem = fmt::format("type {} has no id {}", thing->type, thing->id);
            else if (thing && thing->number <= 0)
                problem = fmt::format("it gives {} of something", thing->number);
            if (!problem.empty()) lost.push_back("a row is left out: " + problem);
            return !problem.empty();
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
