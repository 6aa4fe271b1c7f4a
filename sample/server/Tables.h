#pragma once

#include "engine/data/Shape.h"
#include "game/server/records/MasterTables.h"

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

class TableBase {
public:
    TableBase(const TableBase&) = delete;

protected:
    TableBase(std::string_view name, const Shape& shape, std::shared_ptr<void> (*makeList)());

private:
    friend struct Tables;

    const Shape& shape;
    std::shared_ptr<void> (*makeList)();
};

// A table that only the server knows. It stands beside the rules that read it, in a file that includes Record.h (or, if
// several read it, `inline` in a header, with an `ORVANE_RECORD` for its row):
//
//     const Table<RestBonusRow> restBonuses("rest_bonus");
//     for (const RestBonusRow& row : call.tables[restBonuses]) ...
template <class Row> class Table : public TableBase {
public:
    explicit Table(std::string_view name)
        : TableBase(name, shapeOf<std::vector<Row>>,
                    []() -> std::shared_ptr<void> { return std::make_shared<std::vector<Row>>(); }) {}
};

// The game's tables. Each is the file of its name in sample/content/tables; docs/content/tables.md gives the format.
struct Tables {
    // An error names file and line.
    static std::expected<Tables, std::string> Load(const std::filesystem::path& folder);

    template <class Row> const std::vector<Row>& operator[](const Table<Row>& table) const {
        return *static_cast<const std::vector<Row>*>(lists.at(&table).get());
    }

    api::MasterPack master; // What the client downloads.
    std::map<const TableBase*, std::shared_ptr<void>> lists;
};

inline const Table<RankRow> ranks("rank");
inline const Table<Gift> starterGifts("starter_gift");

} // namespace orvane::sample
