#pragma once

#include <algorithm>
#include <cstdint>

namespace orvane::sample {

// Of coins and Quartz as of each item.
inline constexpr int mostOfAnything = 999'999'999;

// Whatever players gain is added up with this. The tables and the requests may say what they like: a sum stops at the
// most, and never overflows.
inline void AddTo(int& amount, std::int64_t gain) {
    amount = static_cast<int>(std::clamp<std::int64_t>(amount + gain, -mostOfAnything, mostOfAnything));
}

} // namespace orvane::sample
