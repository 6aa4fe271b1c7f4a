/*
 * Lays the active children out as equal cells: it works out how many fit in a line, measures the
 * whole block, resizes the node if asked to, and then places each child by its index.
 */
#include "engine/ui/GridLayout.h"

#include "engine/scene/ElementType.h"

namespace orvane {

namespace {
const auto gridLayoutElement = ElementType::Behaviour<GridLayout>("GridLayout");
}

void GridLayout::Read(const Attributes& attributes) {
    Layout::Read(attributes);
    cellSize = attributes.Vector("cell", cellSize);
    columns = attributes.Int("columns");
    rows = attributes.Int("rows");
}

int GridLayout::CellsPerLine() const {
    if (rows > 0) return rows;
    if (columns > 0) return columns;
    constexpr float rounding = 0.001f; // Cells that fit exactly must not lose their place to it.
    // The last cell has no gap after it, so the width is counted with one spacing more: 320 wide
    // with cells of 100 and gaps of 10 gives 330 / 110 = 3.
    const float fitting = (Inside().Width() + Spacing().x + rounding) / std::max(cellSize.x + Spacing().x, 1.f);
    return fitting > 1 ? static_cast<int>(std::min(fitting, 1e6f)) : 1;
}

void GridLayout::OnLayout() {
    if (!IsEnabled()) return;
    const std::vector<Node*> items = Items();
    const int count = static_cast<int>(items.size());
    const int perLine = CellsPerLine();
    const bool byColumn = rows > 0;
    const auto onGrid = [&](float inLine, float line) { return byColumn ? Vec2{line, inLine} : Vec2{inLine, line}; };

    const Vec2 step = cellSize + Spacing();
    const Vec2 cells = onGrid(std::min(count, perLine), count / perLine + (count % perLine > 0));
    const Vec2 block = count > 0 ? cells * step - Spacing() : Vec2{};
    // This may resize the node, so it must come before Inside() is read for the corner.
    Fit(block, byColumn, !byColumn);

    const Vec2 corner = Aligned(Inside(), block);
    for (int index = 0; index < count; ++index)
        Place(*items[index], corner + onGrid(index % perLine, index / perLine) * Vec2{step.x, -step.y}, cellSize);
}

} // namespace orvane
