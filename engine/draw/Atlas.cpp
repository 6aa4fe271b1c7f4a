/*
 * Places pictures, each with a border that repeats its edge pixels, on shared pages, or on a
 * texture of their own when a side exceeds half a page. A region's texture pointer keeps a
 * Tenancy, which keeps the page; the atlas itself refers to pages only weakly.
 */
#include "engine/draw/Atlas.h"

#include "engine/draw/AtlasPage.h"

#include <utility>

namespace orvane {
namespace {

constexpr int largestShared = AtlasPage::side / 2;

// Keeps the page, and a place on it.
class Tenancy {
public:
    Tenancy(std::shared_ptr<AtlasPage> page, AtlasPage::Place place) : page(std::move(page)), place(place) {}
    ~Tenancy() { page->GiveBack(place); }
    Tenancy(const Tenancy&) = delete;
    Tenancy& operator=(const Tenancy&) = delete;

private:
    std::shared_ptr<AtlasPage> page;
    AtlasPage::Place place;
};

TextureRegion Write(std::shared_ptr<Texture> texture, AtlasPage::Place place, Bitmap extruded) {
    const float width = texture->Width();
    const float height = texture->Height();
    const auto [x, y] = place;
    // Leaves out the border, and swaps top and bottom: a 10 by 10 picture at {0, 0} of a 1024 page
    // runs from (1, 11) to (11, 1), each divided by 1024.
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
        return Write(std::make_shared<Texture>(width, height), {0, 0}, std::move(extruded));

    std::erase_if(pages, [](const auto& known) { return known.expired(); });
    std::shared_ptr<AtlasPage> page;
    std::optional<AtlasPage::Place> place;
    for (auto known = pages.begin(); known != pages.end() && !place; ++known) {
        page = known->lock();
        place = page->Take(width, height);
    }
    if (!place) {
        page = std::make_shared<AtlasPage>();
        pages.push_back(page);
        place = page->Take(width, height);
    }
    const auto tenancy = std::make_shared<Tenancy>(page, *place);
    // Points to the texture but owns the tenancy, so the last copy gives the place back.
    return Write({tenancy, &page->texture}, *place, std::move(extruded));
}

} // namespace orvane
