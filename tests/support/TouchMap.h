#pragma once

#include "engine/draw/DrawOrder.h"

#include <map>
#include <vector>

namespace orvane::test {

// Which part a finger would press at each place of a grid over the canvas.
class TouchMap {
public:
    explicit TouchMap(const std::vector<DrawItem>& items);

    struct Reach {
        Rect whole; // Round all that belongs to the button and shows, covered or not.
        Rect free;  // Round the places where a finger presses it; empty when there is none.
    };
    // Null when nothing of the button can be touched.
    const Reach* Of(const Node& button) const;

private:
    void Lay(const DrawItem& item);

    // The part that hears a press on each place.
    std::vector<const Node*> pressed;
    std::map<const Node*, Reach> reaches;
};

} // namespace orvane::test
