/*
 * Turns a road's control points into a sampled Catmull-Rom curve and a ribbon of quads along it.
 * After Initialize, RefreshPath has to run before the samples, the mesh or the drawing follow the
 * new course: it extends the points at both ends, samples them through GetPosition and lets
 * LayRibbon build the quads. Draw only paints what LayRibbon left.
 */
#include "game/map/RoadPathRenderer.h"

#include "engine/draw/Painter.h"
#include "engine/scene/ElementType.h"

#include <optional>

namespace orvane {

namespace {

constexpr float sampleDistance = 32;
constexpr float mostSamples = 256; // Of one section, also if a faulty point lies far beyond the ground.

const auto roadPathRendererElement = ElementType::Behaviour<RoadPathRenderer>("RoadPathRenderer");

// Passes through b at u = 0 and through c at u = 1; a and d only bend it.
Vec2 CatmullRom(Vec2 a, Vec2 b, Vec2 c, Vec2 d, float u) {
    return ((-a + b * 3 - c * 3 + d) * (u * u * u) + (a * 2 - b * 5 + c * 4 - d) * (u * u) + (c - a) * u + b * 2) *
           0.5f;
}

} // namespace

void RoadPathRenderer::Read(const Attributes& attributes) {
    Drawable::Read(attributes);
    roadWidth = attributes.Float("width", roadWidth);
}

void RoadPathRenderer::RefreshPath() {
    if (nodes.size() < 2) return;
    const Vec2 second = nodes[1];
    const Vec2 lastButOne = nodes[nodes.size() - 2];
    const bool isClosed = nodes.front() == nodes.back();
    splinePoints = nodes;
    // The curve needs a neighbour beyond each end. An open road mirrors one: (0, 0) and (100, 0)
    // get (-100, 0) and (200, 0). A closed one borrows across the seam, so it joins without a
    // kink.
    splinePoints.insert(splinePoints.begin(), isClosed ? lastButOne : nodes.front() * 2 - second);
    splinePoints.push_back(isClosed ? second : nodes.back() * 2 - lastButOne);

    const int samples = SampleCount();
    centerLine.clear();
    for (int sample = 0; sample <= samples; ++sample) centerLine.push_back(GetPosition(float(sample) / samples));
    LayRibbon();
}

int RoadPathRenderer::SampleCount() const {
    int samples = 0;
    for (std::size_t index = 1; index < nodes.size(); ++index) {
        const float length = (nodes[index] - nodes[index - 1]).Length();
        const float rounded = std::nearbyint(length / sampleDistance); // Halves go to the even number.
        // Clamped before the cast, so a huge length cannot overflow int. Lengths of 10, 80 and 100
        // give 1, 2 and 3; the least of 1 keeps RefreshPath from dividing by 0.
        samples += int(std::clamp(rounded, 1.f, mostSamples));
    }
    return samples;
}

Vec2 RoadPathRenderer::GetPosition(float t) const {
    const int sections = int(splinePoints.size()) - 3;
    if (sections < 1) return {};
    const float along = std::clamp(t, 0.f, 1.f) * sections;
    // At t = 1 along equals sections; the limit keeps to the last section, with u = 1, instead of
    // reading past the points.
    const int section = std::min(int(along), sections - 1);
    const Vec2* points = &splinePoints[section];
    return CatmullRom(points[0], points[1], points[2], points[3], along - section);
}

// Each quad begins with the edge on which the one before it ended.
void RoadPathRenderer::LayRibbon() {
    ribbon.clear();
    std::optional<Vec2> leftBefore;
    for (std::size_t index = 1; index < centerLine.size(); ++index) {
        const Vec2 from = centerLine[index - 1];
        const Vec2 to = centerLine[index];
        const Vec2 step = to - from;
        // A step of (32, 0) at width 2 gives (0, 2). Two equal samples have no direction, so the
        // ribbon narrows to a point there instead of dividing by 0.
        const Vec2 left = step == Vec2{} ? Vec2{} : Vec2{-step.y, step.x} * (roadWidth / step.Length());
        const Vec2 firstLeft = std::exchange(leftBefore, left).value_or(left);
        ribbon.push_back({from + firstLeft, to + left, to - left, from - firstLeft});
    }
}

// The painter draws parallelograms, so a triangle is one that is cut along its diagonal.
void RoadPathRenderer::Draw(Painter& painter) {
    static constexpr HalfPlane belowDiagonal[] = {{{1, 0}, {-1, -1}}};
    painter.SetCuts(belowDiagonal);
    for (const Quad& quad : ribbon) {
        for (const int corner : {1, 3}) {
            // Corner 1 or 3 is the origin and corners 0 and 2 end the axes, so the two triangles
            // meet along the quad's diagonal from 0 to 2.
            painter.SetPlane({quad[0] - quad[corner], quad[2] - quad[corner], quad[corner]});
            painter.FillRect({{0, 0}, {1, 1}}, GetColor());
        }
    }
}

} // namespace orvane
