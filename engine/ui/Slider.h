#pragma once

#include "engine/base/Signal.h"
#include "engine/draw/Drawable.h"
#include "engine/ui/PointerEvents.h"

namespace orvane {

// A value between two limits, shown by a fill and a handle and set by pressing or dragging. Not interactable, it is a
// gauge. Fill and handle move within their parents' rectangles.
class Slider : public Drawable, public PressReceiver, public DragReceiver {
public:
    enum class Direction { Right, Left, Up, Down }; // Where the value grows to.

    // Every real change, also one made by code.
    Signal<float> Changed;

    float Value() const { return value; }
    void SetValue(float wanted);
    void SetValueSilently(float wanted);
    // 0 at the minimum, 1 at the maximum.
    float NormalizedValue() const;
    void SetNormalizedValue(float share);

    float MinValue() const { return minValue; }
    float MaxValue() const { return maxValue; }
    void SetRange(float min, float max);

    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool enabled) { interactable = enabled; }

    void Read(const Attributes& attributes) override;
    void OnCreate() override;
    void OnPointerDown(const PointerInfo& pointer) override;
    bool TakesDrags() const override { return interactable; }
    void OnDrag(const PointerInfo& pointer) override;

private:
    bool IsVertical() const { return direction == Direction::Up || direction == Direction::Down; }
    bool IsReversed() const { return direction == Direction::Left || direction == Direction::Down; }
    void ShowValue();

    Handle<Node> fill;
    Handle<Node> handle;
    Direction direction = Direction::Right;
    float value = 0;
    float minValue = 0;
    float maxValue = 1;
    bool wholeNumbers = false;
    bool interactable = true;
};

} // namespace orvane
