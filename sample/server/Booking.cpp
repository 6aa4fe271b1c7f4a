/*
 * Holds the one function that is told of bookings, and guards it with a mutex.
 */
#include "sample/server/Booking.h"

#include <mutex>

namespace orvane::sample {
namespace {

std::mutex mutex; // Guards the watch.
std::function<void(const Booking&)> current;

} // namespace

BookingWatch::BookingWatch(std::function<void(const Booking&)> watch) {
    const std::lock_guard lock(mutex);
    current = std::move(watch);
}

BookingWatch::~BookingWatch() {
    const std::lock_guard lock(mutex);
    current = nullptr;
}

bool BookingWatch::IsOn() {
    const std::lock_guard lock(mutex);
    return bool(current);
}

void BookingWatch::Tell(const Booking& booking) {
    // The watch runs under the lock, so it must not call BookingWatch itself, and the destructor
    // waits for it.
    const std::lock_guard lock(mutex);
    if (current) current(booking);
}

} // namespace orvane::sample
