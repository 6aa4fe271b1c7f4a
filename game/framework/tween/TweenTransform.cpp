/*
 * Writes tweened numbers to a node's position, rotation or scale. The value tween in the base
 * class calculates the value and hands it to `Push`, which each kind here overrides, while
 * `ReadValue` reads the ends from a template. Position alone also keeps an origin, taken in
 * `Prepare` before a run and added in `Push`.
 */
#include "game/framework/tween/TweenTransform.h"

#include "engine/scene/Attributes.h"
#include "engine/ui/AnimatedProperty.h"

namespace orvane {

void TweenTransform::Initialize(Node& target, Vec3 start, Vec3 end, const Tween::Param& parameters) {
    Configure(target, Value(start), Value(end), parameters);
}

// Position

void TweenTransformPosition::EditPosition(Vec3 start, Vec3 end) {
    // The run under way keeps its ends; these count from the next start.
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
        CancelDelays();
        // A relative tween has no origin until `Prepare` has first run, so nothing is pushed
        // before that. Later, with origin 10 and `from` 0, a node left at 15 returns to 10, and 10
        // is read again as the origin.
        if (TargetNode() && (startPos || !IsRelative)) Push(*TargetNode(), from);
    }
    TweenValue::Play(reverse);
}

Vec4 TweenTransformPosition::ReadValue(const Attributes& attributes, std::string_view name) const {
    return ReadProperty(attributes, name, AnimatedProperty::LocalPosition);
}

void TweenTransformPosition::Prepare(Node& target) {
    // Zero makes the sum in `Push` the plain value.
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
    target.SetPosition(Point(value).XY());
}

// Rotation

Vec4 TweenTransformRotate::ReadValue(const Attributes& attributes, std::string_view name) const {
    return ReadProperty(attributes, name, AnimatedProperty::Rotation);
}

void TweenTransformRotate::Push(Node& target, Vec4 value) {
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

} // namespace orvane
