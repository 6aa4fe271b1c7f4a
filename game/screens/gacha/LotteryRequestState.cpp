/*
 * Runs FetchGachas and reports Next, whether the server answered or refused.
 */
#include "game/screens/gacha/LotteryRequestState.h"

#include "game/screens/gacha/draw/GachaCalls.h"

namespace orvane {

Routine LotteryRequestState::Request() {
    co_await FetchGachas();
    SetResult("Next");
}

} // namespace orvane
