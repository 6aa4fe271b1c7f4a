#pragma once

#include "engine/draw/DrawOrder.h"

#include <vector>

namespace orvane::test {

// The smallest rectangle round both; an empty one does not count.
Rect Around(const Rect& one, const Rect& other);

// What a player sees of the things that are drawn now, as far as that can be told without drawing them.
class Sight {
public:
    Sight() : items(DrawOrder::Collect()) {}

    const std::vector<DrawItem>& Items() const { return items; }

    // How much of an item shows at a point of the canvas, from 0 to 1: it may be faint, clipped or covered.
    float Visibility(std::size_t index, Vec2 point) const;

    // The first thing that hides an item at a point of the canvas where it would show; null when none does.
    const Drawable* CoverAt(std::size_t index, Vec2 point) const;

    // The places, on the canvas, of the single pieces that an item is drawn with: of a text, its letters.
    std::vector<Rect> Pieces(std::size_t index) const;

private:
    std::vector<DrawItem> items; // From back to front.
};

} // namespace orvane::test
