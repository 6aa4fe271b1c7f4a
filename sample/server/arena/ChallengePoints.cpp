/*
 * Works out challenge points from a stored count and time instead of raising them by a timer.
 * Missing derives the current state, and the other methods build on it.
 */
#include "sample/server/arena/ChallengePoints.h"

#include "engine/data/Record.h"
#include "sample/server/JapanTime.h"

ORVANE_RECORD(orvane::sample::ChallengeLog);

namespace orvane::sample {

using namespace CommonConstant;

void GiveChallengePointBack(Player& player) {
    int& spent = player.Area<ChallengeLog>().spent;
    spent = std::max(spent - 1, 0);
}

api::PvpPoint ChallengePoints::Describe() const {
    return {.pvp_point = PVP_POINT_MAX - Missing(),
            .pvp_point_max = PVP_POINT_MAX,
            .rest_buy_count = PVP_POINT_BUY_PER_DAY_MAX - RefillsToday(),
            .pvp_point_price = PVP_POINT_BUY_PRICE};
}

// The hour that is under way goes on.
void ChallengePoints::Spend() {
    const int missing = Missing();
    Require(missing < PVP_POINT_MAX, ERROR_CODE::SHORT_PVP_POINT, "挑戦権が不足しています。");
    // Moves on by whole regained hours. With 3 missing at 0:00 and a point spent at 2:30, the time
    // becomes 2:00 with 2 missing, so the next one returns at 3:00.
    log.spentTime = missing == 0 ? call.now : log.spentTime + (log.spent - missing) * secondsForOne;
    log.spent = missing + 1;
}

void ChallengePoints::Refill() {
    Require(Missing() == PVP_POINT_MAX, ERROR_CODE::FAILED, "挑戦権がまだ残っています。");
    Require(RefillsToday() < PVP_POINT_BUY_PER_DAY_MAX, ERROR_CODE::FAILED, "回復可能上限です。");
    call.Owned().SpendQuartz(PVP_POINT_BUY_PRICE);
    // The new log has nothing spent, which makes all points available at once.
    log = {.refills = RefillsToday() + 1, .refillDay = StartOfDay(call.now)};
}

int ChallengePoints::Missing() const {
    // A time before the last spending regains nothing.
    const std::int64_t regained = (call.now - log.spentTime) / secondsForOne;
    return log.spent - static_cast<int>(std::clamp<std::int64_t>(regained, 0, log.spent));
}

int ChallengePoints::RefillsToday() const {
    return log.refillDay == StartOfDay(call.now) ? log.refills : 0;
}

} // namespace orvane::sample
