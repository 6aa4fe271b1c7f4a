/*
 * Divides a page into shelves from top to bottom, with pictures side by side on each. Take splits
 * an empty shelf that is too high, and GiveBack joins empty neighbours again.
 */
#include "engine/draw/AtlasPage.h"

#include <algorithm>

namespace orvane {
namespace {

constexpr int shelfStep = 8; // Pictures of nearly the same height share a shelf.

} // namespace

// The leftmost gap, or the end of the last picture, where the caller must check the room. With
// pictures at 0 to 10 and 30 to 50, a width of 15 gives 10 and 25 gives 50.
int AtlasPage::Shelf::FindGap(int width) const {
    int gap = 0;
    for (const auto& [left, right] : pictures) {
        if (left - gap >= width) break;
        gap = right;
    }
    return gap;
}

std::optional<AtlasPage::Place> AtlasPage::Take(int width, int height) {
    const int newHeight = (height + shelfStep - 1) / shelfStep * shelfStep;
    // A new shelf is better than one that is half as high again as it need be.
    const auto cost = [&](const Shelf& shelf) { return shelf.pictures.empty() ? newHeight * 3 / 2 : shelf.height; };
    auto best = shelves.end();
    for (auto shelf = shelves.begin(); shelf != shelves.end(); ++shelf)
        if (shelf->height >= height && shelf->FindGap(width) + width <= side &&
            (best == shelves.end() || cost(*shelf) < cost(*best)))
            best = shelf;
    if (best == shelves.end()) return std::nullopt;

    if (best->pictures.empty() && best->height > newHeight) {
        const Shelf rest{best->top + newHeight, best->height - newHeight};
        best->height = newHeight;
        // Inserting invalidates iterators, so the shelf is found again from the new one behind it.
        best = std::prev(shelves.insert(std::next(best), rest));
    }
    const int left = best->FindGap(width);
    best->pictures[left] = left + width;
    return Place{left, best->top};
}

void AtlasPage::GiveBack(Place place) {
    auto shelf = std::ranges::find(shelves, place.top, &Shelf::top);
    shelf->pictures.erase(place.left);
    if (!shelf->pictures.empty()) return;

    // One step back is enough, as two empty shelves never adjoin.
    if (shelf != shelves.begin() && std::prev(shelf)->pictures.empty()) --shelf;
    for (auto next = std::next(shelf); next != shelves.end() && next->pictures.empty(); next = shelves.erase(next))
        shelf->height += next->height;
}

} // namespace orvane
