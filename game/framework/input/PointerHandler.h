#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/PointerEvents.h"

#include <array>

namespace orvane {

// Reports presses on what is drawn at and below its node, to one listener for each kind. It takes drags only while it
// has a listener for them, so a row that merely wants a long press still scrolls with its list.
class PointerHandler : public Component, public PressReceiver, public DragReceiver {
public:
    enum class PointerEvent { OnDown, OnDrag, OnUp, OnTap, OnDoubleTap, OnHold };
    // Gets the point on the canvas; for a drag the movement since the last report, for a hold (0, 0).
    using OnPointEventHandler = Callback<Vec2>;

    // Replaces the listener of that kind; without a callback it removes it.
    void AddEventListener(PointerEvent type, OnPointEventHandler callback = nullptr);
    void Dispose() { eventListeners = {}; }

    void OnUpdate() override;
    void OnDisable() override { heldTime.reset(); }
    void OnDestroy() override { Dispose(); }

    void OnPointerDown(const PointerInfo& pointer) override;
    void OnPointerUp(const PointerInfo& pointer) override;
    void OnPointerClick(const PointerInfo& pointer) override;
    bool TakesDrags() const override { return bool(Listener(PointerEvent::OnDrag)); }
    void OnDrag(const PointerInfo& pointer) override;

private:
    struct Tap {
        Vec2 position;
        double time;
    };

    const OnPointEventHandler& Listener(PointerEvent type) const { return eventListeners[std::to_underlying(type)]; }
    bool CompletesDoubleTap(Vec2 position);

    std::array<OnPointEventHandler, 6> eventListeners;
    std::optional<double> heldTime; // While it is pressed and no hold has been reported.
    std::optional<Tap> firstTap;
};

} // namespace orvane
