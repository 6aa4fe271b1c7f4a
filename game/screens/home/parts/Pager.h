#pragma once

#include "engine/scene/Part.h"

namespace orvane {

// The row of dots under the banners, one of which is lit.
class Pager {
public:
    Pager() = default;
    // `first` is copied for the others. The row is centred on its place.
    Pager(Node& first, int count);

    void SetPage(int page);

    struct Dot {
        Part<Node> on{"dotOn"};
        Part<Node> off{"dotOff"};
    };

private:
    std::vector<Dot> dots;
};

} // namespace orvane
