#pragma once

#include "engine/base/Handle.h"
#include "engine/scene/Part.h"

#include <vector>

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

// A dot for each page, of which one is lit. The dots are copies of a model with the parts "On" and "Off", named "0",
// "1" and so on; the layout of their row places them.
class PageDots {
public:
    // Shows nothing, whatever it is told.
    PageDots() = default;
    // Hides the model.
    PageDots(Node& model, Node& row);

    int Count() const { return static_cast<int>(dots.size()); }
    void SetCount(int pages);
    void SetCurrent(int page);
    Node& DotAt(int page) const;

private:
    Handle<Node> model;
    Handle<Node> row;
    std::vector<Handle<CommonMapPagePeriod>> dots;
};

} // namespace orvane
