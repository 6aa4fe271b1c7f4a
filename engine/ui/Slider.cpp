/*
 * Keeps a number within its limits and shows it by moving the anchors of a fill and a handle. A
 * pointer's place becomes a share of the track and then a value, which takes the same way through
 * SetValue as one set by code. Read stores the value as it is given; OnCreate limits it and places
 * the parts without firing Changed.
 */
#include "engine/ui/Slider.h"

#include "engine/scene/ElementType.h"

namespace orvane {

namespace {

const auto sliderElement = ElementType::Part<Slider>("Slider");

// Anchors a part from one share of its parent to another, on one axis.
Placement Spanning(Placement placement, float Vec2::* axis, float from, float to) {
    placement.anchorMin.*axis = from;
    placement.anchorMax.*axis = to;
    placement.position.*axis = 0;
    return placement;
}

} // namespace

void Slider::SetValue(float wanted) {
    const float before = value;
    SetValueSilently(wanted);
    // Compared after rounding and limiting: a whole-number slider at 3 that is dragged to 3.4
    // fires nothing.
    if (value != before) Changed.Fire(value);
}

void Slider::SetValueSilently(float wanted) {
    if (std::isnan(wanted)) wanted = minValue; // A gauge of 0 out of 0 is empty.
    // Rounding comes before the limits, so it can't carry the value past them. If the limits are
    // crossed, the minimum wins.
    value = std::max(minValue, std::min(wholeNumbers ? std::round(wanted) : wanted, maxValue));
    ShowValue();
}

float Slider::NormalizedValue() const {
    // Equal limits give 0 instead of a division by zero.
    return maxValue > minValue ? (value - minValue) / (maxValue - minValue) : 0;
}

void Slider::SetNormalizedValue(float share) {
    SetValue(Lerp(minValue, maxValue, share));
}

void Slider::SetRange(float min, float max) {
    minValue = min;
    maxValue = max;
    // Brings the old value within the new limits, and fires only if that changes it.
    SetValue(value);
}

void Slider::Read(const Attributes& attributes) {
    using enum Direction;
    minValue = attributes.Float("min", minValue);
    maxValue = attributes.Float("max", maxValue);
    value = attributes.Float("value", minValue);
    wholeNumbers = attributes.Bool("whole");
    interactable = attributes.Bool("interactable", interactable);
    direction = attributes.Choice("direction", {{"right", Right}, {"left", Left}, {"up", Up}, {"down", Down}}, Right);
    fill = GetNode().Find("Fill");
    handle = GetNode().Find("Handle");
    if (fill) fill->SetPlacement(Placement::Filling());
}

void Slider::OnCreate() {
    SetValueSilently(value);
}

void Slider::OnPointerDown(const PointerInfo& pointer) {
    OnDrag(pointer);
}

void Slider::OnDrag(const PointerInfo& pointer) {
    if (!interactable) return;
    // The anchors that ShowValue sets are shares of the part's parent, so the pointer is measured
    // in that same rectangle.
    const Node& track = handle ? *handle->Parent() : fill ? *fill->Parent() : GetNode();
    const auto axis = IsVertical() ? &Vec2::y : &Vec2::x;
    const float share = (pointer.PositionIn(track) - track.LocalRect().min).*axis / track.Size().*axis;
    SetNormalizedValue(IsReversed() ? 1 - share : share);
}

void Slider::ShowValue() {
    const auto axis = IsVertical() ? &Vec2::y : &Vec2::x;
    const float at = IsReversed() ? 1 - NormalizedValue() : NormalizedValue();
    if (handle) handle->SetPlacement(Spanning(handle->GetPlacement(), axis, at, at));
    // The fill begins at the end where the value is least: a value of 0.3 covers 0 to 0.3, or 0.7
    // to 1 when reversed.
    if (fill) fill->SetPlacement(Spanning(fill->GetPlacement(), axis, IsReversed() ? at : 0, IsReversed() ? 1 : at));
}

} // namespace orvane
