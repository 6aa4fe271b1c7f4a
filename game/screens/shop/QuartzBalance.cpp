/*
 * Reads the player's Quartz total from the header's data and stores new balances there, free and
 * paid apart.
 */
#include "game/screens/shop/QuartzBalance.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/server/CommonConstant.h"
#include "game/shell/menu/CommonHeader.h"

namespace orvane {
namespace {

// Adds in 64 bits, so two balances of 2,000,000,000 do not overflow before the clamp. A type
// without an entry gives 0, which `Store` then writes.
int SumOf(const std::vector<api::Currency>& balances, int type) {
    std::int64_t sum = 0;
    for (const api::Currency& entry : balances)
        if (entry.currency_type == type) sum += entry.balance;
    return ClampToInt(sum);
}

} // namespace

int QuartzBalance::Total() {
    return HeaderUiData(GlobalMemoryData::Player().header).TotalQuartz();
}

void QuartzBalance::Store(const std::vector<api::Currency>& balances) {
    if (balances.empty()) return;
    CommonHeader::StoreQuartz(SumOf(balances, CommonConstant::CURRENCY_TYPE::FREE),
                              SumOf(balances, CommonConstant::CURRENCY_TYPE::PAY));
}

} // namespace orvane
