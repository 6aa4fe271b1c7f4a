/*
 * Turns touches into gestures such as taps, holds and flicks, and calls the listeners registered
 * for them. At each update `Follow` decides whether a touch counts, brings its finger's status up
 * to date and passes it to the handler for its phase. The handlers weigh times and distances
 * against the thresholds and call `Raise`, which picks the listeners by the nodes under the
 * finger. `statuses` and `hits` have a place for each finger and carry over what the next phase,
 * or the finger's next touch, is compared with.
 */
#include "game/framework/input/Gesture.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/scene/World.h"
#include "engine/ui/Collider.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/TapMemory.h"

namespace orvane {

namespace {

// Comparing squares spares a root. The limit itself counts as within: (3, 4) has 25, which passes
// for a distance of 5.
bool IsWithin(Vec2 way, float distance) {
    return way.SquaredLength() <= distance * distance;
}

// Whether a hit lies on the other or on something below it.
bool Covers(const Handle<Node>& hit, const Handle<Node>& other) {
    return hit && other && hit->IsInside(*other);
}

// `hit`, unless `known` covers it.
Handle<Node> Beyond(const Handle<Node>& hit, const Handle<Node>& known) {
    return Covers(known, hit) ? nullptr : hit;
}

} // namespace

// The thresholds live in a service, not in this object, so a setter's change reaches whoever reads
// them there.
const Gesture::Thresholds& Gesture::Limits() {
    return Service<Thresholds>();
}

void Gesture::SetDoubleTapInterval(float seconds) {
    Service<Thresholds>().doubleTapInterval = seconds;
}

void Gesture::SetDoubleTapRange(float units) {
    Service<Thresholds>().doubleTapRange = units;
}

void Gesture::SetHoldThresholdTime(float seconds) {
    Service<Thresholds>().holdThresholdTime = seconds;
}

void Gesture::SetFlickTime(float seconds) {
    Service<Thresholds>().flickTime = seconds;
}

void Gesture::SetFlickDistance(float units) {
    Service<Thresholds>().flickDistance = units;
}

// Listeners go as well, so they have to be added after this call.
void Gesture::Initialize() {
    statuses = {};
    hits = {};
    history.clear();
    listeners.clear();
}

// Listeners

void Gesture::AddEventListener(const Node* target, GestureEvent type, OnClickCallback callback) {
    // No target means this gesture's own node, whose listeners `Raise` calls for the whole screen.
    if (!target) target = &GetNode();
    // Entries whose callback is empty go first, or they would pass for duplicates below.
    std::erase_if(listeners, [](const Listener& listener) { return !listener.callback; });
    // One listener for each pair of target and gesture: a second is logged and dropped, and the
    // first stays.
    for (const Listener& listener : listeners)
        if (listener.type == type && listener.target.Get() == target)
            return Log::Error("{} already has a listener for gesture {}", target->Path(), std::to_underlying(type));
    listeners.push_back({target, type, std::move(callback)});
}

void Gesture::RemoveEventListener(const Node* target, GestureEvent type) {
    if (!target) target = &GetNode();
    std::erase_if(listeners, [&](const Listener& each) { return each.type == type && each.target.Get() == target; });
}

void Gesture::Raise(GestureEvent type, const TouchStatus& status, std::initializer_list<Handle<Node>> under,
                    Reach reach) {
    // They are collected before any is called, so that a listener may add and remove listeners.
    const auto call = [&](auto isAddressed) {
        std::vector<OnClickCallback> addressed;
        for (const Listener& listener : listeners)
            if (listener.type == type && listener.target)
                addressed.insert(addressed.end(), isAddressed(*listener.target), listener.callback);
        for (const OnClickCallback& callback : addressed) callback(status);
    };
    // The screen's listeners run before those of the targets are collected, so one that they
    // remove is not called in the second round.
    if (reach == Reach::TargetsAndScreen) call([&](const Node& target) { return &target == &GetNode(); });
    call([&](const Node& target) {
        // The count says how often a listener is called: once for each hit that lies on its target
        // or below it.
        return std::ranges::count_if(under, [&](const Handle<Node>& hit) { return hit && hit->IsInside(target); });
    });
}

// Recognition

int Gesture::GetTouchCount() const {
    return static_cast<int>(Input::Touches().size());
}

void Gesture::OnUpdate() {
    if (std::exchange(purgeRequested, false))
        std::erase_if(listeners, [](const Listener& listener) { return !listener.target; });
    for (const Touch& touch : Input::Touches()) {
        // The finger's number is the index into `statuses` and `hits`, so one beyond their range
        // is passed over.
        if (touch.fingerId >= MaxTouches || touch.synthetic) continue;
        if (recognising)
            Follow(touch);
        else if (touch.IsOver())
            hits[touch.fingerId] = {}; // Else the finger's next touch would pass for the rest of this one.
    }
}

// An overlay on top shields the point, unless this gesture belongs to the overlays itself. A
// widget on top shields it only when `yieldsToWidgets` is set.
bool Gesture::IsShielded(Vec2 point) const {
    const Handle<Node> top = PointerEvents::TopNodeAt(point);
    if (!top) return false;
    const Node& overlays = World::Current().Overlays();
    if (top->IsInside(overlays) && !GetNode().IsInside(overlays)) return true;
    return yieldsToWidgets && PointerEvents::IsOnWidget(*top);
}

void Gesture::Follow(const Touch& touch) {
    const Handle<Collider> collider = Collider::At(touch.position);
    const bool blocked = collider && collider->Blocks();
    bool& recognised = hits[touch.fingerId].recognised;
    // Settled once, when the finger comes down, and valid for the rest of the touch. A blocking
    // collider met later only silences the touch while the finger is on it.
    if (touch.phase == TouchPhase::Began)
        recognised = !blocked && !IsShielded(touch.position) && !Service<TapMemory>().IsNewAt(touch.position);
    const bool counts = recognised && !blocked;
    // Cleared before the return below, so that a touch which ends on a blocker is closed too.
    // `counts` was taken earlier, so the last phase is still handled.
    if (touch.IsOver()) recognised = false;
    if (!counts) return;

    TouchStatus& status = statuses[touch.fingerId];
    status.fingerId = touch.fingerId;
    status.phase = touch.phase;
    // When a touch begins, `nowPosition` and `touchTime` still hold the end of the finger's
    // previous touch. `move` and `preTime` then give the distance and the time between two taps,
    // which `PhaseBegin` needs.
    status.prePosition = std::exchange(status.nowPosition, touch.position);
    // Letting go takes only a part of its frame, so a flick has the speed of the last whole one.
    const bool keepsSpeed = touch.IsOver() && status.prePhase == GesturePhase::Move;
    if (!keepsSpeed) status.move = status.nowPosition - status.prePosition;
    status.preTime = std::exchange(status.touchTime, Clock::Time());

    const Handle<Node> hit = collider ? &collider->GetNode() : nullptr;
    switch (touch.phase) {
    case TouchPhase::Began: PhaseBegin(status, hit); break;
    case TouchPhase::Moved: PhaseMove(status, hit); break;
    case TouchPhase::Stationary: PhaseStay(status, hit); break;
    case TouchPhase::Ended:
    case TouchPhase::Canceled: PhaseEnd(status, hit); break;
    }

    constexpr std::size_t maxHistory = 50;
    if (IsRecHistory) history.push_back({touch.fingerId, touch.position, Clock::Time()});
    // At most one entry is added per call, so removing the oldest one keeps the limit.
    if (history.size() > maxHistory) history.erase(history.begin());
}

void Gesture::PhaseBegin(TouchStatus& status, const Handle<Node>& hit) {
    // `None` means that this finger has no earlier touch to pair with. With an interval of 0.3, a
    // finger last followed at 10.0 that returns at 10.2 makes a double tap if it lands near
    // enough; at 10.3 or later it does not.
    const bool isDoubleTap = status.prePhase != GesturePhase::None &&
                             status.touchTime - status.preTime < Limits().doubleTapInterval &&
                             IsWithin(status.move, Limits().doubleTapRange);
    status.startTime = status.touchTime;
    status.prePhase = GesturePhase::Down;
    status.startPosition = status.nowPosition;
    hits[status.fingerId].first = hits[status.fingerId].previous = hit;

    Raise(GestureEvent::OnDown, status, {hit});
    Raise(GestureEvent::OnTap, status, {hit});
    Raise(GestureEvent::OnOver, status, {hit});
    if (isDoubleTap) Raise(GestureEvent::OnDoubleTap, status, {hit});
}

void Gesture::PhaseMove(TouchStatus& status, const Handle<Node>& hit) {
    // Set only when movement starts or resumes after a rest, so a flick is timed from the last
    // pause and not from the touch's beginning.
    if (std::exchange(status.prePhase, GesturePhase::Move) != GesturePhase::Move)
        status.moveStartTime = status.touchTime;
    // Each movement starts the wait for a hold afresh.
    status.startTime = status.touchTime;

    const Handle<Node> previous = std::exchange(hits[status.fingerId].previous, hit);
    if (hit) {
        // `Beyond` leaves out a node that the finger was on already. Going from a child to its
        // parent raises no `OnOver`, and on an unchanged node only `OnMove` is raised.
        Raise(GestureEvent::OnOver, status, {Beyond(hit, previous)}, Reach::Targets);
        Raise(GestureEvent::OnMove, status, {previous, Beyond(hit, previous)});
        Raise(GestureEvent::OnOut, status, {Beyond(previous, hit)}, Reach::Targets);
    } else {
        Raise(GestureEvent::OnOut, status, {previous}, Reach::Targets);
        // With no node under the finger, the empty list leaves this move to the screen's
        // listeners.
        Raise(GestureEvent::OnMove, status, {});
    }
}

void Gesture::PhaseStay(TouchStatus& status, const Handle<Node>& hit) {
    // With a threshold of 1 and a last movement at 5.0, the phase is `Stay` at 5.4 and turns to
    // `Hold` at 6.0. The exchange lets `OnHold` through only at that turn, so it is raised once
    // until the finger moves again. Without a node the phase still changes, but nothing is raised.
    if (status.touchTime - status.startTime < Limits().holdThresholdTime)
        status.prePhase = GesturePhase::Stay;
    else if (std::exchange(status.prePhase, GesturePhase::Hold) != GesturePhase::Hold && hit)
        Raise(GestureEvent::OnHold, status, {hit});
}

void Gesture::PhaseEnd(TouchStatus& status, const Handle<Node>& hit) {
    const Handle<Node> first = hits[status.fingerId].first;
    const bool stayed = IsWithin(status.nowPosition - status.startPosition, Limits().flickDistance);
    status.startTime = 0;
    // Set before any listener runs, so they all see `Up`. It also lets the finger's next touch
    // qualify as a double tap.
    status.prePhase = GesturePhase::Up;

    Raise(GestureEvent::OnUp, status, {hit});
    // The node under the finger is clicked only if the touch began on it or on something below it.
    // Pressed on a child and let go on its parent, the click goes to the parent; let go elsewhere,
    // it reaches only the screen's listeners.
    if (stayed) Raise(GestureEvent::OnClick, status, {Covers(first, hit) ? hit : nullptr});
    Raise(GestureEvent::OnOut, status, {hit});
    // A flick belongs to the node where the touch began, since the finger may have left it by now.
    // `stayed` rules out a click and a flick from the same touch.
    if (!stayed && status.touchTime - status.moveStartTime < Limits().flickTime)
        Raise(GestureEvent::OnFlick, status, {first});
}

} // namespace orvane
