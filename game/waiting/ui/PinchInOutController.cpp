#include "game/waiting/ui/PinchInOutController.h"

#include "engine/draw/Camera.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Node.h"
#include "engine/ui/Image.h"
#include "game/media/assets/PathConstant.h"

namespace orvane {
namespace {

const auto pinchInOutElement = ElementType::Behaviour<PinchInOutController>("PinchInOutController");
const auto pinchInOutCheck =
    PartsCheck::Of<PinchInOutController::Parts>(PathConstant::BuiltIn::Dialog::Path, "PinchInOutView");

constexpr float spreadPerScale = 100;

// The part of a move along one axis that draws neither edge into the frame.
float Allowed(float move, float lowGap, float highGap) {
    return std::clamp(move, std::min(-highGap, 0.f), std::max(-lowGap, 0.f));
}

// The move along one axis that takes an edge out of the frame again.
float Closing(float lowGap, float highGap) {
    return highGap < 0 ? -highGap : lowGap > 0 ? -lowGap : 0;
}

} // namespace

void PinchInOutImageController::SetTargetImage(SpritePtr sprite) {
    Image& image = *GetNode().Get<Image>();
    image.SetSprite(std::move(sprite));
    image.SetNativeSize();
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
    GetNode().SetPosition(GetNode().Position() + offset);
}

void PinchInOutImageController::SetCenterX() {
    GetNode().SetPosition({0, GetNode().Position().y});
}

void PinchInOutImageController::SetCenterY() {
    GetNode().SetPosition({GetNode().Position().x, 0});
}

void PinchInOutController::ChangeScale(float scale) {
    picture->SetImageScale(scale);
    const auto [low, high] = Gaps();
    picture->SetMove({Closing(low.x, high.x), Closing(low.y, high.y)});
    if (high.x < low.x) picture->SetCenterX();
    if (high.y < low.y) picture->SetCenterY();
}

void PinchInOutController::Move(Vec2 offset) {
    const auto [low, high] = Gaps();
    picture->SetMove({Allowed(offset.x, low.x, high.x), Allowed(offset.y, low.y, high.y)});
}

void PinchInOutController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    picture = parts.picture->GetOrAdd<PinchInOutImageController>();
    parts.zoom->Changed.Connect(this, [this](float scale) { ChangeScale(scale); });
}

void PinchInOutController::OnEnable() {
    multiTouch.emplace();
}

void PinchInOutController::OnUpdate() {
    const std::span<const Touch> touches = Input::Touches();
    if (touches.size() >= 2 && IsOnTopAt(LocalToCanvas(*parts.frame, parts.frame->LocalRect().Center())))
        return FollowPinch(touches[0], touches[1]);

    pinch.reset();
    if (touches.size() == 1) FollowDrag(touches[0]);
}

void PinchInOutController::OnDisable() {
    pinch.reset();
    dragging = false;
    multiTouch.reset();
}

bool PinchInOutController::IsOnTopAt(Vec2 point) const {
    const Handle<Node> hit = PointerEvents::TopNodeAt(point);
    return hit && hit->IsInside(GetNode());
}

// A finger that works the slider, or anything outside the view, must not push the picture about as well.
void PinchInOutController::FollowDrag(const Touch& touch) {
    if (touch.phase == TouchPhase::Began)
        dragging =
            IsOnTopAt(touch.position) && PointerEvents::PressTargetAt(touch.position).Get() != &parts.zoom.GetNode();
    if (dragging && touch.phase == TouchPhase::Moved)
        Move(CanvasToLocal(*parts.frame, touch.position) - CanvasToLocal(*parts.frame, touch.position - touch.delta));
}

void PinchInOutController::FollowPinch(const Touch& first, const Touch& second) {
    const float distance = (first.position - second.position).Length();
    if (!pinch || first.phase == TouchPhase::Began || second.phase == TouchPhase::Began) {
        pinch = {picture->GetImageScale(), distance};
        dragging = true; // For the finger that stays.
    } else if (first.phase == TouchPhase::Moved || second.phase == TouchPhase::Moved) {
        const float scale = pinch->scale + (distance - pinch->distance) / spreadPerScale;
        ChangeScale(std::clamp(scale, parts.zoom->MinValue(), parts.zoom->MaxValue()));
    }
}

Rect PinchInOutController::Gaps() const {
    const Rect frame = parts.frame->LocalRect();
    const Rect shown = parts.picture->LocalTransform().Bounds(parts.picture->LocalRect());
    return {shown.min - frame.min, shown.max - frame.max};
}

} // namespace orvane
