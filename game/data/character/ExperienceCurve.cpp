/*
 * Places an experience total on the level table: After caps the gain and finds the level, At
 * measures the way to the next.
 */
#include "game/data/character/ExperienceCurve.h"

#include "engine/base/Numbers.h"

namespace orvane {

LevelProgress ExperienceCurve::After(std::int64_t gain) const {
    // A gain beyond Room stops at the highest listed requirement.
    const int total = ClampToInt(exp + std::min(gain, Room()));
    int reached = level;
    for (const auto& [rowLevel, rowExp] : required)
        if (rowExp <= total) reached = std::max(reached, rowLevel);
    return At(reached, total);
}

LevelProgress ExperienceCurve::At(int reached, int total) const {
    const auto from = required.find(reached);
    // With level 2 at 100 and level 3 at 250, a total of 160 gives share 0.4 and 90 missing.
    const auto to = required.upper_bound(reached);
    if (from == required.end() || to == required.end()) return {.level = reached, .share = 1};

    // At least 1, so equal requirements cannot divide by zero.
    const std::int64_t span = std::max<std::int64_t>(std::int64_t{to->second} - from->second, 1);
    return {.level = reached,
            .share = static_cast<float>(std::int64_t{total} - from->second) / static_cast<float>(span),
            .missing = ClampToInt(std::int64_t{to->second} - total)};
}

} // namespace orvane
