#include "game/waiting/ui/CameraSize.h"

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/World.h"

namespace orvane {

namespace {
const auto cameraSizeElement = ElementType::Behaviour<CameraSize>("CameraSize");
} // namespace

void CameraSize::Read(const Attributes& attributes) {
    targetWidth = attributes.Float("width", targetWidth);
}

// The canvas keeps its shape on every screen, so the screen's own size does not come into it.
void CameraSize::OnCreate() {
    Log::Debug("Width : {}, Height : {}", Screen::Size().x, Screen::Size().y);
    GetNode().Get<Camera>()->SetHalfHeight(targetWidth * 0.5f * canvasSize.y / canvasSize.x);
}

} // namespace orvane
