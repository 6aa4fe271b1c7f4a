#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace orvane {

// For sums and products of numbers that came from outside: work in 64 bits, and narrow with this.
constexpr int ClampToInt(std::int64_t number) {
    return static_cast<int>(
        std::clamp<std::int64_t>(number, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

} // namespace orvane
