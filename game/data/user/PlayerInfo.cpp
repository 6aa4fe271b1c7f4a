/*
 * Adds up currency balances by kind and stores the two sums together; entries of other kinds are
 * ignored.
 */
#include "game/data/user/PlayerInfo.h"

#include "game/server/CommonConstant.h"

namespace orvane {

void PlayerInfo::SetQuartz(const std::vector<api::Currency>& balances) {
    if (balances.empty()) return;
    // Summed in 64 bits and clamped only at the end.
    std::int64_t free = 0, charge = 0;
    for (const api::Currency& entry : balances) {
        if (entry.currency_type == CommonConstant::CURRENCY_TYPE::FREE) free += entry.balance;
        if (entry.currency_type == CommonConstant::CURRENCY_TYPE::PAY) charge += entry.balance;
    }
    SetQuartz(ClampToInt(free), ClampToInt(charge));
}

} // namespace orvane
