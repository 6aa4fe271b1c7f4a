#pragma once

#include "engine/scene/Component.h"
#include "game/screens/arena/result/GradeOutcome.h"

namespace orvane {

// The player's badge and points, with the points of the next grade or, for a legend, the place in the ranking.
class NowParamPanelController : public Component {
public:
    void Initialize(const GradeOutcome& outcome);
    void ChangeRankBadge(RankBadge badge);
};

} // namespace orvane
