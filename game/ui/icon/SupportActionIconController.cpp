/*
 * Puts the sign of a support action's type on the image of its own node.
 */
#include "game/ui/icon/SupportActionIconController.h"

#include "engine/scene/ElementType.h"
#include "engine/ui/Image.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {

namespace {
const auto supportActionIconElement =
    ElementType::Behaviour<SupportActionIconController>("SupportActionIconController");
} // namespace

void SupportActionIconController::SetSupportActionIcon(int type) {
    const Handle<Image> image = GetNode().Get<Image>();
    image->SetSprite(SpriteConstant::GetSupportActionSpriteName(type));
    // Reads the sprite back, so it must follow SetSprite; without a sprite the image is disabled.
    image->SetEnabled(image->GetSprite() != nullptr);
}

} // namespace orvane
