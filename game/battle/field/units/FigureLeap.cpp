/*
 * Two spans of motion time drive the leap, one out and one back, each at most 0.27 seconds long.
 * Share and height are computed from these spans alone, so asking twice for the same time gives
 * the same place.
 */
#include "game/battle/field/units/FigureLeap.h"

#include "engine/base/Easing.h"
#include "game/battle/rules/units/MotionSet.h"

#include <ranges>

namespace orvane {
namespace {

constexpr float flightTime = 0.27f;
constexpr float landsBefore = 0.05f; // Seconds before the first strike.
constexpr float staysAfter = 0.26f;  // And after the last.
constexpr float outHeight = 26;
constexpr float backHeight = 64;

float Progress(Vec2 span, float time) {
    // A span without length acts as a step, which also avoids dividing by zero.
    return span.y > span.x ? std::clamp((time - span.x) / (span.y - span.x), 0.f, 1.f) : time >= span.y;
}

float Arc(float progress) {
    return 4 * progress * (1 - progress);
}

} // namespace

// With a single strike at 0.5 in a motion of 1.2 seconds, it flies out from 0.18 to 0.45 and back
// from 0.76 to 1.03.
FigureLeap::FigureLeap(const Motion& motion) {
    auto strikes = motion.events | std::views::filter([](const auto& event) { return event.text == "attack"; });
    out.y = strikes.front().time - landsBefore;
    out.x = std::max(out.y - flightTime, 0.f);
    back.y = std::min(strikes.back().time + staysAfter + flightTime, motion.duration);
    back.x = std::max(back.y - flightTime, strikes.back().time);
}

float FigureLeap::ShareAt(float time) const {
    return EaseCurve(Ease::EaseInOutQuad, Progress(out, time)) - EaseCurve(Ease::EaseInOutQuad, Progress(back, time));
}

float FigureLeap::HeightAt(float time) const {
    return outHeight * Arc(Progress(out, time)) + backHeight * Arc(Progress(back, time));
}

} // namespace orvane
