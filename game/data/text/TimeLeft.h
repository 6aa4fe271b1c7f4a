#pragma once

#include "game/data/text/Localization.h"

#include <algorithm>
#include <cmath>

namespace orvane {

struct TimeLeftLabels {
    Labels days;
    Labels hours;
    Labels minutes;
};

// Rounded up, in the largest unit of which that makes two or more. A time that has run out reads as 0 minutes.
inline Markup TimeLeftText(double seconds, const TimeLeftLabels& labels) {
    const auto inUnitsOf = [seconds](double unit) {
        return static_cast<std::int64_t>(std::ceil(static_cast<float>(std::max(seconds, 0.0) / unit)));
    };
    if (const auto days = inUnitsOf(24 * 60 * 60); days >= 2) return Format(Localization::GetText(labels.days), days);
    if (const auto hours = inUnitsOf(60 * 60); hours >= 2) return Format(Localization::GetText(labels.hours), hours);
    return Format(Localization::GetText(labels.minutes), inUnitsOf(60));
}

} // namespace orvane
