/*
 * Answers what the rules ask of an animation, namely how often it strikes and when first, by
 * looking for events with the text "attack". `Standard` supplies made-up timings for a unit
 * without a figure.
 */
#include "game/battle/rules/units/MotionSet.h"

#include "game/battle/rules/BattleRule.h"

#include <algorithm>
#include <cmath>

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

} // namespace

int Motion::AttackCount() const {
    return static_cast<int>(std::ranges::count_if(events, IsAttack));
}

// Takes the first "attack" in the list, which is the earliest only because events are kept in the
// order of their times. Rounding to the nearest frame keeps a product just below a whole number
// from losing a frame.
int Motion::FrameToAttack() const {
    const auto first = std::ranges::find_if(events, IsAttack);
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

// The pointer leads into `motions`, so it is valid only while that vector lives unchanged. Of two
// motions with one name, the first is found.
const Motion* MotionSet::Find(std::string_view name) const {
    const auto found = std::ranges::find(motions, name, &Motion::name);
    return found == motions.end() ? nullptr : &*found;
}

} // namespace orvane
