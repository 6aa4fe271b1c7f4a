#pragma once

#include "engine/base/Geometry.h"

namespace orvane {

// Where a node's rectangle lies in its parent's. Anchors and pivot are shares of a rectangle: (0, 0) is its lower left
// corner, (1, 1) its upper right one. Where the two anchors differ, the node stretches with its parent.
struct Placement {
    Vec2 anchorMin{0.5f, 0.5f};
    Vec2 anchorMax{0.5f, 0.5f};
    Vec2 pivot{0.5f, 0.5f}; // The node's origin: it scales and turns around this point.
    Vec2 position;          // Of the pivot, measured from the anchors.
    Vec2 sizeDelta;         // The size beyond what the anchors span; simply the size when they are one point.
    Vec2 scale{1, 1};
    Vec3 rotation; // Degrees. z turns counter-clockwise; x and y tip the node, which only shortens it.
    float z = 0;   // Added to the parent's; a greater z is drawn further back.

    static Placement Filling() { return {.anchorMin = {0, 0}, .anchorMax = {1, 1}}; }
};

} // namespace orvane
