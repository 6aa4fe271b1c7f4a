#include "game/battle/rules/units/UnitMotion.h"

#include <algorithm>
#include <utility>

namespace orvane {
namespace {

// Seconds. Thirty steps of 1/30 s may add up to a hair less than one, and must still reach what lies at one.
constexpr float tolerance = 1e-4f;

} // namespace

UnitMotion::UnitMotion(MotionSet set, Listener& listener)
    : motions(std::move(set)), listener(listener), current(motions.Find("wait")) {}

void UnitMotion::SetAction(std::string_view name, bool loop) {
    current = motions.Find(name);
    if (!current) current = motions.Find("wait");
    loops = loop;
    time = loopHeadTime = 0;
    nextEvent = 0;
    nextAnim.clear();
    ++starts;
    listener.OnMotionStarted();
}

void UnitMotion::PlayOnce(std::string_view name, EndCallback ended) {
    isOneShot = true;
    endCallback = std::move(ended);
    SetAction(name, false);
}

void UnitMotion::SetNextAnim(std::string name) {
    if (nextAnim.empty()) nextAnim = std::move(name);
}

void UnitMotion::DropEndCallback() {
    isOneShot = false;
    endCallback = nullptr;
    queue.clear();
}

std::string_view UnitMotion::Name() const {
    return current ? current->name : std::string_view();
}

bool UnitMotion::IsWait() const {
    return !current || Name() == "wait" || Name() == "standby";
}

void UnitMotion::Advance(float delta) {
    if (!nextAnim.empty()) SetAction(std::exchange(nextAnim, {}));
    if (!(delta * Speed() > 0)) return;
    if (!current) return Complete();
    time += delta * Speed();
    if (!PassEvents() || time + tolerance < current->duration) return;

    if (loops) {
        time = std::clamp(time - current->duration, 0.f, current->duration);
        nextEvent = 0;
    } else {
        time = current->duration;
        Complete();
    }
}

// False when the motion has been replaced or sent back on the way.
bool UnitMotion::PassEvents() {
    const int start = starts;
    while (nextEvent < current->events.size() && current->events[nextEvent].time <= time + tolerance) {
        const MotionEvent& event = current->events[nextEvent++];
        if (event.text == "loopStart") {
            loopHeadTime = event.time;
        } else if (event.text == "loopEnd") {
            if (endCallback) continue; // A turn ends with its motion, so that one must not go round for ever.
            time = loopHeadTime;
            nextEvent =
                std::ranges::upper_bound(current->events, time, {}, &MotionEvent::time) - current->events.begin();
            return false;
        } else {
            listener.OnMotionEvent(event);
            if (starts != start) return false;
        }
    }
    return true;
}

void UnitMotion::Complete() {
    if (!isOneShot || loops) return;
    listener.OnOneShotEnded();
    const EndCallback ended = std::exchange(endCallback, nullptr);
    if (queue.empty()) {
        isOneShot = false;
        SetAction("wait", true);
    } else {
        const std::string next = std::move(queue.front());
        queue.pop_front();
        SetAction(next, false);
    }
    if (ended) ended();
}

} // namespace orvane
