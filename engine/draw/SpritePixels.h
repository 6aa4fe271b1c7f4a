#pragma once

#include "engine/draw/Atlas.h"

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
    };

    SpritePixels(std::string png, std::string file) : png(std::move(png)), file(std::move(file)) {}
    explicit SpritePixels(Bitmap bitmap) : kept(std::move(bitmap)) {}

    // The version to draw when one of the sprite's pixels covers `scale` pixels of the screen.
    const Version& ForScale(float scale);
    // Decodes the picture and keeps it in memory.
    const Bitmap& Keep();

private:
    static constexpr int versionCount = 5;

    Bitmap Decode() const;
    void Make(int halvings);

    std::string png;
    std::string file;
    std::optional<Bitmap> kept;
    std::optional<Version> versions[versionCount]; // Each half as large as the one before.
};

} // namespace orvane
