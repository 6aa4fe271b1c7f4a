#pragma once

#include "sample/server/Possessions.h"

#include <functional>

namespace orvane::sample {

// What a call has changed of the player who made it, at the moment when that is booked.
struct Booking {
    std::string_view path;
    std::string_view question; // The call's parameters, as JSON.
    std::int64_t now;
    const Player& before;
    const Player& after;
    // By the same clock, so that only what the call did tells them apart.
    api::Stamina staminaBefore;
    api::Stamina staminaAfter;
};

// While one lives, it is told of each booking, on a thread of the server's. There is at most one.
class BookingWatch {
public:
    explicit BookingWatch(std::function<void(const Booking&)> watch);
    ~BookingWatch();
    BookingWatch(const BookingWatch&) = delete;
    BookingWatch& operator=(const BookingWatch&) = delete;

    // Whether anybody watches. A booking needs a copy of the player, which costs.
    static bool IsOn();
    static void Tell(const Booking& booking);
};

} // namespace orvane::sample
