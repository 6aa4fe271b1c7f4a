/*
 * Finds for each part that hears presses its whole extent and the extent left free by what lies
 * over it. The constructor lays the items in the given order onto a grid of cells, each holding
 * the hearer laid last, then reads the grid back to gather the free cells. Of only looks the
 * result up.
 */
#include "tests/support/TouchMap.h"

#include "engine/scene/Node.h"
#include "engine/scene/World.h"
#include "engine/ui/PointerEvents.h"
#include "tests/support/Sight.h"

namespace orvane::test {
namespace {

constexpr int step = 8;
constexpr int columns = int(canvasSize.x) / step + 1;
constexpr int rows = int(canvasSize.y) / step + 1;

Rect CellAt(int column, int row) {
    const Vec2 corner = Vec2{float(column), float(row)} * step - canvasSize / 2;
    return {corner, corner + Vec2{step, step}};
}

// Reverses CellAt: 20 units from the left edge is 20 / 8, column 2, which spans 16 to 24. Places
// beyond the canvas fall into the outermost cell.
int CellOf(float place, float length, int count) {
    return std::clamp(int((place + length / 2) / step), 0, count - 1);
}

// The part that hears a press on this one, as `PointerEvents` finds it.
const Node* HearerOf(const Node& node) {
    for (const Node* above = &node; above; above = above->Parent())
        for (const auto& component : above->Components())
            if (component->IsActive() && dynamic_cast<const PressReceiver*>(component.get())) return above;
    return nullptr;
}

} // namespace

TouchMap::TouchMap(const std::vector<DrawItem>& items) : pressed(std::size_t(columns) * rows) {
    // A transform with determinant 0 has no inverse, which Lay needs.
    for (const DrawItem& item : items)
        if (item.drawable->CatchesTouches() && item.state.toCanvas.Determinant() != 0) Lay(item);
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            if (const Node* hearer = pressed[std::size_t(row) * columns + column]) {
                Rect& free = reaches[hearer].free;
                // Grows to the smallest rectangle around the free cells, which may thus also
                // enclose covered ones.
                free = Around(free, CellAt(column, row));
            }
}

const TouchMap::Reach* TouchMap::Of(const Node& button) const {
    const auto found = reaches.find(&button);
    return found == reaches.end() ? nullptr : &found->second;
}

void TouchMap::Lay(const DrawItem& item) {
    const Node& node = item.drawable->GetNode();
    const Rect place = item.state.toCanvas.Bounds(node.LocalRect()).Intersection(item.state.clip);
    if (place.IsEmpty()) return;
    const Node* hearer = HearerOf(node);
    if (hearer) reaches[hearer].whole = Around(reaches[hearer].whole, place);

    const Transform toLocal = item.state.toCanvas.Inverse();
    const int lastColumn = CellOf(place.max.x, canvasSize.x, columns);
    const int lastRow = CellOf(place.max.y, canvasSize.y, rows);
    for (int row = CellOf(place.min.y, canvasSize.y, rows); row <= lastRow; ++row) {
        for (int column = CellOf(place.min.x, canvasSize.x, columns); column <= lastColumn; ++column) {
            const Vec2 middle = CellAt(column, row).Center();
            // A cell goes by its middle alone, tested in the item's own space for its true shape.
            // A null hearer is written too: such an item takes touches from those below, though
            // nothing hears them.
            if (place.Contains(middle) && item.drawable->Contains(toLocal.Apply(middle)))
                pressed[std::size_t(row) * columns + column] = hearer;
        }
    }
}

} // namespace orvane::test
