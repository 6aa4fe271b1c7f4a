#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/Bitmap.h"

#include <memory>
#include <vector>

namespace orvane {

class AtlasPage;
class Texture;

// A picture's place on a texture. While a copy of it lives, so does the texture, and nobody else gets the place.
struct TextureRegion {
    std::shared_ptr<Texture> texture;
    Rect area; // In texture coordinates: `min` is the picture's lower left corner.

    bool operator==(const TextureRegion&) const = default;
};

// Packs pictures onto shared textures, its pages, so that they can be drawn in one go. It takes a new page when all are
// full; each lives for as long as one of its regions does.
class Atlas {
public:
    // A large picture gets a texture of its own.
    TextureRegion Add(const Bitmap& bitmap);
    std::size_t PageCount() const { return pages.size(); }

private:
    std::vector<std::weak_ptr<AtlasPage>> pages;
};

} // namespace orvane
