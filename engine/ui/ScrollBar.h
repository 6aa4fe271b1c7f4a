#pragma once

#include "engine/draw/Drawable.h"
#include "engine/ui/PointerEvents.h"

namespace orvane {

class ScrollArea;

// Shows which share of a scroll area is in view, and moves it when dragged. It is vertical when it is higher than wide,
// and invisible while all the content fits.
class ScrollBar : public Drawable, public PressReceiver, public DragReceiver {
public:
    // The area's normalised position along the bar: 1 is the top, or the right end.
    float Value() const;
    void SetValue(float share);

    void Read(const Attributes& attributes) override;
    void OnCreate() override;
    void OnPointerDown(const PointerInfo& pointer) override;
    void OnDrag(const PointerInfo& pointer) override;

private:
    friend ScrollArea;

    float Along(Vec2 pair) const;
    float HandleShare() const;
    float ShareAt(const PointerInfo& pointer) const;
    void Refresh();

    Handle<ScrollArea> area;
    Handle<Node> handle;
    float grip = 0; // Where the handle is held: from its start, as a share of the track.
};

} // namespace orvane
