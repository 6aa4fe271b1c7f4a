#pragma once

#include "engine/base/Numbers.h"
#include "game/server/records/MasterTables.h"

namespace orvane {

// What so many yells of one type are worth, by the rows of the master data that hold that number.
struct YellBenefits {
    using Row = api::CacheMasterMultiBattleYellBenefit;

    // The id of the last such row, which rises with the yells; 0 when there is none.
    int TierOf(int type, int yells) const {
        int tier = 0;
        for (const Row& row : rows)
            if (Holds(row, type, yells)) tier = row.multi_battle_yell_benefit_id;
        return tier;
    }

    int GetYellBenefit(int type, int yells) const {
        std::int64_t sum = 0;
        for (const Row& row : rows)
            if (Holds(row, type, yells)) sum += row.benefit;
        return ClampToInt(sum);
    }

    static bool Holds(const Row& row, int type, int yells) {
        return row.benefit_type == type && row.yell_number_min <= yells &&
               (row.yell_number_max == 0 || yells <= row.yell_number_max);
    }

    std::vector<Row> rows;
};

} // namespace orvane
