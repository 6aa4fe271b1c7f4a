#include "engine/ui/Layout.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/World.h"

namespace orvane {

namespace {

const auto ignoreLayoutElement = ElementType::Behaviour<IgnoreLayout>("IgnoreLayout");

Padding ReadPadding(const Attributes& attributes) {
    const std::span<const float> n = attributes.Numbers("padding");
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

void Layout::Rebuild() {
    RequestLayout();
    World::Current().UpdateLayout();
}

void Layout::Read(const Attributes& attributes) {
    padding = ReadPadding(attributes);
    spacing = attributes.Vector("spacing");
    alignment = ReadAlignment(attributes, alignment);
    fitsContent = attributes.Bool("fitContent");
}

std::vector<Node*> Layout::Items() const {
    std::vector<Node*> items;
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
    GetNode().SetSize({width ? content.x + padding.left + padding.right : size.x,
                       height ? content.y + padding.top + padding.bottom : size.y});
}

Vec2 Layout::Aligned(const Rect& room, Vec2 size) const {
    return room.min + (room.Size() - size) * alignment + Vec2{0, size.y};
}

void Layout::Place(Node& item, Vec2 upperLeft, Vec2 size) {
    if (item.Size() != size) item.SetSize(size);
    item.SetLocalPosition(upperLeft + size * (item.Pivot() - Vec2{0, 1}));
}

} // namespace orvane
