/*
 * Moves a content node inside its parent, the viewport, by drag, wheel, glide and spring. Travel
 * gives the range of positions in which the content does not leave its ends, and shares, clamping
 * and overshoot are all measured against it. The input handlers set the position at once. OnUpdate
 * then measures the content's speed during a drag, or lets Coast carry the content on, and ends
 * with ReportChange, which tells the bar and the listeners at most once per update, whoever moved
 * the content.
 */
#include "engine/ui/ScrollArea.h"

#include "engine/base/Clock.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/ScrollBar.h"

namespace orvane {

namespace {

const auto scrollAreaElement = ElementType::Part<ScrollArea>("ScrollArea");

constexpr float speedLeftAfterASecond = 0.135f;
constexpr float restingSpeed = 5;    // Units a second.
constexpr float springRate = 20;     // How fast an overshoot decays, a second.
constexpr float rubberYield = 0.55f; // The share of the finger's way that the content follows just beyond its end.
constexpr float speedSmoothing = 15; // How fast a drag's measured speed follows the finger, a second.
constexpr float unitsPerNotch = 90;
constexpr float negligibleWay = 0.05f; // Units.

float Overshoot(float position, const Rect& travel, float Vec2::* axis) {
    // Signed: with a travel from 0 to 600, 620 gives 20 and -30 gives -30. Tiny remainders count
    // as none, so that rounding does not wake the spring.
    const float beyond = position - std::clamp(position, travel.min.*axis, travel.max.*axis);
    return std::abs(beyond) < negligibleWay ? 0 : beyond;
}

// The further the content is pulled beyond its end, the less it follows; it never leaves the view.
float Rubber(float overshoot, float viewLength) {
    // In a view of 400, a pull of 100 moves the content by 400 * 55 / 455, about 48, and a pull of
    // 1000 by about 232.
    const float pulled = std::abs(overshoot) * rubberYield;
    return pulled > 0 ? std::copysign(viewLength * pulled / (viewLength + pulled), overshoot) : 0;
}

Vec2 ClampedTo(const Rect& travel, Vec2 position) {
    return {std::clamp(position.x, travel.min.x, travel.max.x), std::clamp(position.y, travel.min.y, travel.max.y)};
}

} // namespace

void ScrollArea::SetContent(Node& value) {
    content = value;
    lastPosition = value.Position();
}

Handle<Node> ScrollArea::Viewport() const {
    return content ? content->Parent() : nullptr;
}

void ScrollArea::SetBar(ScrollBar& value) {
    bar = value;
    value.area = this;
    // Makes the next ReportChange refresh the new bar even if nothing has moved.
    lastRange.reset();
}

// Position

Rect ScrollArea::Travel() const {
    const Rect view = Viewport()->LocalRect();
    const Rect whole = content->LocalTransform().Bounds(content->LocalRect());
    const Vec2 excess = whole.Size() - view.Size();
    const Vec2 range{std::max(excess.x, 0.f), std::max(excess.y, 0.f)};
    const Vec2 spare = range - excess;
    // At max the lower left corners of content and view meet, at min the upper right ones. A
    // content 1000 high, hung by its top in a view of 400, has 600 to travel: at min.y its top
    // shows, at max.y its bottom. A content of 300 has no range but 100 to spare, which the pivot
    // shares out: with a pivot of 1 it stays at the top.
    const Vec2 max = content->Position() + view.min - whole.min + spare * content->Pivot();
    return {max - range, max};
}

Vec2 ScrollArea::NormalizedPosition() const {
    if (!content) return {0, 1};
    const Rect travel = Travel();
    const Vec2 way = travel.max - content->Position();
    // Counted back from max, so 0 is left or bottom and 1 is right or top. A content that fits
    // counts as being at the upper left.
    return {travel.Width() > 0 ? way.x / travel.Width() : 0, travel.Height() > 0 ? way.y / travel.Height() : 1};
}

void ScrollArea::SetHorizontalPosition(float share) {
    if (!content) return;
    content->SetPosition({Travel().At({1 - share, 0}).x, content->Position().y});
    velocity.x = 0;
}

void ScrollArea::SetVerticalPosition(float share) {
    if (!content) return;
    // The inverse of NormalizedPosition, hence 1 - share. The speed is cleared so that Coast does
    // not carry the content on from there.
    content->SetPosition({content->Position().x, Travel().At({0, 1 - share}).y});
    velocity.y = 0;
}

Vec2 ScrollArea::VisibleShare() const {
    if (!content) return {1, 1};
    const Vec2 view = Viewport()->Size();
    const Vec2 range = Travel().Size();
    return {range.x > 0 ? view.x / (view.x + range.x) : 1, range.y > 0 ? view.y / (view.y + range.y) : 1};
}

Vec2 ScrollArea::OnFreeAxes(Vec2 wanted) const {
    const Vec2 position = content->Position();
    return {horizontal ? wanted.x : position.x, vertical ? wanted.y : position.y};
}

// Life

void ScrollArea::Read(const Attributes& attributes) {
    using enum Movement;
    using Axes = std::pair<bool, bool>;
    std::tie(horizontal, vertical) = attributes.Choice<Axes>(
        "axis",
        {{"vertical", {false, true}}, {"horizontal", {true, false}}, {"both", {true, true}}, {"none", {false, false}}},
        {horizontal, vertical});
    movement = attributes.Choice("movement",
                                 {{"elastic", Elastic}, {"clamped", Clamped}, {"unrestricted", Unrestricted}}, Elastic);
    inertia = attributes.Bool("inertia", inertia);
    content = attributes.Has("content") ? attributes.Part("content") : GetNode().Find("Content");
    if (!content) attributes.Report("content", "needs a part named Content");
}

void ScrollArea::OnUpdate() {
    if (!content) return;
    const float seconds = Clock::RealDeltaTime();
    if (!IsDragging()) {
        if (horizontal) Coast(&Vec2::x, seconds);
        if (vertical) Coast(&Vec2::y, seconds);
    } else if (inertia) {
        const Vec2 measured = (content->Position() - lastPosition) / seconds;
        // At 60 updates a second, each takes over a quarter of the difference, which evens out
        // jerks. Coast goes on with this speed after the release.
        velocity = Lerp(velocity, measured, std::min(seconds * speedSmoothing, 1.f));
    }
    ReportChange();
}

void ScrollArea::OnDisable() {
    // Later events of that finger no longer match and are ignored, so DragEnded is not fired for
    // it.
    draggingFinger.reset();
    StopMovement();
}

void ScrollArea::Coast(float Vec2::* axis, float seconds) {
    const Rect travel = Travel();
    Vec2 position = content->Position();
    float& speed = velocity.*axis;
    const float overshoot = movement == Movement::Elastic ? Overshoot(position.*axis, travel, axis) : 0;
    if (overshoot != 0) {
        // One step of a critically damped spring.
        const float decay = std::exp(-springRate * seconds);
        // This is the exact solution, so it stays stable in long frames: from 50 beyond the end
        // and at rest, 1/60 of a second leaves (50 + 16.7) * 0.717, about 47.8.
        const float push = (speed + springRate * overshoot) * seconds;
        const float left = (overshoot + push) * decay;
        const bool arrived = std::abs(left) < negligibleWay || left * overshoot < 0;
        position.*axis += (arrived ? 0 : left) - overshoot;
        speed = arrived ? 0 : (speed - springRate * push) * decay;
    } else {
        // The power makes the glide independent of the frame rate: 1000 units a second become 135
        // after one second and about 18 after two.
        speed *= std::pow(speedLeftAfterASecond, seconds);
        if (!inertia || std::abs(speed) < restingSpeed) speed = 0;
        position.*axis += speed * seconds;
    }
    // Elastic content may glide past its end, and the spring takes over at the next update.
    // Clamped content stops here, and is also brought back here when its travel shrinks.
    if (const float beyond = Overshoot(position.*axis, travel, axis); movement == Movement::Clamped && beyond != 0) {
        position.*axis -= beyond;
        speed = 0;
    }
    content->SetPosition(position);
}

void ScrollArea::ReportChange() {
    const Vec2 position = content->Position();
    const Vec2 range = Travel().Size();
    if (position == lastPosition && lastRange && (range - *lastRange).Length() < negligibleWay) return;
    // Stored before the listeners run, so that a move made by one of them is reported at the next
    // update.
    lastPosition = position;
    lastRange = range;
    if (bar) bar->Refresh();
    Scrolled.Fire(NormalizedPosition());
}

// Input

void ScrollArea::OnDragPrepare(const PointerInfo&) {
    StopMovement();
}

void ScrollArea::OnDragBegin(const PointerInfo& pointer) {
    if (IsDragging() || !content) return;
    draggingFinger = pointer.fingerId;
    // The point of the press, not the present one, so the first OnDrag makes up for the threshold.
    // It is taken in the viewport, since the content itself moves.
    dragOrigin = pointer.PressPositionIn(*Viewport());
    dragContent = content->Position();
    DragBegan.Fire(pointer);
}

void ScrollArea::OnDrag(const PointerInfo& pointer) {
    if (draggingFinger != pointer.fingerId || !content) return;
    // Worked out from the start of the drag instead of added up, so the rubber depends on the
    // whole pull and a returning finger brings the content back.
    Vec2 position = dragContent + pointer.PositionIn(*Viewport()) - dragOrigin;
    if (movement != Movement::Unrestricted) {
        const Vec2 inside = ClampedTo(Travel(), position);
        const Vec2 beyond = movement == Movement::Elastic ? position - inside : Vec2{};
        const Vec2 view = Viewport()->Size();
        position = inside + Vec2{Rubber(beyond.x, view.x), Rubber(beyond.y, view.y)};
    }
    content->SetPosition(OnFreeAxes(position));
    Dragged.Fire(pointer);
}

void ScrollArea::OnDragEnd(const PointerInfo& pointer) {
    if (draggingFinger != pointer.fingerId) return;
    draggingFinger.reset();
    DragEnded.Fire(pointer);
}

void ScrollArea::OnWheel(Vec2 notches) {
    if (IsDragging() || !content) return;
    // Most mice have one wheel, so it also serves a list that only runs sideways.
    const Vec2 way = Vec2{vertical ? -notches.x : notches.y - notches.x, -notches.y} * unitsPerNotch;
    const Vec2 position = content->Position() + way;
    content->SetPosition(OnFreeAxes(movement == Movement::Unrestricted ? position : ClampedTo(Travel(), position)));
    StopMovement();
}

} // namespace orvane
