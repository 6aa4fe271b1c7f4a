#include "engine/draw/SpritePixels.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/draw/FreshPixels.h"

#include <malloc.h>

#include <cstring>

namespace orvane {
namespace {

constexpr int cellSide = 32;
constexpr int leastTrimmedPixels = 160 * 160;
constexpr float leastPixelsAhead = 200 * 200;      // Decoding fewer takes less than a millisecond.
constexpr std::int64_t mostPixelsAhead = 48 << 20; // All that a battle of the sample has open comes to less.
// Below this scale the smoothing of the device begins to skip pixels, and edges flicker.
constexpr float leastSmoothScale = 0.55f;

struct SpriteAtlas : Atlas {};

// Smoothing reaches one pixel beyond the cell.
bool IsCellEmpty(const Bitmap& bitmap, int x, int y) {
    static constexpr std::uint32_t nothing[cellSide + 2]{};
    const int left = std::max(x - 1, 0);
    const int right = std::min(x + cellSide + 1, bitmap.Width());
    const int bottom = std::min(y + cellSide + 1, bitmap.Height());
    for (int row = std::max(y - 1, 0); row < bottom; ++row)
        if (std::memcmp(bitmap.Row(row) + left * 4, nothing, (right - left) * 4) != 0) return false;
    return true;
}

// A patch that goes on one of the same width above it lengthens that one.
void AddPatch(std::vector<Rect>& patches, const Rect& patch) {
    const auto above = std::ranges::find_if(patches, [&](const Rect& other) {
        return other.min.x == patch.min.x && other.max.x == patch.max.x && other.min.y == patch.max.y;
    });
    if (above == patches.end())
        patches.push_back(patch);
    else
        above->min.y = patch.min.y;
}

std::vector<Rect> FindPatches(const Bitmap& bitmap) {
    const int width = bitmap.Width();
    const int height = bitmap.Height();
    if (width * height < leastTrimmedPixels) return {{{0, 0}, {1, 1}}};

    const auto share = [&](int x, int y) {
        return Vec2{float(std::min(x, width)) / width, 1 - float(std::min(y, height)) / height};
    };
    std::vector<Rect> patches;
    for (int y = 0; y < height; y += cellSide) {
        for (int x = 0; x < width; x += cellSide) {
            const int left = x;
            while (x < width && !IsCellEmpty(bitmap, x, y)) x += cellSide;
            if (x > left) AddPatch(patches, {share(left, y + cellSide), share(x, y)});
        }
    }
    return patches;
}

// Grows from the middle, by a row or a column at a time, for as long as it meets nothing transparent.
Rect FindSolid(const Bitmap& bitmap) {
    const auto isOpaque = [&](int left, int top, int right, int bottom) {
        for (int y = top; y < bottom; ++y)
            for (int x = left; x < right; ++x)
                if (bitmap.Row(y)[x * 4 + 3] != 255) return false;
        return true;
    };
    int left = bitmap.Width() / 2, right = left, top = bitmap.Height() / 2, bottom = top;
    if (!isOpaque(left, top, ++right, ++bottom)) return {};
    for (bool grows = true; grows;) {
        grows = false;
        if (left > 0 && isOpaque(left - 1, top, left, bottom)) --left, grows = true;
        if (right < bitmap.Width() && isOpaque(right, top, right + 1, bottom)) ++right, grows = true;
        if (top > 0 && isOpaque(left, top - 1, right, top)) --top, grows = true;
        if (bottom < bitmap.Height() && isOpaque(left, bottom, right, bottom + 1)) ++bottom, grows = true;
    }
    const Vec2 size{float(bitmap.Width()), float(bitmap.Height())};
    return {{left / size.x, 1 - bottom / size.y}, {right / size.x, 1 - top / size.y}};
}

SpritePixels::Version MakeVersion(const Bitmap& bitmap) {
    SpritePixels::Version version{
        Service<SpriteAtlas>().Add(bitmap), {{1, 1}, {0, 0}}, FindPatches(bitmap), FindSolid(bitmap)};
    Rect& bounds = version.bounds;
    for (const Rect& patch : version.patches)
        bounds = {{std::min(bounds.min.x, patch.min.x), std::min(bounds.min.y, patch.min.y)},
                  {std::max(bounds.max.x, patch.max.x), std::max(bounds.max.y, patch.max.y)}};
    return version;
}

struct Blank {
    const SpritePixels::Version version = MakeVersion(Bitmap(1, 1));
};

} // namespace

void SpritePixels::DecodeAhead(bool on) {
    decodesAhead = on;
    if (!on) return;
    // Pictures get pages of their own, which go back at once. Otherwise each thread's heap would keep room for them.
    mallopt(M_MMAP_THRESHOLD, 256 * 1024);
    // Setting the one stops the other from adapting. Without a graphics card the driver takes memory for each texture
    // that changes and frees it after the picture; given back to the system each time, it would cost more than to draw.
    mallopt(M_TRIM_THRESHOLD, 64 * 1024 * 1024);
}

SpritePixels::SpritePixels(SharedBytes png, std::string file, Vec2 size)
    : png(std::move(png)), file(std::move(file)), size(size) {
    if (!decodesAhead || PixelCount() < leastPixelsAhead || pixelsAhead > mostPixelsAhead) return;
    pixelsAhead += std::int64_t(PixelCount());
    ahead.emplace(Workplace::Pictures, [bytes = this->png] { return Bitmap::FromPng(bytes.view); });
}

SpritePixels::~SpritePixels() {
    if (ahead) pixelsAhead -= std::int64_t(PixelCount());
}

const SpritePixels::Version& SpritePixels::ForScale(float scale) {
    int halvings = 0;
    for (; scale < leastSmoothScale && halvings + 1 < versionCount; scale *= 2) ++halvings;
    if (!versions[halvings]) {
        if (!FreshPixels::Take(PixelCount())) return Service<Blank>().version;
        Make(halvings);
    }
    return *versions[halvings];
}

float SpritePixels::AlphaAt(Vec2 share) {
    const int x = std::clamp(int(share.x * size.x), 0, int(size.x) - 1);
    const int y = std::clamp(int((1 - share.y) * size.y), 0, int(size.y) - 1);
    if (made) return made->At(x, y).a;
    if (opacity.empty()) {
        if (!FreshPixels::Take(PixelCount())) return 0;
        const auto bitmap = Unpack();
        if (!bitmap) Log::Error("テクスチャの読み込みができません。 {}: {}", file, bitmap.error());
        opacity = bitmap ? bitmap->Opacity() : std::vector<std::uint8_t>(std::size_t(PixelCount()));
    }
    return opacity[y * std::size_t(size.x) + x] / 255.f;
}

std::expected<Bitmap, std::string> SpritePixels::Unpack() {
    if (!ahead) return Bitmap::FromPng(png.view);
    pixelsAhead -= std::int64_t(PixelCount());
    const auto decoding = *std::exchange(ahead, std::nullopt);
    return std::move(decoding.Finish());
}

Bitmap SpritePixels::Decode() {
    auto bitmap = Unpack();
    if (bitmap) return std::move(*bitmap);
    Log::ErrorOnce(fmt::format("{}: damaged picture data: {}", file, bitmap.error()));
    return Bitmap(1, 1);
}

void SpritePixels::Make(int halvings) {
    const Bitmap decoded = made ? Bitmap() : Decode();
    const Bitmap& full = made ? *made : decoded;
    if (halvings == 0) {
        versions[0] = MakeVersion(full);
        return;
    }
    // All the small ones at once: a sprite that grows out of nothing would otherwise be decoded for each.
    Bitmap half;
    for (int index = 1; index < versionCount; ++index) {
        half = (index == 1 ? full : half).Halved();
        versions[index] = MakeVersion(half);
    }
}

} // namespace orvane
