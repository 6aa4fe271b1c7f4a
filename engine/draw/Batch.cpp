#include "engine/draw/Batch.h"

namespace orvane {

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
    if (all([&](Vec2 p) { return p.x <= clip.min.x; }) || all([&](Vec2 p) { return p.x >= clip.max.x; }) ||
        all([&](Vec2 p) { return p.y <= clip.min.y; }) || all([&](Vec2 p) { return p.y >= clip.max.y; }))
        return;

    if (runs.empty() || runs.back().texture != texture || runs.back().clip != clip || runs.back().mask != mask)
        runs.push_back({texture, clip, mask});
    ++runs.back().quads;
    quads.push_back(corners);
}

void Batch::Reset(float newPixelsPerUnit) {
    pixelsPerUnit = newPixelsPerUnit;
    backdrop.reset();
    runs.clear();
    quads.clear();
}

} // namespace orvane
