#include "engine/ui/TapMemory.h"

#include "engine/base/Clock.h"
#include "engine/draw/DrawOrder.h"
#include "engine/scene/World.h"
#include "engine/ui/Audience.h"
#include "engine/ui/Collider.h"

#include <ranges>

namespace orvane {

namespace {

constexpr double quickSeconds = 0.3; // From letting go to the next tap. Whoever has seen what came up is later.
constexpr float reach = 60;          // How far a thumb strays between two taps, in units.
constexpr float smallestTarget = 30;

// What a touch is for that finds these there: a widget, else an overlay, which keeps it from the scene, else a collider
// for the gestures, else the scene at large.
Handle<Node> TargetOf(const Drawable* top, const Drawable* collider) {
    const World& world = World::Current();
    if (top) {
        if (const Handle<Node> pressed = Audience<PressReceiver>(top->GetNode()).GetNode()) return pressed;
        if (const Handle<Node> dragged = Audience<DragReceiver>(top->GetNode()).GetNode()) return dragged;
        for (Node* overlay : world.Overlays().Children())
            if (top->GetNode().IsInside(*overlay)) return overlay;
    }
    return collider ? collider->GetNode() : world.Scene();
}

Handle<Node> TargetAt(std::span<const DrawItem> items, Vec2 point) {
    const Drawable* top = nullptr;
    const Drawable* collider = nullptr;
    for (const DrawItem& item : items | std::views::reverse) {
        const bool isCollider = !collider && dynamic_cast<const Collider*>(item.drawable);
        if (!isCollider && (top || !item.drawable->CatchesTouches())) continue;
        if (item.IsAt(point)) (isCollider ? collider : top) = item.drawable;
        if (top && collider) break;
    }
    return TargetOf(top, collider);
}

std::vector<Handle<Node>> TargetsAround(Vec2 place) {
    const std::vector<DrawItem> items = DrawOrder::Collect();
    std::vector<Handle<Node>> targets;
    for (float y = -reach; y <= reach; y += smallestTarget)
        for (float x = -reach; x <= reach; x += smallestTarget) {
            const Handle<Node> target = TargetAt(items, place + Vec2{x, y});
            if (std::ranges::count(targets, target) == 0) targets.push_back(target);
        }
    return targets;
}

// In frames: while a long one makes the next screen, the second tap waits and is as blind as ever.
bool WasJustNow(std::int64_t frame) {
    return double(Clock::FrameCount() - frame) <= quickSeconds * Clock::StepsPerSecond();
}

} // namespace

void TapMemory::Note(const Touch& touch) {
    if (touch.phase == TouchPhase::Began) {
        std::erase_if(taps, [](const Tap& tap) { return tap.end && !WasJustNow(*tap.end); });
        taps.push_back({touch.fingerId, touch.position, TargetsAround(touch.position)});
    } else if (touch.IsOver()) {
        const auto tap =
            std::ranges::find_if(taps, [&](const Tap& each) { return each.fingerId == touch.fingerId && !each.end; });
        if (tap == taps.end()) return;
        tap->end = Clock::FrameCount();
        const bool wasATap = touch.phase == TouchPhase::Ended && (touch.position - tap->place).Length() <= reach;
        if (!wasATap) taps.erase(tap);
    }
}

void TapMemory::Forget(int fingerId) {
    const auto isOf = [&](const Tap& tap) { return tap.fingerId == fingerId; };
    const auto latest = std::ranges::find_if(taps | std::views::reverse, isOf);
    if (latest != taps.rend()) taps.erase(std::next(latest).base());
}

bool TapMemory::IsNewAt(Vec2 point) const {
    const auto isJustBefore = [&](const Tap& tap) {
        return tap.end && WasJustNow(*tap.end) && (point - tap.place).Length() <= reach;
    };
    if (std::ranges::none_of(taps, isJustBefore)) return false;
    const Handle<Node> target = TargetAt(DrawOrder::Collect(), point);
    return std::ranges::any_of(
        taps, [&](const Tap& tap) { return isJustBefore(tap) && std::ranges::count(tap.targets, target) == 0; });
}

void TapMemory::CountAsNew(const Node& widget) {
    for (Tap& tap : taps) std::erase_if(tap.targets, [&](const Handle<Node>& each) { return each.Get() == &widget; });
}

} // namespace orvane
