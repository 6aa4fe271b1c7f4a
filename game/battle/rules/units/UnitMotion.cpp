/*
 * Runs the clock of one figure's motion and reports what it passes. Starting a motion rewinds the
 * clock; each Advance then moves it on, fires the events it has reached, and at the end goes
 * round, holds the pose or completes a one-shot. A listener may start another motion from inside
 * an event, so a counter of starts tells the running Advance to stop working on the old one.
 */
#include "game/battle/rules/units/UnitMotion.h"

#include "engine/base/FindOrNull.h"
#include "game/battle/rules/BattleRule.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace orvane {
namespace {

bool IsAttack(const MotionEvent& event) {
    return event.text == "attack";
}

Motion Striking(std::string name, float duration, std::initializer_list<float> strikes) {
    Motion motion{std::move(name), duration};
    for (const float time : strikes) motion.events.push_back({.time = time, .text = "attack"});
    return motion;
}

// Seconds. Thirty steps of 1/30 s may add up to a hair less than one, and must still reach what lies at one.
constexpr float tolerance = 1e-4f;

} // namespace

int Motion::AttackCount() const {
    return static_cast<int>(std::ranges::count_if(events, IsAttack));
}

int Motion::FrameToAttack() const {
    const auto first = std::ranges::find_if(events, IsAttack);
    // Rounded before the conversion, since seconds times the frame rate may land a hair off a
    // whole frame.
    return first == events.end() ? -1 : BattleRule::ToInt(std::nearbyint(first->time * BattleRule::BattleFrameRate));
}

MotionSet MotionSet::Standard() {
    return {{
        {"wait", 4},
        {"standby", 1.5f, {{.time = 0.25f, .text = "loopStart"}, {.time = 1.25f, .text = "loopEnd"}}},
        {"damage", 0.6f},
        {"win", 2},
        Striking("attack", 1, {0.4f}),
        Striking("special1", 1.7f, {0.5f, 0.8f, 1.1f}),
        Striking("special2", 1.7f, {0.9f}),
        Striking("special3", 1.6f, {0.7f, 1}),
        Striking("support1", 1.2f, {0.5f}),
    }};
}

const Motion* MotionSet::Find(std::string_view name) const {
    return FindOrNull(motions, name, &Motion::name);
}

UnitMotion::UnitMotion(MotionSet set, Listener& listener)
    : motions(std::move(set)), listener(listener), current(motions.Find("wait")) {}

void UnitMotion::SetAction(std::string_view name, bool loop) {
    current = motions.Find(name);
    // Still null when the figure lacks "wait" as well; Name and Advance allow for that.
    if (!current) current = motions.Find("wait");
    loops = loop;
    time = loopHeadTime = 0;
    nextEvent = 0;
    nextAnim.clear();
    // Counted rather than compared by name, so that a restart of the same motion is noticed too.
    ++starts;
    listener.OnMotionStarted();
}

void UnitMotion::PlayOnce(std::string_view name, EndCallback ended) {
    // Set before SetAction, which calls the listener, so that the listener already finds the end
    // callback in place.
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
    // The name is moved out first because SetAction clears nextAnim and would otherwise wipe the
    // text it is reading. This comes before the speed check, so a paused unit changes its motion
    // too.
    if (!nextAnim.empty()) SetAction(std::exchange(nextAnim, {}));
    if (!(delta * Speed() > 0)) return;
    // Without any motion a one-shot ends at once, so its callback still comes and a turn cannot
    // hang.
    if (!current) return Complete();
    time += delta * Speed();
    if (!PassEvents() || time + tolerance < current->duration) return;

    if (loops) {
        // Carries the surplus into the next pass: at 4.1 s of a 4 s motion it goes on from 0.1.
        // The clamp catches the slightly negative rest that the tolerance allows.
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
        // The index moves on before the listener is called, so it cannot disturb the zero that a
        // newly started motion sets.
        const MotionEvent& event = current->events[nextEvent++];
        if (event.text == "loopStart") {
            loopHeadTime = event.time;
        } else if (event.text == "loopEnd") {
            if (endCallback) continue; // A turn ends with its motion, so that one must not go round for ever.
            time = loopHeadTime;
            // Takes the first event later than the loop's head, so "loopStart" does not come
            // again. In the standard "standby" the clock returns to 0.25 and the next event is the
            // "loopEnd" at 1.25.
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
    // Taken out before the next motion starts, so that motion does not inherit it, and called
    // last, so that a PlayOnce made by the callback is not overwritten here.
    const EndCallback ended = std::exchange(endCallback, nullptr);
    if (queue.empty()) {
        isOneShot = false;
        SetAction("wait", true);
    } else {
        // isOneShot stays true, so the queued motion completes in its turn and brings the next one
        // or "wait".
        const std::string next = std::move(queue.front());
        queue.pop_front();
        SetAction(next, false);
    }
    if (ended) ended();
}

} // namespace orvane
