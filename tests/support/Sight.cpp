/*
 * Judges from the draw list, without rendering, what shows at a point of the canvas. The items lie
 * from back to front, so whatever may cover one has a higher index. Visibility and CoverAt first
 * let clip and mask rule the point out, then walk upward from the item and ask Cover about those
 * above it.
 */
#include "tests/support/Sight.h"

#include "engine/draw/Mask.h"
#include "engine/draw/Painter.h"
#include "engine/scene/Node.h"
#include "engine/ui/Image.h"

namespace orvane::test {
namespace {

constexpr float hidden = 0.6f; // From this cover on, nobody reads what lies below.

// Where a sliced sprite is sampled along one axis: its margins keep their size, and the middle stretches.
float ShareAlong(float place, float length, float first, float last, float spriteLength) {
    // With margins of 10 on a sprite 40 long, drawn 100 long, place 5 samples 0.125, place 95
    // samples 0.875, and the whole middle takes the one sample 0.5. Without margins the sprite is
    // simply stretched.
    if (first + last == 0 || spriteLength <= 0) return place / length;
    if (place < first) return place / spriteLength;
    if (place > length - last) return 1 - (length - place) / spriteLength;
    return (first + (spriteLength - last)) / 2 / spriteLength;
}

float AlphaOf(const Sprite& sprite, Vec2 fromCorner, Vec2 size) {
    const Slices& slices = sprite.GetSlices();
    return sprite.AlphaAt({ShareAlong(fromCorner.x, size.x, slices.left, slices.right, sprite.Size().x),
                           ShareAlong(fromCorner.y, size.y, slices.bottom, slices.top, sprite.Size().y)});
}

bool IsCutAway(const DrawState& state, Vec2 point) {
    if (!state.clip.Contains(point)) return true;
    if (!state.mask || !state.mask->GetSprite()) return false;
    const Vec2 size = state.mask->GetNode().Size();
    return AlphaOf(*state.mask->GetSprite(), state.mask->FromCanvas().Apply(point), size) < 0.5f;
}

// How much of what lies behind it an item hides there. Only images are known to hide anything.
float Cover(const DrawItem& item, Vec2 point) {
    const auto* image = dynamic_cast<const Image*>(item.drawable);
    const float opacity = image ? image->Alpha() * item.state.opacity : 0;
    // The opacity test comes first because `image` is null for other drawables, and the
    // determinant is tested before the inverse is taken below.
    if (opacity <= 0 || image->IsAdditive() || item.state.toCanvas.Determinant() == 0 || IsCutAway(item.state, point))
        return 0;
    const Rect rect = image->GetNode().LocalRect();
    const Vec2 local = item.state.toCanvas.Inverse().Apply(point);
    if (!rect.Contains(local)) return 0;
    return image->GetSprite() ? opacity * AlphaOf(*image->GetSprite(), local - rect.min, rect.Size()) : opacity;
}

} // namespace

Rect Around(const Rect& one, const Rect& other) {
    if (one.IsEmpty()) return other;
    return {{std::min(one.min.x, other.min.x), std::min(one.min.y, other.min.y)},
            {std::max(one.max.x, other.max.x), std::max(one.max.y, other.max.y)}};
}

float Sight::Visibility(std::size_t index, Vec2 point) const {
    const DrawItem& item = items[index];
    if (IsCutAway(item.state, point)) return 0;
    float visibility = item.drawable->Alpha() * item.state.opacity;
    // Covers multiply: two of 0.5 leave 0.25 of a solid item. At 0.05 or less the walk stops,
    // since items further up can only hide more.
    for (std::size_t above = index + 1; above < items.size() && visibility > 0.05f; ++above)
        visibility *= 1 - Cover(items[above], point);
    return visibility;
}

const Drawable* Sight::CoverAt(std::size_t index, Vec2 point) const {
    if (IsCutAway(items[index].state, point)) return nullptr;
    // Each cover is judged alone, so two of 0.5 are not reported, although together they hide most
    // of the item.
    for (std::size_t above = index + 1; above < items.size(); ++above)
        if (Cover(items[above], point) > hidden) return items[above].drawable;
    return nullptr;
}

std::vector<Rect> Sight::Pieces(std::size_t index) const {
    const DrawItem& item = items[index];
    if (item.state.opacity <= 0 || item.state.clip.IsEmpty()) return {};
    Batch batch;
    Painter painter(batch, item.state);
    item.drawable->Draw(painter);
    std::vector<Rect> pieces;
    // Each quad becomes an upright box round its corners, so a tilted letter gets a box larger
    // than itself.
    for (const auto& corners : batch.Quads()) {
        const auto [left, right] =
            std::ranges::minmax(corners, {}, [](const Vertex& corner) { return corner.position.x; });
        const auto [low, high] =
            std::ranges::minmax(corners, {}, [](const Vertex& corner) { return corner.position.y; });
        pieces.push_back({{left.position.x, low.position.y}, {right.position.x, high.position.y}});
    }
    return pieces;
}

} // namespace orvane::test
