/*
 * Arranges a node's children in a grid or a line. Each OnLayout gathers the items, measures the
 * block they need, lets Fit resize the node, and only then reads Inside and aligns the block in
 * it. Positions are upper left corners with y growing upwards, so going down a line subtracts.
 * Place turns such a corner into the position of the item's pivot.
 */
#include "engine/ui/Layout.h"

#include "engine/scene/ElementType.h"

namespace orvane {
namespace {

const auto ignoreLayoutElement = ElementType::Behaviour<IgnoreLayout>("IgnoreLayout");
const auto gridLayoutElement = ElementType::Behaviour<GridLayout>("GridLayout");
const auto verticalElement = ElementType::Behaviour<VerticalLayout>("VerticalLayout");
const auto horizontalElement = ElementType::Behaviour<HorizontalLayout>("HorizontalLayout");

Padding ReadPadding(const Attributes& attributes) {
    const std::span<const float> n = attributes.Numbers("padding");
    // Two numbers are the sides, then top and bottom: "10 20" gives 10 left and right, 20 above
    // and below. Four go left, top, right, bottom.
    if (n.size() == 1 || n.size() == 2) return {n.front(), n.front(), n.back(), n.back()};
    if (n.size() == 4) return {.left = n[0], .right = n[2], .top = n[1], .bottom = n[3]};
    if (!n.empty()) attributes.Report("padding", "must be one, two or four numbers");
    return {};
}

Vec2 ReadAlignment(const Attributes& attributes, Vec2 alignment) {
    static constexpr std::tuple<std::string_view, float Vec2::*, float> words[] = {
        {"left", &Vec2::x, 0},   {"center", &Vec2::x, 0.5f}, {"right", &Vec2::x, 1},
        {"bottom", &Vec2::y, 0}, {"middle", &Vec2::y, 0.5f}, {"top", &Vec2::y, 1},
    };
    const std::string given = attributes.String("align");
    // Words are searched for anywhere in the value, and an axis that none of them names keeps its
    // former share. "top" alone changes only y. One known word is enough to avoid the report.
    bool known = given.empty();
    for (const auto& [word, axis, share] : words) {
        if (!given.contains(word)) continue;
        alignment.*axis = share;
        known = true;
    }
    if (!known) attributes.Report("align", "is none of the known words");
    return alignment;
}

} // namespace

void Layout::Read(const Attributes& attributes) {
    padding = ReadPadding(attributes);
    spacing = attributes.Vector("spacing");
    alignment = ReadAlignment(attributes, alignment);
    fitsContent = attributes.Bool("fitContent");
}

std::vector<Node*> Layout::Items() const {
    std::vector<Node*> items;
    // Inactive children and those with IgnoreLayout take up no room and are not moved.
    for (Node* child : GetNode().Children())
        if (child->IsActive() && !child->Get<IgnoreLayout>()) items.push_back(child);
    return items;
}

Rect Layout::Inside() const {
    const Rect rect = GetNode().LocalRect();
    return {rect.min + Vec2{padding.left, padding.bottom}, rect.max - Vec2{padding.right, padding.top}};
}

void Layout::Fit(Vec2 content, bool width, bool height) {
    if (!fitsContent) return;
    const Vec2 size = GetNode().Size();
    // Only the axes asked for follow the content; the other keeps the node's present size.
    GetNode().SetSize({width ? content.x + padding.left + padding.right : size.x,
                       height ? content.y + padding.top + padding.bottom : size.y});
}

Vec2 Layout::Aligned(const Rect& room, Vec2 size) const {
    // The free room is shared out by the alignment, and the height added turns the lower left
    // corner into the upper left. A block of 100 by 50 in a room from (0, 0) to (300, 200),
    // aligned (0.5, 1), gives (100, 150) + (0, 50) = (100, 200).
    return room.min + (room.Size() - size) * alignment + Vec2{0, size.y};
}

void Layout::Place(Node& item, Vec2 upperLeft, Vec2 size) {
    if (item.Size() != size) item.SetSize(size);
    // For a size of 100 by 50 and a pivot in the middle, this is 50 to the right of the corner and
    // 25 below it.
    item.SetLocalPosition(upperLeft + size * (item.Pivot() - Vec2{0, 1}));
}

void GridLayout::Read(const Attributes& attributes) {
    Layout::Read(attributes);
    cellSize = attributes.Vector("cell", cellSize);
    columns = attributes.Int("columns");
    rows = attributes.Int("rows");
}

int GridLayout::CellsPerLine() const {
    // A fixed number of rows wins over a fixed number of columns.
    if (rows > 0) return rows;
    if (columns > 0) return columns;
    constexpr float rounding = 0.001f; // Cells that fit exactly must not lose their place to it.
    const float fitting = (Inside().Width() + Spacing().x + rounding) / std::max(cellSize.x + Spacing().x, 1.f);
    // At least one cell, however narrow the node, because OnLayout divides by this. The cap keeps
    // the conversion to int in range.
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
    // Only the direction in which lines are added is fitted. In row mode the width stays, as it
    // may decide how many cells a row has.
    Fit(block, byColumn, !byColumn);

    const Vec2 corner = Aligned(Inside(), block);
    // With three in a row, item 4 has 4 % 3 = 1 and 4 / 3 = 1: one step right and one down.
    for (int index = 0; index < count; ++index)
        Place(*items[index], corner + onGrid(index % perLine, index / perLine) * Vec2{step.x, -step.y}, cellSize);
}

void LineLayout::Read(const Attributes& attributes) {
    Layout::Read(attributes);
    stretch = attributes.Bool("stretch");
}

void LineLayout::OnLayout() {
    if (!IsEnabled()) return;
    // Pointers to the members let one body serve both directions: along the line and across it.
    const auto along = vertical ? &Vec2::y : &Vec2::x;
    const auto across = vertical ? &Vec2::x : &Vec2::y;
    const std::vector<Node*> items = Items();

    Vec2 line;
    for (const Node* item : items) line.*along += item->Size().*along + (item == items.front() ? 0 : Spacing().*along);
    Fit(line, !vertical, vertical);

    const Rect room = Inside();
    float next = Aligned(room, line).*along;
    for (Node* item : items) {
        Vec2 size = item->Size();
        if (stretch) size.*across = room.Size().*across;
        // Each item is aligned across the line by its own size; along the line, the running
        // position replaces the result.
        Vec2 corner = Aligned(room, size);
        corner.*along = next;
        Place(*item, corner, size);
        // In a column with a gap of 10, an item 40 high puts the next one 50 lower.
        next += (vertical ? -1 : 1) * (size + Spacing()).*along;
    }
}

} // namespace orvane
