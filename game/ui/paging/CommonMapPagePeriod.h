#pragma once

#include "engine/scene/Part.h"

namespace orvane {

// One dot of a page indicator: its child "On" shows for its own page, "Off" for all others.
class CommonMapPagePeriod : public Component {
public:
    void Initialize(int pageOfDot) {
        page = pageOfDot;
        on = Part<Node>(GetNode(), "On");
        off = Part<Node>(GetNode(), "Off");
    }
    void Set(int currentPage) {
        on.SetActive(currentPage == page);
        off.SetActive(currentPage != page);
    }

private:
    int page = 0;
    Part<Node> on;
    Part<Node> off;
};

} // namespace orvane
