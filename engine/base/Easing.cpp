/*
 * Turns a share of the time into a share of the way. `EaseCurve` splits an `Ease` value into
 * family and form by arithmetic, and `ParseEase` builds the value from a name by the reverse
 * arithmetic, so both depend on the order of the enum.
 */
#include "engine/base/Easing.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <utility>

namespace orvane {

namespace {

constexpr float pi = std::numbers::pi_v<float>;

// After `Linear` and `Spring`, `Ease` lists each family in its three forms.
enum class Family { Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Back, Elastic, Bounce };
enum class Form { In, Out, InOut };
// In the order of `Family`, since `ParseEase` uses a position here as the family's number.
constexpr std::array familyNames{"Sine", "Quad", "Cubic", "Quart",   "Quint",
                                 "Expo", "Circ", "Back",  "Elastic", "Bounce"};
constexpr std::array formPrefixes{"EaseIn", "EaseOut", "EaseInOut"};
constexpr int firstOfFamilies = std::to_underlying(Ease::EaseInSine);
constexpr int formCount = formPrefixes.size();

float Spring(float progress) {
    // Beyond 1, `std::pow` below would get a negative base and return NaN.
    const float t = std::clamp(progress, 0.f, 1.f);
    return (std::sin(t * pi * (0.2f + 2.5f * t * t * t)) * std::pow(1 - t, 2.2f) + t) * (1 + 1.2f * (1 - t));
}

float BounceOut(float t) {
    // A parabola whose lowest value is `top`, at `middle`. Neighbouring arcs meet at 1: at t = 2 /
    // 2.75 both 0.25 + 0.75 and 0.0625 + 0.9375 give it.
    const auto arc = [t](float middle, float top) { return 7.5625f * (t - middle) * (t - middle) + top; };
    if (t < 1 / 2.75f) return arc(0, 0);
    if (t < 2 / 2.75f) return arc(1.5f / 2.75f, 0.75f);
    if (t < 2.5f / 2.75f) return arc(2.25f / 2.75f, 0.9375f);
    return arc(2.625f / 2.75f, 0.984375f);
}

float ElasticIn(float t) {
    constexpr float period = 0.3f;
    // At 0 the formula would give about -0.0005, so the ends are returned exactly.
    if (t == 0 || t == 1) return t;
    return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * pi / period);
}

// The form that starts slowly; the other two are made by mirroring it.
float In(Family family, float t, float overshoot) {
    switch (family) {
    case Family::Sine: return 1 - std::cos(t * pi / 2);
    case Family::Quad: return t * t;
    case Family::Cubic: return t * t * t;
    case Family::Quart: return t * t * t * t;
    case Family::Quint: return t * t * t * t * t;
    case Family::Expo: return std::exp2(10 * (t - 1));
    case Family::Circ: return 1 - std::sqrt(1 - t * t);
    case Family::Back: return t * t * (t + overshoot * (t - 1));
    case Family::Elastic: return ElasticIn(t);
    case Family::Bounce: return 1 - BounceOut(1 - t);
    }
    return t;
}

} // namespace

float EaseCurve(Ease ease, float progress) {
    if (ease == Ease::Linear) return progress;
    if (ease == Ease::Spring) return Spring(progress);

    constexpr float overshoot = 1.70158f;
    constexpr float halfWayOvershoot = overshoot * 1.525f;
    // `EaseOutCubic` is 9, so its index is 7: family 7 / 3 = 2 is `Cubic`, form 7 % 3 = 1 is
    // `Out`.
    const int index = std::to_underlying(ease) - firstOfFamilies;
    const auto family = static_cast<Family>(index / formCount);
    const auto form = static_cast<Form>(index % formCount);
    if (form == Form::In) return In(family, progress, overshoot);
    if (form == Form::Out) return 1 - In(family, 1 - progress, overshoot);
    // Each half runs the curve at double speed and half height: with `Quad`, 0.25 gives 0.125 and
    // 0.75 gives 0.875. Halving also halves the dip of `Back`, and the larger overshoot makes up
    // for it, keeping the dip near 0.1.
    return progress < 0.5f ? In(family, 2 * progress, halfWayOvershoot) / 2
                           : 1 - In(family, 2 - 2 * progress, halfWayOvershoot) / 2;
}

float Clerp(float start, float end, float progress) {
    // From 350 to 10 the way is -340, corrected to 20, so half way is 360: the result is not
    // wrapped. The single correction is enough while the angles are at most 540 apart.
    float way = end - start;
    if (way < -180)
        way += 360;
    else if (way > 180)
        way -= 360;
    return start + way * progress;
}

std::optional<Ease> ParseEase(std::string_view name) {
    if (name == "Linear") return Ease::Linear;
    if (name == "Spring") return Ease::Spring;
    for (int form = 0; form < formCount; ++form) {
        const std::string_view prefix = formPrefixes[form];
        if (!name.starts_with(prefix)) continue;
        // `EaseInOutSine` also starts with `EaseIn`, but `OutSine` is no family, so the loop goes
        // on to the longer prefix.
        const auto family = std::ranges::find(familyNames, name.substr(prefix.size()));
        if (family != familyNames.end())
            return static_cast<Ease>(firstOfFamilies + (family - familyNames.begin()) * formCount + form);
    }
    return std::nullopt;
}

} // namespace orvane
