#pragma once

#include "sample/server/gacha/GachaTables.h"

#include <random>

namespace orvane::sample {

// The characters that an offer can give. Both the draw and the page of rates come from it.
class GachaPool {
public:
    GachaPool(const Tables& tables, const GachaRow& offer);

    const std::vector<GachaRateRow>& Entries() const { return entries; }
    double ChanceOf(const GachaRateRow& entry) const { return double(entry.weight) / totalWeight; }
    // Rejects the call when the pool is empty.
    const GachaRateRow& Draw(std::mt19937& dice) const;

private:
    std::vector<GachaRateRow> entries;
    std::int64_t totalWeight = 0;
};

} // namespace orvane::sample
