/*
 * Turns the UI's press, release, click and drag calls into calls of one listener for each kind. A
 * press starts a timer, which the following frames advance until it reaches the hold limit or the
 * press ends. Clicks are also paired up into double taps, by time and distance.
 */
#include "game/framework/input/PointerHandler.h"

#include "engine/base/Clock.h"
#include "engine/scene/ElementType.h"
#include "game/framework/input/Gesture.h"

namespace orvane {
namespace {

const auto pointerHandlerElement = ElementType::Behaviour<PointerHandler>("PointerHandler");

} // namespace

void PointerHandler::AddEventListener(PointerEvent type, OnPointEventHandler callback) {
    eventListeners[std::to_underlying(type)] = std::move(callback);
}

void PointerHandler::OnUpdate() {
    // Updates run only while a press is being timed; the next press switches them on again.
    if (!heldTime) return SetUpdating(false);
    *heldTime += Clock::DeltaTime();
    if (*heldTime < Gesture::Limits().holdThresholdTime) return;
    // Cleared before the call, so one press reports at most one hold.
    heldTime.reset();
    Listener(PointerEvent::OnHold)({});
}

void PointerHandler::OnPointerDown(const PointerInfo& pointer) {
    heldTime = 0;
    SetUpdating(true);
    Listener(PointerEvent::OnDown)(pointer.position);
}

void PointerHandler::OnPointerUp(const PointerInfo& pointer) {
    heldTime.reset();
    Listener(PointerEvent::OnUp)(pointer.position);
}

void PointerHandler::OnPointerClick(const PointerInfo& pointer) {
    Listener(PointerEvent::OnTap)(pointer.position);
    if (Listener(PointerEvent::OnDoubleTap) && CompletesDoubleTap(pointer.position))
        Listener(PointerEvent::OnDoubleTap)(pointer.position);
}

void PointerHandler::OnDrag(const PointerInfo& pointer) {
    Listener(PointerEvent::OnDrag)(pointer.delta);
}

bool PointerHandler::CompletesDoubleTap(Vec2 position) {
    const Gesture::Thresholds& limits = Gesture::Limits();
    // Taking the stored tap out lets a completed pair leave nothing behind for a third tap. With
    // the default limits, taps 0.3 s and (3, 4) units apart make a pair, since 25 <= 25.
    const std::optional<Tap> first = std::exchange(firstTap, std::nullopt);
    if (first && Clock::Time() - first->time < limits.doubleTapInterval)
        return (position - first->position).SquaredLength() <= limits.doubleTapRange * limits.doubleTapRange;
    firstTap = {position, Clock::Time()};
    return false;
}

} // namespace orvane
