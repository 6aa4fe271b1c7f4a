#include "engine/draw/Camera.h"

#include "engine/draw/Layer.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/World.h"

namespace orvane {

static const auto element = ElementType::Part<Camera>("Camera");

Transform Camera::View() const {
    const float zoom = halfHeight > 0 ? canvasSize.y / 2 / halfHeight : 1;
    return {{zoom, 0}, {0, zoom}, -GetNode().WorldPosition() * zoom};
}

void Camera::Read(const Attributes& attributes) {
    halfHeight = attributes.Float("halfHeight", halfHeight);
}

Transform ViewOf(const Node& node) {
    for (const Node* above = &node; above; above = above->Parent())
        if (const auto layer = above->Get<Layer>(); layer && layer->IsEnabled() && layer->GetCamera())
            return layer->GetCamera()->View();
    return {};
}

Vec2 LocalToCanvas(const Node& node, Vec2 point) {
    return (ViewOf(node) * node.WorldTransform()).Apply(point);
}

Vec2 CanvasToLocal(const Node& node, Vec2 point) {
    return (ViewOf(node) * node.WorldTransform()).Inverse().Apply(point);
}

} // namespace orvane
