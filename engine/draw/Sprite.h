#pragma once

#include "engine/base/Geometry.h"
#include "engine/data/SharedBytes.h"

#include <expected>
#include <memory>
#include <string>
#include <string_view>

namespace orvane {

class Bitmap;
class Sprite;
class SpritePixels;

// A sprite stays valid for whoever holds it, also after its archive was closed.
using SpritePtr = std::shared_ptr<const Sprite>;

// The margins of a picture that keep their size while the rest stretches, in units.
struct Slices {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;

    bool operator==(const Slices&) const = default;
};

// A picture. Its size is known at once; its pixels are decoded and packed into an atlas when it is first drawn.
class Sprite {
public:
    static constexpr std::string_view extension = ".png";

    // `file` gives the sprite its name and stands in messages. A text chunk "slices" holds the margins.
    static std::expected<SpritePtr, std::string> FromPng(SharedBytes png, std::string file);
    static std::expected<SpritePtr, std::string> FromPng(std::string png, std::string file) {
        return FromPng(SharedBytes::Of(std::move(png)), std::move(file));
    }
    template <class File> static auto Decode(const File& file) {
        return FromPng(SharedBytes{file.bytes, file.storage}, file.path);
    }
    static std::shared_ptr<Sprite> FromBitmap(Bitmap bitmap, std::string name, Slices slices = {});

    // From the open archives. A missing one is logged once and gives a placeholder; an empty name gives null.
    static SpritePtr Named(std::string_view name);

    const std::string& Name() const { return name; }
    Vec2 Size() const { return size; } // One unit a pixel.
    const Slices& GetSlices() const { return slices; }
    bool IsPlaceholder() const { return placeholder; }

    // The opacity at a share of its width and height, from the lower left corner.
    float AlphaAt(Vec2 share) const;
    SpritePixels& Pixels() const { return *pixels; }

    ~Sprite();

private:
    Sprite();

    std::string name;
    Vec2 size;
    Slices slices;
    bool placeholder = false;
    std::shared_ptr<SpritePixels> pixels; // Placeholders of one colour share them.
};

} // namespace orvane
