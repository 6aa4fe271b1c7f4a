/*
 * Narrows a button's hit area to the visible pixels of its picture. The image comes from the
 * element's attribute or, failing that, from the first one found at creation, and `Contains` looks
 * up the alpha of its sprite.
 */
#include "game/waiting/ui/UIImageButton.h"

#include "engine/scene/ElementType.h"
#include "engine/ui/Image.h"
#include "game/ui/Graphics.h"

namespace orvane {

namespace {
const auto uIImageButtonElement = ElementType::Part<UIImageButton>("ImageButton");
} // namespace

UIImageButton::UIImageButton() {
    SetOnClickSe("");
    SetEnableButtonAnimation(false);
    SetTextColorNoChangeInteractable(true);
}

void UIImageButton::Read(const Attributes& attributes) {
    Button::Read(attributes);
    image = attributes.Part<Image>("image");
}

void UIImageButton::OnCreate() {
    Button::OnCreate();
    if (!image) image = FirstShown<Image>(GetNode());
    // They would catch a touch on their whole rectangles and pass it up.
    for (const Handle<Image>& picture : GetNode().GetAllBelow<Image>()) picture->SetCatchesTouches(false);
}

bool UIImageButton::Contains(Vec2 point) const {
    const Rect rect = GetNode().LocalRect();
    // An empty rectangle must be turned away before the divisions below.
    if (!image || !image->GetSprite() || rect.IsEmpty() || !rect.Contains(point)) return false;
    const Vec2 offset = point - rect.min;
    // The sprite is sampled by fractions: a point 30 into a width of 120 gives 0.25.
    return image->GetSprite()->AlphaAt({offset.x / rect.Width(), offset.y / rect.Height()}) > 0;
}

} // namespace orvane
