#pragma once

#include "engine/base/Handle.h"

#include <optional>
#include <span>

namespace orvane {

namespace api {
struct StageRoute;
}
class CommonMapAutoShortestRoute;
class CommonMapController;
class CommonMapStage;
class CommonMapUnit;

// Chooses the next move of automatic play: which party attacks which stage. It looks at the map as it stands and
// changes nothing.
class QuestMapAutoController {
public:
    struct Step {
        Handle<CommonMapUnit> unit;
        Handle<CommonMapStage> target;
    };

    QuestMapAutoController(const CommonMapController& map, std::span<const api::StageRoute> routes)
        : map(map), routes(routes) {}

    // The party with the fewest battles between it and the boss, or else with the weakest enemies there, takes the
    // first of them.
    std::optional<Step> AutoShortest() const;
    // The first party takes the first stage within reach, and the boss when no other is left.
    std::optional<Step> AutoComplete() const;

private:
    CommonMapAutoShortestRoute SearchFrom(const CommonMapStage& boss) const;
    Handle<CommonMapStage> NextToComplete() const;

    const CommonMapController& map;
    std::span<const api::StageRoute> routes;
};

} // namespace orvane
