#pragma once

#include "engine/draw/Texture.h"

#include <map>
#include <optional>

namespace orvane {

// A texture that pictures share. They stand on shelves; what lies between two pictures or shelves can be taken again.
class AtlasPage {
public:
    static constexpr int side = 1024;

    // The upper left corner of a place, in pixels.
    struct Place {
        int left;
        int top;
    };

    AtlasPage() : texture(side, side) {}

    std::optional<Place> Take(int width, int height);
    void GiveBack(Place place);

    Texture texture;

private:
    struct Shelf {
        int FindGap(int width) const;

        int top;
        int height;
        std::map<int, int> pictures = {}; // The right edge of each by its left one.
    };

    // Together they fill the page, without two empty ones side by side.
    std::vector<Shelf> shelves{{0, side}};
};

} // namespace orvane
