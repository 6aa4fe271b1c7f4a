#pragma once

#include "engine/base/Routine.h"

namespace orvane {

// Keeps the player waiting for as long as it exists, as a rule until the end of its routine, however that ends. The
// waiting indicator goes with the last of them.
class WaitingIndicator {
public:
    WaitingIndicator();
    ~WaitingIndicator();
    WaitingIndicator(const WaitingIndicator&) = delete;
    WaitingIndicator& operator=(const WaitingIndicator&) = delete;
};

// Shows it for a single call or load.
//
//     const auto answer = co_await ShowWaitingFor(Send(api::PvpBuyPointRequest{}, StoreBalances));
template <class Awaited> Task<decltype(std::declval<Awaited>().await_resume())> ShowWaitingFor(Awaited awaited) {
    const WaitingIndicator waiting;
    co_return co_await std::move(awaited);
}

} // namespace orvane
