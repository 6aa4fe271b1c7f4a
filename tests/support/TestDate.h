#pragma once

#include <cstdint>

namespace orvane::test {

// Where the device's and the server's clocks start, so that no test depends on the day or hour of its run.
constexpr std::int64_t testDate = 1'901'232'000; // 2030-04-01, nine in the morning in the game's time zone.

} // namespace orvane::test
