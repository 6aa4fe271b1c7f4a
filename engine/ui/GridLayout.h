#pragma once

#include "engine/ui/Layout.h"

namespace orvane {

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

} // namespace orvane
