#pragma once

#include "engine/draw/Sprite.h"

#include <vector>

namespace orvane {

// The decimal digits of a number, the ones first. Zero has one digit, and a negative number none.
inline std::vector<int> DigitsOf(std::int64_t number) {
    if (number < 0) return {};
    std::vector<int> digits;
    do digits.push_back(static_cast<int>(number % 10));
    while (number /= 10);
    return digits;
}

// The sprite of a digit in a set such as "battle_HPnum_".
inline SpritePtr DigitSprite(std::string_view set, int digit) {
    return Sprite::Named(std::string(set) + static_cast<char>('0' + digit));
}

} // namespace orvane
