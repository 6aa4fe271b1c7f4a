#include "game/data/character/ExperienceCurve.h"

namespace orvane {

LevelProgress ExperienceCurve::After(std::int64_t gain) const {
    const int total = exp + static_cast<int>(std::min<std::int64_t>(gain, Room()));
    int reached = level;
    for (const auto& [rowLevel, rowExp] : required)
        if (rowExp <= total) reached = std::max(reached, rowLevel);
    return At(reached, total);
}

LevelProgress ExperienceCurve::At(int reached, int total) const {
    const auto from = required.find(reached);
    const auto to = required.upper_bound(reached);
    if (from == required.end() || to == required.end()) return {.level = reached, .share = 1};

    const int span = std::max(to->second - from->second, 1);
    return {.level = reached, .share = static_cast<float>(total - from->second) / span, .missing = to->second - total};
}

} // namespace orvane
