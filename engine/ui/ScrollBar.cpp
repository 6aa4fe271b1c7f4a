/*
 * Turns presses and drags on the bar into a position for its scroll area, and the area's position
 * and visible share into the handle's place. Places and lengths are shares of the track from 0 to
 * 1, along the node's longer side. A press stores the grip, which later drags subtract so that the
 * handle doesn't jump under the finger.
 */
#include "engine/ui/ScrollBar.h"

#include "engine/scene/ElementType.h"
#include "engine/ui/ScrollArea.h"

namespace orvane {

namespace {

const auto scrollBarElement = ElementType::Part<ScrollBar>("ScrollBar");

constexpr float shortestHandle = 40; // Units.

bool IsUpright(const Node& node) {
    return node.Size().y > node.Size().x;
}

} // namespace

float ScrollBar::Value() const {
    return area ? std::clamp(Along(area->NormalizedPosition()), 0.f, 1.f) : 0;
}

void ScrollBar::SetValue(float share) {
    if (!area) return;
    share = std::clamp(share, 0.f, 1.f);
    IsUpright(GetNode()) ? area->SetVerticalPosition(share) : area->SetHorizontalPosition(share);
}

void ScrollBar::Read(const Attributes& attributes) {
    const auto served = attributes.Has("area") ? attributes.Part<ScrollArea>("area") : GetNode().GetAbove<ScrollArea>();
    // A template that is only a bar's look has no area until it is used.
    if (served) served->SetBar(*this);
}

void ScrollBar::OnCreate() {
    handle = GetNode().Find("Handle");
    GetNode().SetOpacity(0); // Until its area has measured the content.
}

void ScrollBar::OnPointerDown(const PointerInfo& pointer) {
    if (!area) return;
    const float length = HandleShare();
    // The handle starts at Value() * (1 - length), as it can only travel over the rest of the
    // track: with length 0.25 and value 0.5 it spans 0.375 to 0.625, and a press at 0.5 gives a
    // grip of 0.125.
    grip = ShareAt(pointer) - Value() * (1 - length);
    if (grip >= 0 && grip <= length) return;
    // A press beside the handle brings its middle there at once.
    grip = length / 2;
    OnDrag(pointer);
}

void ScrollBar::OnDrag(const PointerInfo& pointer) {
    // A handle that fills the track has no way to go, and the division would be by zero.
    if (area && area->IsActive() && HandleShare() < 1) SetValue((ShareAt(pointer) - grip) / (1 - HandleShare()));
}

float ScrollBar::Along(Vec2 pair) const {
    return IsUpright(GetNode()) ? pair.y : pair.x;
}

float ScrollBar::HandleShare() const {
    // On a track of 200 units the handle takes at least 40 / 200 = 0.2, however long the content.
    // On one shorter than 40 it stops at 1.
    return std::min(std::max(Along(area->VisibleShare()), shortestHandle / Along(GetNode().Size())), 1.f);
}

float ScrollBar::ShareAt(const PointerInfo& pointer) const {
    return Along(pointer.PositionIn(GetNode()) - GetNode().LocalRect().min) / Along(GetNode().Size());
}

void ScrollBar::Refresh() {
    GetNode().SetOpacity(Along(area->VisibleShare()) < 1 ? 1 : 0);
    if (!handle) return;
    const auto axis = IsUpright(GetNode()) ? &Vec2::y : &Vec2::x;
    Placement placement = Placement::Filling();
    placement.anchorMin.*axis = Value() * (1 - HandleShare());
    placement.anchorMax.*axis = placement.anchorMin.*axis + HandleShare();
    handle->SetPlacement(placement);
}

} // namespace orvane
