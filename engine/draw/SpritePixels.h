#pragma once

#include "engine/data/SharedBytes.h"
#include "engine/draw/Atlas.h"
#include "engine/jobs/Job.h"

#include <expected>
#include <optional>

namespace orvane {

// The costly side of a sprite, made when it is first drawn: its place in the atlas, smaller versions that stay smooth
// when it is drawn small, and the patches of it that are not transparent, which alone are worth drawing.
class SpritePixels {
public:
    struct Version {
        TextureRegion region;
        Rect bounds;               // Round all patches. These are shares from the lower left corner.
        std::vector<Rect> patches; // Empty when it is wholly transparent.
        Rect solid;                // An opaque part round the middle, or empty.
    };

    // For a program that draws every frame: from now on large pictures are decoded beside the main thread, from the
    // moment in which a sprite is made of them. Tests draw few of theirs, and would decode the others in vain.
    static void DecodeAhead(bool on = true);

    SpritePixels(SharedBytes png, std::string file, Vec2 size);
    explicit SpritePixels(Bitmap bitmap)
        : size{float(bitmap.Width()), float(bitmap.Height())}, made(std::move(bitmap)) {}
    ~SpritePixels();
    SpritePixels(const SpritePixels&) = delete;
    SpritePixels& operator=(const SpritePixels&) = delete;

    // The version to draw when one of the sprite's pixels covers `scale` pixels of the screen. Nothing shows while the
    // frame has decoded enough others.
    const Version& ForScale(float scale);
    // The opacity at a share of its width and height, from the lower left corner. The first call decodes the picture
    // once more; while the frame has decoded enough others, nothing is there.
    float AlphaAt(Vec2 share);

private:
    static constexpr int versionCount = 5;

    float PixelCount() const { return size.x * size.y; }
    std::expected<Bitmap, std::string> Unpack();
    Bitmap Decode();
    void Make(int halvings);

    static inline bool decodesAhead = false;
    static inline std::int64_t pixelsAhead = 0; // That nobody has asked for yet.

    SharedBytes png;
    std::string file;
    Vec2 size;
    std::optional<Bitmap> made;                    // What it was made of, if that is no file.
    std::vector<std::uint8_t> opacity;             // Of each pixel of a file, once somebody has asked.
    std::optional<Version> versions[versionCount]; // Each half as large as the one before.
    std::optional<Job<std::expected<Bitmap, std::string>>> ahead;
};

} // namespace orvane
