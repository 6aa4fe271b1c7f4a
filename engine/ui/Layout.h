#pragma once

#include "engine/scene/Node.h"

namespace orvane {

// Free space along the four sides of a rectangle, in units.
struct Padding {
    float left = 0;
    float right = 0;
    float top = 0;
    float bottom = 0;
};

// Keeps its node out of the parent's layout.
class IgnoreLayout : public Component {};

// Places the active children of its node, in their order, whenever they or the node change.
class Layout : public Component {
public:
    Vec2 Spacing() const { return spacing; }

    void Read(const Attributes& attributes) override;
    void OnCreate() override { RequestLayout(); }
    void OnEnable() override { RequestLayout(); }
    void OnShapeChanged() override { RequestLayout(); }

protected:
    std::vector<Node*> Items() const;
    // The node's rectangle without the padding.
    Rect Inside() const;
    // Sizes the node around `content` on the chosen axes, if it is to fit.
    void Fit(Vec2 content, bool width, bool height);
    // The upper left corner of a block of that size, aligned in `room`.
    Vec2 Aligned(const Rect& room, Vec2 size) const;
    static void Place(Node& item, Vec2 upperLeft, Vec2 size);

private:
    Padding padding;
    Vec2 spacing;
    Vec2 alignment{0, 1};     // Where the children gather when there is room to spare: at first in the upper left.
    bool fitsContent = false; // The node is as long as its children need, in the direction in which they follow.
};

// Gives all children one size and fills rows with them from the upper left; with a fixed number of rows, columns.
class GridLayout : public Layout {
public:
    void Read(const Attributes& attributes) override;
    void OnLayout() override;

private:
    int CellsPerLine() const;

    Vec2 cellSize{100, 100};
    int columns = 0; // With neither fixed, a row has as many cells as fit.
    int rows = 0;
};

// Puts the children one after another, each at its own size.
class LineLayout : public Layout {
public:
    void Read(const Attributes& attributes) override;
    void OnLayout() override;

protected:
    explicit LineLayout(bool vertical) : vertical(vertical) {}

private:
    bool vertical;
    bool stretch = false; // Every child is as broad as the line: as wide as a column, as high as a row.
};

// From the top down.
class VerticalLayout : public LineLayout {
public:
    VerticalLayout() : LineLayout(true) {}
};

// From left to right.
class HorizontalLayout : public LineLayout {
public:
    HorizontalLayout() : LineLayout(false) {}
};

} // namespace orvane
