/*
 * Reads from its element which panel holds a pinch view, which template builds it and which sprite
 * it shows, and creates the view when the scene starts.
 */
#include "game/waiting/ui/PinchInOutSceneController.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/waiting/ui/PinchInOutController.h"

namespace orvane {

namespace {
const auto pinchInOutSceneElement = ElementType::Behaviour<PinchInOutSceneController>("PinchInOutSceneController");
} // namespace

void PinchInOutSceneController::Read(const Attributes& attributes) {
    panel = attributes.Part("panel");
    sprite = Sprite::Named(attributes.String("sprite"));
    viewTemplate = attributes.String("view", viewTemplate);
}

void PinchInOutSceneController::OnStart() {
    // Without a panel the view goes below this component's own node.
    Instantiate(viewTemplate, panel ? *panel : GetNode()).Get<PinchInOutController>()->SetTargetImage(sprite);
}

} // namespace orvane
