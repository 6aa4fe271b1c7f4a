#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>
#include <string_view>

namespace orvane {

// For sums and products of numbers that came from outside: work in 64 bits, and narrow with this.
constexpr int ClampToInt(std::int64_t number) {
    return static_cast<int>(
        std::clamp<std::int64_t>(number, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

// The same for real numbers, without their fraction. What is no number gives 0.
constexpr int TruncateToInt(double number) {
    constexpr double least = std::numeric_limits<int>::min(), most = std::numeric_limits<int>::max();
    return static_cast<int>(std::clamp(number == number ? number : 0, least, most));
}

// The number in up to eight bytes of a file, the lowest first.
constexpr std::int64_t LittleEndian(std::string_view bytes) {
    std::uint64_t number = 0;
    for (std::size_t index = bytes.size(); index-- > 0;) number = number << 8 | std::uint8_t(bytes[index]);
    return static_cast<std::int64_t>(number);
}

// The same with the highest first.
constexpr std::int64_t BigEndian(std::string_view bytes) {
    std::uint64_t number = 0;
    for (const char byte : bytes) number = number << 8 | std::uint8_t(byte);
    return static_cast<std::int64_t>(number);
}

} // namespace orvane
