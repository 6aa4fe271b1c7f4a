/*
 * Gathers the characters of one offer's pool and draws one of them by weight.
 */
#include "sample/server/gacha/GachaPool.h"

#include "engine/data/Record.h"
#include "sample/server/Rows.h"

ORVANE_RECORD(orvane::sample::GachaRow);
ORVANE_RECORD(orvane::sample::GachaRateRow);
ORVANE_RECORD(orvane::sample::GachaDuplicateRow);

namespace orvane::sample {

GachaPool::GachaPool(const Tables& tables, const GachaRow& offer)
    : entries(RowsWith(tables[gachaRates], &GachaRateRow::pool, offer.pool)) {
    std::erase_if(entries, [](const GachaRateRow& entry) { return entry.weight <= 0; });
    for (const GachaRateRow& entry : entries) totalWeight += entry.weight;
}

const GachaRateRow& GachaPool::Draw(std::mt19937& dice) const {
    Require(!entries.empty(), ERROR_CODE::NOT_FOUND_MASTER_DATA, "この召喚は現在行えません。");
    // With weights 3, 5 and 2 the roll runs from 0 to 9. A roll of 7 leaves 4 after the first
    // entry and -1 after the second, which is drawn.
    auto rest = std::uniform_int_distribution<std::int64_t>(0, totalWeight - 1)(dice);
    auto entry = entries.begin();
    while ((rest -= entry->weight) >= 0) ++entry;
    return *entry;
}

} // namespace orvane::sample
