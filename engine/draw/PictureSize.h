#pragma once

#include "engine/draw/Bitmap.h"

namespace orvane {

// Of a picture or a film from outside: a file of some kilobytes can name gigabytes. The sample's largest picture has
// half as many pixels.
constexpr int mostPixels = 1 << 22;

constexpr bool IsReasonableSize(std::uint64_t width, std::uint64_t height) {
    return std::max(width, height) <= Bitmap::largestSide && width * height <= mostPixels;
}

} // namespace orvane
