#pragma once

#include "engine/draw/Drawable.h"

#include <array>
#include <vector>

namespace orvane {

// The course of one road: a smooth curve through its control points, sampled about every 32 units, and a flat ribbon
// along it. Maps lay chips on the samples and keep the ribbon disabled; enabled, it is drawn in its colour.
// `<RoadPathRenderer width="2"/>`
class RoadPathRenderer : public Drawable {
public:
    // Left and right of one sample and of the next, going round: left, next left, next right, right.
    using Quad = std::array<Vec2, 4>;

    RoadPathRenderer() { SetCatchesTouches(false); }

    void Initialize(std::vector<Vec2> controlPoints) { nodes = std::move(controlPoints); }
    // Works out all that follows. Fewer than two control points change nothing.
    void RefreshPath();

    // From 0 to 1; each section between two control points has an equal share, whatever its length.
    Vec2 GetPosition(float t) const;
    const std::vector<Vec2>& CenterPathPositionList() const { return centerLine; }
    const std::vector<Quad>& RoadMesh() const { return ribbon; }

    void Read(const Attributes& attributes) override;
    void Draw(Painter& painter) override;

private:
    int SampleCount() const;
    void LayRibbon();

    std::vector<Vec2> nodes;
    std::vector<Vec2> splinePoints; // The control points, and one more at each end.
    std::vector<Vec2> centerLine;
    std::vector<Quad> ribbon;
    float roadWidth = 2; // From the centre line to each edge.
};

} // namespace orvane
