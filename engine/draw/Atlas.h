#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/Bitmap.h"

#include <memory>
#include <vector>

namespace orvane {

class Texture;

// A picture's place on a texture, which it keeps alive.
struct TextureRegion {
    std::shared_ptr<Texture> texture;
    Rect area; // In texture coordinates: `min` is the picture's lower left corner.

    bool operator==(const TextureRegion&) const = default;
};

// Packs pictures onto shared textures, shelf by shelf, so that they can be drawn in one go. When a page is full it
// begins another; the old one lives for as long as one of its regions does.
class Atlas {
public:
    static constexpr int pageSide = 1024;

    // A large picture gets a texture of its own.
    TextureRegion Add(const Bitmap& bitmap);
    int PagesBegun() const { return pagesBegun; }

private:
    struct Shelf {
        int top;
        int height;
        int used = 0;
    };

    Shelf* FindShelf(int width, int height);

    std::shared_ptr<Texture> page;
    std::vector<Shelf> shelves;
    int pagesBegun = 0;
};

} // namespace orvane
