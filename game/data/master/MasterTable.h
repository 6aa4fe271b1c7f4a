#pragma once

#include "engine/base/OrderedMap.h"
#include "game/data/master/MasterRow.h"

#include <span>

namespace orvane {

template <class Row, class Value> Row RowOfColumn(Value Row::*);

// One table of master rows, filed under one or two key columns. Battles and sort orders ask the same questions all the
// time, so a search by other columns builds an index at its first use, which serves until the table changes.
template <auto KeyColumn, auto... SecondKeyColumn> class MasterTable {
public:
    using Row = decltype(RowOfColumn(KeyColumn));

    void Set(Row row) { Store(MakeShared<const Row>(std::move(row))); }
    // The rows stay where they were read, in one block that lives as long as any of them is held.
    void SetAll(std::vector<Row> list) {
        const auto block = std::make_shared<const std::vector<Row>>(std::move(list));
        rows.Reserve(block->size());
        for (const Row& row : *block) Store(std::shared_ptr<const Row>(block, &row));
    }

    const OrderedMap<const Row>& Rows() const { return rows; }
    MasterRow<Row> Find(std::int64_t key) const { return rows.Find(key); }

    // The rows whose one or two `Columns` have these values, in table order.
    template <auto... Columns> MasterRows<Row> Where(auto... values) {
        MasterRows<Row> found;
        for (const std::size_t place : Places<Columns...>(Join(values...))) found.push_back(rows.Values()[place]);
        return found;
    }
    template <auto... Columns> MasterRow<Row> First(auto... values) {
        const auto places = Places<Columns...>(Join(values...));
        return places.empty() ? nullptr : rows.Values()[places.front()];
    }

private:
    using Index = std::unordered_map<std::int64_t, std::vector<std::size_t>>;

    static std::int64_t Join(std::int64_t value) { return value; }
    static std::int64_t Join(int high, int low) { return std::int64_t{high} << 32 | static_cast<std::uint32_t>(low); }

    void Store(MasterRow<Row> row) {
        const std::int64_t key = Join((*row).*KeyColumn, (*row).*SecondKeyColumn...);
        rows.Set(key, std::move(row));
        if (!indexes.empty()) indexes.clear();
    }

    template <auto... Columns> std::span<const std::size_t> Places(std::int64_t value) {
        static constexpr char theseColumns = 0; // Its address tells this index from the others.
        const auto [entry, isNew] = indexes.try_emplace(&theseColumns);
        Index& index = entry->second;
        if (isNew)
            for (std::size_t place = 0; const auto& row : rows) index[Join((*row).*Columns...)].push_back(place++);
        const auto found = index.find(value);
        if (found == index.end()) return {};
        return found->second;
    }

    OrderedMap<const Row> rows;
    std::unordered_map<const void*, Index> indexes;
};

} // namespace orvane
