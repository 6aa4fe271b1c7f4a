#include "engine/draw/Atlas.h"

#include "engine/draw/Texture.h"

#include <utility>

namespace orvane {
namespace {

constexpr int largestShared = Atlas::pageSide / 2;
constexpr int shelfStep = 8; // Pictures of nearly the same height share a shelf.

TextureRegion Place(std::shared_ptr<Texture> texture, int x, int y, Bitmap extruded) {
    const float width = texture->Width();
    const float height = texture->Height();
    const Rect area{{(x + 1) / width, (y + extruded.Height() - 1) / height},
                    {(x + extruded.Width() - 1) / width, (y + 1) / height}};
    texture->Write(x, y, std::move(extruded));
    return {std::move(texture), area};
}

} // namespace

TextureRegion Atlas::Add(const Bitmap& bitmap) {
    Bitmap extruded = bitmap.Extruded();
    const int width = extruded.Width();
    const int height = extruded.Height();
    if (width > largestShared || height > largestShared)
        return Place(std::make_shared<Texture>(width, height), 0, 0, std::move(extruded));

    Shelf* shelf = page ? FindShelf(width, height) : nullptr;
    if (!shelf) {
        page = std::make_shared<Texture>(pageSide, pageSide);
        shelves.clear();
        ++pagesBegun;
        shelf = FindShelf(width, height);
    }
    const int left = std::exchange(shelf->used, shelf->used + width);
    return Place(page, left, shelf->top, std::move(extruded));
}

Atlas::Shelf* Atlas::FindShelf(int width, int height) {
    Shelf* best = nullptr;
    for (Shelf& shelf : shelves)
        if (shelf.height >= height && shelf.used + width <= pageSide && (!best || shelf.height < best->height))
            best = &shelf;

    const int top = shelves.empty() ? 0 : shelves.back().top + shelves.back().height;
    const int newHeight = (height + shelfStep - 1) / shelfStep * shelfStep;
    const bool bestIsSnug = best && best->height <= newHeight * 3 / 2;
    if (bestIsSnug || top + newHeight > pageSide) return best;
    return &shelves.emplace_back(Shelf{top, newHeight});
}

} // namespace orvane
