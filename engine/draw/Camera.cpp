/*
 * Turns camera settings into the transform from world to canvas, and finds which camera a node is
 * seen through. The point conversions look the camera up anew on each call and store nothing here.
 */
#include "engine/draw/Camera.h"

#include "engine/draw/Layer.h"
#include "engine/draw/Screen.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/World.h"

namespace orvane {

static const auto cameraElement = ElementType::Part<Camera>("Camera");

Rect Camera::AreaOnCanvas() const {
    if (!viewport) return {-canvasSize / 2, canvasSize / 2};
    return {Screen::ToCanvas(viewport->min * Screen::Size()), Screen::ToCanvas(viewport->max * Screen::Size())};
}

Transform Camera::View() const {
    const Rect area = AreaOnCanvas();
    // At a height of 750, a halfHeight of 375 gives 375 / 375 = 1 and 187.5 gives 2; zero or less
    // gives 1 instead of a division by zero.
    const float zoom = halfHeight > 0 ? area.Height() / 2 / halfHeight : 1;
    return {{zoom, 0}, {0, zoom}, area.Center() - GetNode().WorldPosition() * zoom};
}

void Camera::Read(const Attributes& attributes) {
    halfHeight = attributes.Float("halfHeight", halfHeight);
}

Handle<Camera> CameraOf(const Node& node) {
    // Starts at the node itself; a scope that is disabled or has no camera is passed over for the
    // next one up.
    for (const Node* above = &node; above; above = above->Parent())
        if (const auto scope = above->Get<CameraScope>(); scope && scope->IsEnabled() && scope->GetCamera())
            return scope->GetCamera();
    return nullptr;
}

Transform ViewOf(const Node& node) {
    const Handle<Camera> camera = CameraOf(node);
    return camera ? camera->View() : Transform{};
}

Vec2 LocalToCanvas(const Node& node, Vec2 point) {
    return (ViewOf(node) * node.WorldTransform()).Apply(point);
}

Vec2 CanvasToLocal(const Node& node, Vec2 point) {
    return (ViewOf(node) * node.WorldTransform()).Inverse().Apply(point);
}

} // namespace orvane
