#pragma once

#include <optional>
#include <string_view>

namespace orvane {

// How a motion spreads its way over its time.
// clang-format off
enum class Ease {
    Linear, Spring,
    EaseInSine, EaseOutSine, EaseInOutSine,
    EaseInQuad, EaseOutQuad, EaseInOutQuad,
    EaseInCubic, EaseOutCubic, EaseInOutCubic,
    EaseInQuart, EaseOutQuart, EaseInOutQuart,
    EaseInQuint, EaseOutQuint, EaseInOutQuint,
    EaseInExpo, EaseOutExpo, EaseInOutExpo,
    EaseInCirc, EaseOutCirc, EaseInOutCirc,
    EaseInBack, EaseOutBack, EaseInOutBack,
    EaseInElastic, EaseOutElastic, EaseInOutElastic,
    EaseInBounce, EaseOutBounce, EaseInOutBounce,
};
// clang-format on

// The share of the way that is done at a share of the time. Some curves overshoot; the exponential ones miss their
// flat end by about a thousandth.
float EaseCurve(Ease ease, float progress);

inline float Eased(Ease ease, float start, float end, float progress) {
    return start + (end - start) * EaseCurve(ease, progress);
}

// From one angle to another, in degrees, the shorter way round.
float Clerp(float start, float end, float progress);

// From its name as spelt above.
std::optional<Ease> ParseEase(std::string_view name);

} // namespace orvane
