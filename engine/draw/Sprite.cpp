/*
 * Makes sprites from PNG bytes, from bitmaps or by name. FromPng first reads the chunk outline for
 * the size and the slices, then hands the bytes to SpritePixels, which sees to the decoding. Named
 * asks the AssetLibrary and falls back to a drawn plate. The Placeholders service keeps these, so
 * that a name gets the same placeholder each time and names of one colour share their pixels.
 */
#include "engine/draw/Sprite.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Services.h"
#include "engine/data/AssetLibrary.h"
#include "engine/draw/PictureSize.h"
#include "engine/draw/SpritePixels.h"

#include <cstdio>
#include <filesystem>
#include <map>

namespace orvane {
namespace {

using namespace std::string_view_literals;

struct PngOutline {
    Vec2 size;
    Slices slices;
};

// Walks over the chunks without unpacking any, which finds most damage and costs next to nothing.
std::expected<PngOutline, std::string> ReadOutline(std::string_view png) {
    constexpr auto signature = "\x89PNG\r\n\x1a\n"sv;
    constexpr auto slicesKey = "slices\0"sv;
    constexpr std::size_t frameBytes = 12; // Length and type before a chunk's data, the checksum after it.
    if (!png.starts_with(signature)) return std::unexpected("byte 0: not a PNG picture");

    PngOutline outline;
    // Each round takes one chunk and moves on by at least 12 bytes, until IEND or a problem. The
    // length is checked before the step, so `at` never passes the end and substr cannot throw.
    for (std::size_t at = signature.size();;) {
        const std::string_view rest = png.substr(at);
        const auto problem = [at](std::string_view what) {
            return std::unexpected(fmt::format("byte {}: {}", at, what));
        };
        const std::size_t length = BigEndian(rest.substr(0, 4));
        // The size test must come first: with fewer than 12 bytes left the subtraction would wrap
        // round and let any length pass.
        if (rest.size() < frameBytes || length > rest.size() - frameBytes) return problem("the picture is cut short");
        const std::string_view type = rest.substr(4, 4);
        const std::string_view data = rest.substr(8, length);
        // The header must be the first chunk, so the size is known before any slices are measured
        // against it.
        if (at == signature.size()) {
            if (type != "IHDR" || data.size() < 8) return problem("the picture has no header");
            outline.size = {float(BigEndian(data.substr(0, 4))), float(BigEndian(data.substr(4, 4)))};
            const auto [least, most] = std::minmax(outline.size.x, outline.size.y);
            if (least < 1) return problem("the picture is empty");
            if (!IsReasonableSize(std::uint64_t(least), std::uint64_t(most)))
                return problem(fmt::format("the picture is too large: it has more than {} pixels", mostPixels));
        } else if (type == "tEXt" && data.starts_with(slicesKey)) {
            int left, top, right, bottom;
            const std::string numbers(data.substr(slicesKey.size()));
            // Five digits at most keep the sums far from overflow. In a picture 64 wide, 20 and 44
            // pass as left and right, 20 and 45 do not.
            if (std::sscanf(numbers.c_str(), "%5d %5d %5d %5d", &left, &top, &right, &bottom) != 4 ||
                std::min({left, top, right, bottom}) < 0 || left + right > outline.size.x ||
                top + bottom > outline.size.y)
                return problem("the slices are not four margins that fit the picture");
            outline.slices = {float(left), float(top), float(right), float(bottom)};
        } else if (type == "zTXt" || type == "iTXt" || type == "iCCP") {
            return problem("the picture has packed texts, which could unpack to gigabytes");
        } else if (type == "IEND") {
            return outline;
        }
        at += frameBytes + data.size();
    }
}

// A rounded plate with a darker rim, in a soft colour.
Bitmap DrawPlaceholder(std::size_t degrees, int side, float corner) {
    const float hue = degrees / 57.3f;
    const Color fill{0.74f + 0.14f * std::cos(hue), 0.76f + 0.12f * std::cos(hue + 2.1f),
                     0.82f + 0.14f * std::cos(hue + 4.2f)};
    const Color rim = fill * Color{0.7f, 0.7f, 0.78f};
    // How far a pixel's centre lies outside the core, along one axis. With side 64 and corner 12
    // the core reaches 20 from the middle, so pixel 0 gives 31.5 - 20 = 11.5 and pixel 32 gives 0.
    const auto beyondCore = [&](int at) {
        return std::max(std::abs(at + 0.5f - side / 2.f) - (side / 2.f - corner), 0.f);
    };

    Bitmap bitmap(side, side);
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            // Depth inside the rounded edge: 12 - 11.5 = 0.5 at the middle of a side, an opaque
            // rim pixel, and about -4.3 at the very corner, which is clear. Along the sides the
            // rim is two pixels wide.
            const float depth = corner - Vec2{beyondCore(x), beyondCore(y)}.Length();
            bitmap.Set(x, y, (depth < 2.5f ? rim : fill).WithAlpha(std::clamp(depth + 0.5f, 0.f, 1.f)));
        }
    }
    return bitmap;
}

struct Placeholders {
    std::map<std::string, SpritePtr, std::less<>> byName;
    std::map<std::size_t, std::shared_ptr<SpritePixels>> byDegrees; // Of the colour, which the name decides.
};

} // namespace

Sprite::Sprite() = default;
Sprite::~Sprite() = default;

std::expected<SpritePtr, std::string> Sprite::FromPng(SharedBytes png, std::string file) {
    const auto outline = ReadOutline(png.view);
    if (!outline) return std::unexpected(fmt::format("{}: {}", file, outline.error()));

    const std::shared_ptr<Sprite> sprite(new Sprite);
    sprite->name = std::filesystem::path(file).stem();
    sprite->size = outline->size;
    sprite->slices = outline->slices;
    // Last, for it moves away the bytes and the file name that the steps above read.
    sprite->pixels = std::make_unique<SpritePixels>(std::move(png), std::move(file), sprite->size);
    return sprite;
}

std::shared_ptr<Sprite> Sprite::FromBitmap(Bitmap bitmap, std::string name, Slices slices) {
    const std::shared_ptr<Sprite> sprite(new Sprite);
    sprite->name = std::move(name);
    sprite->size = {float(bitmap.Width()), float(bitmap.Height())};
    sprite->slices = slices;
    sprite->pixels = std::make_unique<SpritePixels>(std::move(bitmap));
    return sprite;
}

SpritePtr Sprite::Named(std::string_view name) {
    if (name.empty()) return nullptr;
    // Asked each time, before the placeholders, so a sprite whose archive opens later replaces its
    // placeholder for new callers.
    if (SpritePtr sprite = AssetLibrary::Find<Sprite>(name)) return sprite;

    auto& [byName, byDegrees] = Service<Placeholders>();
    // A new entry starts out null, so what follows, with its message, runs once for each name.
    SpritePtr& placeholder = byName[std::string(name)];
    if (placeholder) return placeholder;
    // Of a damaged one its archive has said what is wrong.
    if (!AssetLibrary::Has<Sprite>(name)) Log::Error("No open archive holds the sprite \"{}\"", name);
    constexpr int side = 64;
    constexpr float corner = 12;
    // Names that fall on the same of the 360 degrees share one plate.
    const std::size_t degrees = std::hash<std::string_view>{}(name) % 360;
    std::shared_ptr<SpritePixels>& plate = byDegrees[degrees];
    if (!plate) plate = std::make_shared<SpritePixels>(DrawPlaceholder(degrees, side, corner));

    const std::shared_ptr<Sprite> made(new Sprite);
    made->name = name;
    made->size = {side, side};
    made->slices = {corner, corner, corner, corner};
    made->placeholder = true;
    made->pixels = plate;
    return placeholder = made;
}

float Sprite::AlphaAt(Vec2 share) const {
    return pixels->AlphaAt(share);
}

} // namespace orvane
