#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace orvane {

// Red, green, blue and opacity, each from 0 to 1, not premultiplied. White unless told otherwise.
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    static constexpr Color FromBytes(int red, int green, int blue, int alpha = 255) {
        return {red / 255.f, green / 255.f, blue / 255.f, alpha / 255.f};
    }
    // From 0xRRGGBB.
    static constexpr Color FromHex(std::uint32_t rgb, int alpha = 255) {
        return FromBytes(rgb >> 16 & 255, rgb >> 8 & 255, rgb & 255, alpha);
    }
    // From "#RRGGBB" or "#RRGGBBAA".
    static std::optional<Color> Parse(std::string_view text);

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    bool operator==(const Color&) const = default;
    constexpr Color operator*(Color other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
};

} // namespace orvane
