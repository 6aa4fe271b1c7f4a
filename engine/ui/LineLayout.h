#pragma once

#include "engine/ui/Layout.h"

namespace orvane {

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
