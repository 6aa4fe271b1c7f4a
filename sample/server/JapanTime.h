#pragma once

#include "engine/base/DateTime.h"

namespace orvane::sample {

// The game's days and months are Japan's. It has no summer time.
constexpr std::int64_t japanOffset = 9 * 60 * 60; // In seconds.

inline DateTime JapanTime(std::int64_t unixSeconds) {
    return DateTime::FromUnixSeconds(unixSeconds + japanOffset);
}

} // namespace orvane::sample
