/*
 * Adds up the children's lengths, lets the node fit them, then places each child where the one
 * before it ended, with one code path for columns and rows through pointers to x or y.
 */
#include "engine/ui/LineLayout.h"

#include "engine/scene/ElementType.h"

namespace orvane {

namespace {
const auto verticalElement = ElementType::Behaviour<VerticalLayout>("VerticalLayout");
const auto horizontalElement = ElementType::Behaviour<HorizontalLayout>("HorizontalLayout");
} // namespace

void LineLayout::Read(const Attributes& attributes) {
    Layout::Read(attributes);
    stretch = attributes.Bool("stretch");
}

void LineLayout::OnLayout() {
    if (!IsEnabled()) return;
    const auto along = vertical ? &Vec2::y : &Vec2::x;
    const auto across = vertical ? &Vec2::x : &Vec2::y;
    const std::vector<Node*> items = Items();

    Vec2 line;
    for (const Node* item : items) line.*along += item->Size().*along + (item == items.front() ? 0 : Spacing().*along);
    // Comes before Inside, since it may resize the node and with it the room.
    Fit(line, !vertical, vertical);

    const Rect room = Inside();
    float next = Aligned(room, line).*along;
    for (Node* item : items) {
        Vec2 size = item->Size();
        if (stretch) size.*across = room.Size().*across;
        Vec2 corner = Aligned(room, size);
        corner.*along = next;
        Place(*item, corner, size);
        // Up is positive, so a column counts down: a child 30 high with spacing 10 puts the next
        // one 40 lower.
        next += (vertical ? -1 : 1) * (size + Spacing()).*along;
    }
}

} // namespace orvane
