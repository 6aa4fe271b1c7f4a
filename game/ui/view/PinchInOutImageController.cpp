/*
 * Keeps no state of its own: the scale and offset of the picture are those of the node, so they
 * are read from and written to it directly.
 */
#include "game/ui/view/PinchInOutImageController.h"

#include "engine/scene/Node.h"
#include "engine/ui/Image.h"

namespace orvane {

void PinchInOutImageController::SetTargetImage(SpritePtr sprite) {
    Image& image = *GetNode().Get<Image>();
    image.SetSprite(std::move(sprite));
    image.SetNativeSize();
    // Clears what was left from the picture before.
    GetNode().SetPosition({});
    SetImageScale(1);
}

float PinchInOutImageController::GetImageScale() const {
    return GetNode().Scale().x;
}

void PinchInOutImageController::SetImageScale(float scale) {
    GetNode().SetScale(scale);
}

void PinchInOutImageController::SetMove(Vec2 offset) {
    // Adds to the present place, so calls accumulate: an offset of 10 given twice moves it by 20.
    GetNode().SetPosition(GetNode().Position() + offset);
}

void PinchInOutImageController::SetCenterX() {
    GetNode().SetPosition({0, GetNode().Position().y});
}

void PinchInOutImageController::SetCenterY() {
    GetNode().SetPosition({GetNode().Position().x, 0});
}

} // namespace orvane
