#pragma once

#include "engine/base/Color.h"
#include "engine/draw/PixelMemory.h"

#include <cstdint>
#include <expected>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace orvane {

// Pixels in memory: rows from the top down, four bytes a pixel (red, green, blue, alpha), colours premultiplied.
class Bitmap {
public:
    static constexpr int largestSide = 8192;

    Bitmap() = default;
    Bitmap(int width, int height); // Transparent.

    static std::expected<Bitmap, std::string> FromPng(std::string_view bytes);
    std::string ToPng() const;

    int Width() const { return width; }
    int Height() const { return height; }
    std::uint8_t* Row(int y) { return reinterpret_cast<std::uint8_t*>(pixels.Get() + std::size_t(y) * width); }
    const std::uint8_t* Row(int y) const { return const_cast<Bitmap*>(this)->Row(y); }

    // One pixel as a plain colour, not premultiplied.
    Color At(int x, int y) const;
    void Set(int x, int y, Color color);
    std::vector<std::uint8_t> Opacity() const; // Of each pixel.

    // Half as wide and high, rounded up.
    Bitmap Halved() const;
    // With its outermost pixels repeated once all round, so that neighbours in an atlas do not bleed into it.
    Bitmap Extruded() const;

private:
    // Of any colour, for whoever writes every pixel.
    static Bitmap Unwritten(int width, int height);

    int width = 0;
    int height = 0;
    PixelMemory pixels;
};

} // namespace orvane
