/*
 * Gathers the quads of a picture into runs with the same texture, clip and mask, and leaves out
 * what cannot be seen. A run stores only how many quads it has, so its first one is found by
 * adding up the counts of the runs before it; both lists must keep their order. Cover drops or
 * narrows what was added so far, and therefore has to be called before the quads that lie on top.
 * Resembles compares two finished batches.
 */
#include "engine/draw/Batch.h"

#include "engine/scene/World.h"

namespace orvane {
namespace {

constexpr float leastCover = 0.2f; // As a share of the canvas. Each costs a few draw calls.

// Neither more than a pixel or so apart, nor of another shade. A spark or a letter may differ by more.
bool AreNear(const std::array<Vertex, 4>& one, const std::array<Vertex, 4>& other, float pixel) {
    const Vec2 diagonal = one[2].position - one[0].position;
    const bool isSmall = std::max(std::abs(diagonal.x), std::abs(diagonal.y)) <= 40;
    // At two pixels per unit a pixel is 0.5, so a small quad may move by 1.5 units and a larger
    // one by 0.7.
    const float way = (isSmall ? 3 : 1.4f) * pixel;
    const int shade = isSmall ? 24 : 8; // Of 255.
    // A picture that drifts behind an edge stays where it is and shows another part of itself.
    const Vec2 part = one[2].uv - one[0].uv;
    // The same way, measured on the texture: for a quad 100 units wide that shows 0.1 of it, 1.4
    // units become 0.0014. The pixel in the divisor keeps a quad without extent from dividing by
    // zero.
    const float uvWay = way * std::max(std::abs(part.x), std::abs(part.y)) /
                        std::max({std::abs(diagonal.x), std::abs(diagonal.y), pixel});
    const auto alike = [shade](const auto& a, const auto& b) {
        return std::ranges::equal(a, b, [shade](int x, int y) { return std::abs(x - y) <= shade; });
    };
    const auto areWithin = [](Vec2 a, Vec2 b, float most) {
        return std::max(std::abs(a.x - b.x), std::abs(a.y - b.y)) <= most;
    };
    return std::ranges::equal(one, other, [&](const Vertex& a, const Vertex& b) {
        return areWithin(a.position, b.position, way) && areWithin(a.uv, b.uv, uvWay) && alike(a.light, b.light) &&
               alike(a.dark, b.dark);
    });
}

// Such as a spark that has just come, or is about to go.
bool IsFaint(const std::array<Vertex, 4>& quad) {
    return quad[0].light[3] <= 20;
}

} // namespace

// Needs at least one quad. A run has one, because Add creates it only together with its first.
Rect BoundsOf(std::span<const std::array<Vertex, 4>> quads) {
    Rect bounds{quads.front()[0].position, quads.front()[0].position};
    for (const std::array<Vertex, 4>& quad : quads) {
        for (const Vertex& corner : quad) {
            bounds.min = {std::min(bounds.min.x, corner.position.x), std::min(bounds.min.y, corner.position.y)};
            bounds.max = {std::max(bounds.max.x, corner.position.x), std::max(bounds.max.y, corner.position.y)};
        }
    }
    return bounds;
}

void AddAround(const Rect& area, const Rect& hole, std::vector<Rect>& parts) {
    const Rect inner = area.Intersection(hole);
    if (inner.IsEmpty()) return parts.push_back(area);
    // The parts do not overlap. A hole from 4 to 6 both ways in an area from 0 to 10 leaves two
    // bands of 10 by 4 and two pieces of 4 by 2.
    for (const Rect& part : {Rect{area.min, {area.max.x, inner.min.y}}, Rect{{area.min.x, inner.max.y}, area.max},
                             Rect{{area.min.x, inner.min.y}, {inner.min.x, inner.max.y}},
                             Rect{{inner.max.x, inner.min.y}, {area.max.x, inner.max.y}}})
        if (!part.IsEmpty()) parts.push_back(part);
}

// `solid` is not compared, so masks that differ only there can share a run.
bool MaskShape::operator==(const MaskShape& other) const {
    return region == other.region && fromCanvas.xAxis == other.fromCanvas.xAxis &&
           fromCanvas.yAxis == other.fromCanvas.yAxis && fromCanvas.origin == other.fromCanvas.origin &&
           size == other.size && margins == other.margins && shares == other.shares;
}

void Batch::Add(const std::shared_ptr<Texture>& texture, const Rect& clip, const std::optional<MaskShape>& mask,
                const std::array<Vertex, 4>& corners) {
    const auto all = [&](auto test) {
        return test(corners[0].position) && test(corners[1].position) && test(corners[2].position) &&
               test(corners[3].position);
    };
    // Drops a quad only if all corners lie beyond the same edge, or on it. One that passes a
    // corner of the clip slantwise is kept.
    if (all([&](Vec2 p) { return p.x <= clip.min.x; }) || all([&](Vec2 p) { return p.x >= clip.max.x; }) ||
        all([&](Vec2 p) { return p.y <= clip.min.y; }) || all([&](Vec2 p) { return p.y >= clip.max.y; }))
        return;

    // The exchange stands first so that the flag is cleared whatever the other tests say. After a
    // cover even an equal run must not be continued, since its `shown` holds only for the quads
    // below the cover.
    if (std::exchange(runIsCovered, false) || runs.empty() || runs.back().texture != texture ||
        runs.back().clip != clip || runs.back().mask != mask)
        runs.push_back({texture, clip, mask});
    ++runs.back().quads;
    quads.push_back(corners);
}

void Batch::Cover(const Rect& rect) {
    const Rect canvas{-canvasSize / 2, canvasSize / 2};
    if (rect.Intersection(canvas) == canvas) {
        // Reset empties `hidden`, so the list is taken out first, gains the textures of the
        // current runs without duplicates, and is put back afterwards.
        std::vector<std::shared_ptr<Texture>> textures = std::move(hidden);
        for (const Run& run : runs)
            if (std::ranges::find(textures, run.texture) == textures.end()) textures.push_back(run.texture);
        Reset(pixelsPerUnit);
        hidden = std::move(textures);
        return;
    }
    // Inwards to whole pixels, and one more for a viewport that starts between two.
    const auto inwards = [&](float place, float half, float side) {
        const float pixel = (place + half) * pixelsPerUnit * side;
        return (std::ceil(pixel) + 1) * side / pixelsPerUnit - half;
    };
    const Vec2 half = canvasSize / 2;
    const Rect hole{{inwards(rect.min.x, half.x, 1), inwards(rect.min.y, half.y, 1)},
                    {inwards(rect.max.x, half.x, -1), inwards(rect.max.y, half.y, -1)}};
    if (runs.empty() || hole.IsEmpty() || hole.Width() * hole.Height() < leastCover * canvasSize.x * canvasSize.y)
        return;
    std::size_t first = 0;
    for (Run& run : runs) {
        const Rect bounds = BoundsOf(std::span(quads).subspan(first, run.quads));
        first += run.quads;
        if (bounds.Intersection(hole).IsEmpty()) continue;
        std::vector<Rect> left;
        for (const Rect& part : run.shown.empty() ? std::vector{run.clip} : run.shown) AddAround(part, hole, left);
        // Parts that none of the run's quads reach need no drawing either.
        std::erase_if(left, [&](const Rect& part) { return part.Intersection(bounds).IsEmpty(); });
        // An empty list would mean that all is to be seen, so a run with nothing left gets a
        // single default rectangle.
        run.shown = left.empty() ? std::vector<Rect>{{}} : std::move(left);
    }
    runIsCovered = true;
}

bool Batch::Resembles(const Batch& other) const {
    // The number of quads is left out, as faint ones may come or go.
    const auto layOut = [](const Run& run) { return std::tie(run.texture, run.clip, run.mask); };
    if (pixelsPerUnit != other.pixelsPerUnit || backdrop != other.backdrop ||
        !std::ranges::equal(runs, other.runs, {}, layOut, layOut))
        return false;
    auto one = quads.begin();
    auto another = other.quads.begin();
    // Walks both lists in step. Where two quads differ, a faint one on either side is skipped and
    // the other list waits; if neither is faint, the pictures differ.
    while (one != quads.end() || another != other.quads.end()) {
        if (one != quads.end() && another != other.quads.end() && AreNear(*one, *another, 1 / pixelsPerUnit))
            ++one, ++another;
        else if (one != quads.end() && IsFaint(*one))
            ++one;
        else if (another != other.quads.end() && IsFaint(*another))
            ++another;
        else
            return false;
    }
    return true;
}

void Batch::Reset(float newPixelsPerUnit) {
    pixelsPerUnit = newPixelsPerUnit;
    backdrop.reset();
    runs.clear();
    quads.clear();
    hidden.clear();
    runIsCovered = false;
}

} // namespace orvane
