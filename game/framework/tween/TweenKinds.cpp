/*
 * Gives the kinds of tween their ways to read their ends from a template and to write a value to
 * the target. They all carry values as four numbers, which lets `TweenValue` run them alike: an
 * alpha uses one, a colour all four. A start calls `Prepare` before values are pushed for the new
 * run. Kinds that need to know more of the target, such as its origin or the images below it,
 * gather that there.
 */
#include "game/framework/tween/TweenKinds.h"

#include "engine/scene/Attributes.h"
#include "engine/ui/AnimatedProperty.h"

namespace orvane {

void TweenTransform::Initialize(Node& target, Vec3 start, Vec3 end, const Tween::Param& parameters) {
    Configure(target, Value(start), Value(end), parameters);
}

// Position

void TweenTransformPosition::EditPosition(Vec3 start, Vec3 end) {
    // Takes effect at the next start, since a run under way works with copies of its ends.
    from = Value(start);
    to = Value(end);
}

void TweenTransformPosition::Read(const Attributes& attributes) {
    TweenValue::Read(attributes);
    IsRelative = attributes.Bool("relative");
}

// Only a forward start jumps at once, and it does so before a relative tween takes its new origin.
void TweenTransformPosition::Play(bool reverse) {
    if (!reverse) {
        // Otherwise the delay of an earlier start could end first and cut the new one short.
        CancelDelays();
        // A relative tween from (0, 0) to (50, 0) that began at (100, 0) goes back to (100, 0)
        // here, before `Prepare` reads its place. Without this a repeat after the end would begin
        // at (150, 0). Before the first start there is no origin to go back to.
        if (TargetNode() && (startPos || !IsRelative)) Push(*TargetNode(), from);
    }
    TweenValue::Play(reverse);
}

Vec4 TweenTransformPosition::ReadValue(const Attributes& attributes, std::string_view name) const {
    return ReadProperty(attributes, name, AnimatedProperty::LocalPosition);
}

void TweenTransformPosition::Prepare(Node& target) {
    // The origin is zero for a tween that is not relative, so `Push` can add it in both cases.
    startPos = IsRelative ? Point(GetProperty(target, AnimatedProperty::LocalPosition)) : Vec3{};
}

void TweenTransformPosition::Push(Node& target, Vec4 value) {
    SetProperty(target, AnimatedProperty::LocalPosition, Value(startPos.value_or(Vec3{}) + Point(value)));
}

// Position from the anchors

Vec4 TweenTransformRect::ReadValue(const Attributes& attributes, std::string_view name) const {
    return ReadProperty(attributes, name, AnimatedProperty::Position);
}

void TweenTransformRect::Push(Node& target, Vec4 value) {
    // The z of the ends is carried along but not written.
    target.SetPosition(Point(value).XY());
}

// Rotation

Vec4 TweenTransformRotate::ReadValue(const Attributes& attributes, std::string_view name) const {
    return ReadProperty(attributes, name, AnimatedProperty::Rotation);
}

void TweenTransformRotate::Push(Node& target, Vec4 value) {
    // The angles are eased as plain numbers: from 350 to 10 they go back through 180 and do not
    // cross 360.
    target.SetRotation(Point(value));
}

// Scale

Vec4 TweenTransformScale::ReadValue(const Attributes& attributes, std::string_view name) const {
    return ReadProperty(attributes, name, AnimatedProperty::Scale);
}

void TweenTransformScale::Push(Node& target, Vec4 value) {
    target.SetScale(Point(value).XY());
}

// It is the tween's own node that jumps, even when the frames scale another.
void TweenTransformScale::WriteFirst(Node&, Vec4 value) {
    Push(GetNode(), value);
}

// Opacity

void TweenAlpha::Initialize(Node& target, float start, float end, const Tween::Param& parameters) {
    Configure(target, {start}, {end}, parameters);
}

Vec4 TweenAlpha::ReadValue(const Attributes& attributes, std::string_view name) const {
    return ReadProperty(attributes, name, AnimatedProperty::Opacity);
}

void TweenAlpha::Push(Node& target, Vec4 value) {
    // A value of 1.2 is written as 1. A paused tween does not write either.
    if (IsPlaying()) Fade(target, std::clamp(value.x, 0.f, 1.f));
}

void TweenTransformSpriteAlphaChildren::Prepare(Node& target) {
    // Each start notes the alphas afresh. An image faded from 0.5 to 0.2 when the tween is started
    // again counts 0.2 as its full share from then on.
    spriteGroup.clear();
    for (const Handle<Image>& sprite : target.GetAllBelow<Image>()) spriteGroup.push_back({sprite, sprite->Alpha()});
}

void TweenTransformSpriteAlphaChildren::Fade(Node&, float alpha) {
    for (const Member& member : spriteGroup)
        if (member.sprite) member.sprite->SetAlpha(member.alpha * alpha);
}

// Colour

Vec4 TweenColor::ReadValue(const Attributes& attributes, std::string_view name) const {
    return ReadProperty(attributes, name, AnimatedProperty::Color);
}

void TweenImage::Initialize(Image& target, Color start, Color end, const Tween::Param& parameters) {
    image = target;
    Configure(target.GetNode(), Value(start), Value(end), parameters);
}

void TweenImage::Read(const Attributes& attributes) {
    TweenValue::Read(attributes);
    // Looked up this early so that a missing image can be reported; `Prepare` tries again if there
    // was none.
    image = TargetNode() ? TargetNode()->Get<Image>() : nullptr;
    targetObject = attributes.Part("object");
    InChildren = attributes.Bool("inChildren");
    if (!image && !targetObject) attributes.Report("kind", "needs an image to colour");
}

void TweenImage::Prepare(Node& target) {
    if (!image) image = target.Get<Image>();
    // A list that is set but empty means that the search found nothing, and it is not repeated.
    if (others || !targetObject) return;
    others = targetObject->GetAllBelow<Drawable>(Search::ActiveOnly);
    if (!InChildren && !others->empty()) others->resize(1);
}

void TweenImage::Push(Node&, Vec4 value) {
    if (image) image->SetColor(ToColor(value));
    if (!others) return;
    for (const Handle<Drawable>& other : *others)
        if (other) other->SetColor(ToColor(value));
}

void TweenText::Initialize(Text& target, Color start, Color end, const Tween::Param& parameters) {
    text = target;
    Configure(target.GetNode(), Value(start), Value(end), parameters);
}

void TweenText::Read(const Attributes& attributes) {
    TweenValue::Read(attributes);
    // This only checks; the handle is filled in `Prepare`.
    if (TargetNode() && !TargetNode()->Get<Text>()) attributes.Report("kind", "needs a text to colour");
}

void TweenText::Prepare(Node& target) {
    if (!text) text = target.Get<Text>();
}

void TweenText::Push(Node&, Vec4 value) {
    if (text) text->SetColor(ToColor(value));
}

// Free numbers

void TweenVector4::Initialize(Callback<Vec4> callback, Vec4 start, Vec4 end, const Tween::Param& parameters) {
    rateUpdateCallback = std::move(callback);
    // With its own node as the target, `Target()` is never null and each value gets pushed.
    Configure(GetNode(), start, end, parameters);
}

Vec4 TweenVector4::ReadValue(const Attributes& attributes, std::string_view name) const {
    const std::span<const float> numbers = attributes.Numbers(name);
    if (numbers.empty() || numbers.size() > 4) attributes.Report(name, "must be one to four numbers");
    // Numbers left out count as 0, so 2 and 5 give {2, 5, 0, 0}.
    const auto at = [&](std::size_t index) { return index < numbers.size() ? numbers[index] : 0; };
    return {at(0), at(1), at(2), at(3)};
}

} // namespace orvane
