/*
 * Keeps pictures as rows of four bytes per pixel, red, green, blue and alpha, with the colours
 * multiplied by alpha, and converts them from and to PNG, which stores them unmultiplied. At and
 * Set do the same conversion for single pixels. Halved and Extruded work on the bytes as they are.
 * Unwritten only makes room, so the functions that start from it write every pixel before they
 * return.
 */
#include "engine/draw/Bitmap.h"

#include "engine/draw/PictureSize.h"

#include <png.h>

#include <algorithm>
#include <cstring>

namespace orvane {
namespace {

constexpr int pixelBytes = 4;

std::uint8_t ToByte(float share) {
    return static_cast<std::uint8_t>(std::clamp(share, 0.f, 1.f) * 255 + 0.5f);
}

// These loops touch every pixel of every picture; checked by a sanitizer they would dominate each test.
[[clang::no_sanitize("address", "undefined")]] void Premultiply(std::uint8_t* pixel, std::size_t count) {
    for (; count > 0; --count, pixel += pixelBytes) {
        const unsigned alpha = pixel[3];
        if (alpha == 255) continue;
        // Adding 127 rounds to the nearest: 200 at alpha 128 becomes 100.
        pixel[0] = (pixel[0] * alpha + 127) / 255;
        pixel[1] = (pixel[1] * alpha + 127) / 255;
        pixel[2] = (pixel[2] * alpha + 127) / 255;
    }
}

[[clang::no_sanitize("address", "undefined")]] void HalveRow(const std::uint8_t* upper, const std::uint8_t* lower,
                                                             int width, std::uint8_t* out) {
    for (int x = 0; x < width; x += 2) {
        const int left = x * pixelBytes;
        // In an odd width the last column has no right neighbour and counts twice. Since the
        // colours are premultiplied, transparent pixels add no colour of their own to the mean.
        const int right = x + 1 < width ? left + pixelBytes : left;
        for (int c = 0; c < pixelBytes; ++c)
            *out++ = (upper[left + c] + upper[right + c] + lower[left + c] + lower[right + c] + 2) / 4;
    }
}

[[clang::no_sanitize("address", "undefined")]] void CopyOpacity(const std::uint8_t* pixel, std::size_t count,
                                                                std::uint8_t* out) {
    for (; count > 0; --count, pixel += pixelBytes) *out++ = pixel[3];
}

[[clang::no_sanitize("address", "undefined")]] void Unpremultiply(std::uint8_t* pixel, std::size_t count) {
    for (; count > 0; --count, pixel += pixelBytes) {
        const unsigned alpha = pixel[3];
        // Opaque pixels would not change, and alpha 0 would divide by zero.
        if (alpha == 255 || alpha == 0) continue;
        // Not an exact inverse: 100 at alpha 128 comes back as 199, though it was made from 200.
        // The limit is for a colour byte above its alpha, which would otherwise exceed 255 and
        // wrap.
        for (int c = 0; c < 3; ++c) pixel[c] = std::min(255u, (pixel[c] * 255 + alpha / 2) / alpha);
    }
}

} // namespace

Bitmap::Bitmap(int width, int height) : Bitmap(Unwritten(width, height)) {
    std::fill_n(pixels.Get(), std::size_t(width) * height, 0);
}

Bitmap Bitmap::Unwritten(int width, int height) {
    Bitmap bitmap;
    bitmap.width = width;
    bitmap.height = height;
    bitmap.pixels = PixelMemory(std::size_t(width) * height);
    return bitmap;
}

std::expected<Bitmap, std::string> Bitmap::FromPng(std::string_view bytes) {
    png_image image{.version = PNG_IMAGE_VERSION};
    if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return std::unexpected(image.message);
    // Checked before memory is taken for the pixels. A read that is given up here must be freed by
    // hand, whereas png_image_finish_read frees the image itself.
    if (!IsReasonableSize(image.width, image.height)) {
        png_image_free(&image);
        return std::unexpected("the picture is too large");
    }
    // Makes libpng deliver four channels whatever the file holds. The row stride of 0 below means
    // rows without gaps.
    image.format = PNG_FORMAT_RGBA;
    Bitmap bitmap = Unwritten(image.width, image.height);
    if (!png_image_finish_read(&image, nullptr, bitmap.Row(0), 0, nullptr)) return std::unexpected(image.message);
    Premultiply(bitmap.Row(0), std::size_t(bitmap.width) * bitmap.height);
    return bitmap;
}

std::string Bitmap::ToPng() const {
    const std::size_t count = std::size_t(width) * height;
    // The division is done on a copy, because this bitmap has to stay premultiplied.
    Bitmap plain = Unwritten(width, height);
    std::memcpy(plain.Row(0), Row(0), count * pixelBytes);
    Unpremultiply(plain.Row(0), count);

    png_image image{.version = PNG_IMAGE_VERSION,
                    .width = png_uint_32(width),
                    .height = png_uint_32(height),
                    .format = PNG_FORMAT_RGBA,
                    .flags = PNG_IMAGE_FLAG_FAST};
    // An upper bound at first; writing replaces it with the true size, to which the string is then
    // cut. On failure the string is empty.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::string bytes(size, '\0');
    bytes.resize(png_image_write_to_memory(&image, bytes.data(), &size, 0, plain.Row(0), 0, nullptr) ? size : 0);
    return bytes;
}

Color Bitmap::At(int x, int y) const {
    // Places outside the picture give the nearest edge pixel. Set has no such limit, so its caller
    // must stay inside.
    const std::uint8_t* pixel = Row(std::clamp(y, 0, height - 1)) + std::clamp(x, 0, width - 1) * pixelBytes;
    const float alpha = pixel[3];
    if (alpha == 0) return {0, 0, 0, 0};
    // Dividing by alpha undoes the premultiplication, so bytes of 64 at alpha 128 give 0.5.
    return {pixel[0] / alpha, pixel[1] / alpha, pixel[2] / alpha, alpha / 255};
}

void Bitmap::Set(int x, int y, Color color) {
    std::uint8_t* pixel = Row(y) + x * pixelBytes;
    pixel[0] = ToByte(color.r * color.a);
    pixel[1] = ToByte(color.g * color.a);
    pixel[2] = ToByte(color.b * color.a);
    pixel[3] = ToByte(color.a);
}

std::vector<std::uint8_t> Bitmap::Opacity() const {
    std::vector<std::uint8_t> opacity(std::size_t(width) * height);
    CopyOpacity(Row(0), opacity.size(), opacity.data());
    return opacity;
}

Bitmap Bitmap::Halved() const {
    // Rounds up, so 5 pixels become 3, and a side of 1 stays 1. An odd last row is paired with
    // itself.
    Bitmap half = Unwritten((width + 1) / 2, (height + 1) / 2);
    for (int y = 0; y < half.height; ++y)
        HalveRow(Row(2 * y), Row(std::min(2 * y + 1, height - 1)), width, half.Row(y));
    return half;
}

Bitmap Bitmap::Extruded() const {
    Bitmap larger = Unwritten(width + 2, height + 2);
    for (int y = 0; y < larger.height; ++y) {
        // The first and last rows are taken twice, and each row repeats its end pixels, which
        // fills the corners too. Smooth sampling at the picture's edge then meets its own colours,
        // not a neighbour's. Needs at least one pixel each way.
        const std::uint8_t* from = Row(std::clamp(y - 1, 0, height - 1));
        std::uint8_t* to = larger.Row(y);
        std::memcpy(to, from, pixelBytes);
        std::memcpy(to + pixelBytes, from, std::size_t(width) * pixelBytes);
        std::memcpy(to + (width + 1) * pixelBytes, from + (width - 1) * pixelBytes, pixelBytes);
    }
    return larger;
}

} // namespace orvane
