#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

#include <optional>

namespace orvane {

// What a layer looks through: the middle of the canvas shows the world position of the camera's node.
class Camera : public Component {
public:
    // Half the height of what it shows, in world units. 375 shows one world unit a canvas unit; less zooms in.
    float HalfHeight() const { return halfHeight; }
    void SetHalfHeight(float value) { halfHeight = value; }

    // The share of the screen that it draws into, from the lower left corner. Without one it has the whole canvas.
    std::optional<Rect> Viewport() const { return viewport; }
    void SetViewport(std::optional<Rect> shares) { viewport = shares; }
    Rect AreaOnCanvas() const;

    Transform View() const; // From the world to the canvas.

    void Read(const Attributes& attributes) override;

private:
    float halfHeight = 375;
    std::optional<Rect> viewport;
};

// The camera of the nearest layer above a node that has one; empty when none has.
Handle<Camera> CameraOf(const Node& node);
// The way from the world to the canvas for a node: its layer's camera. Without one, world and canvas are the same.
Transform ViewOf(const Node& node);
// Between the canvas and the plane around a node's pivot, through the node's camera.
Vec2 LocalToCanvas(const Node& node, Vec2 point = {});
Vec2 CanvasToLocal(const Node& node, Vec2 point);

} // namespace orvane
