#pragma once

#include "engine/scene/Component.h"
#include "game/screens/arena/result/GradeOutcome.h"

namespace orvane {

// The player's badge and points, with the points of the next grade or, for a legend, the place in the ranking.
class NowParamPanelController : public Component {
public:
    void Initialize(const GradeOutcome& outcome);
    // Once the popup has told of it. Above a legend there is no next grade.
    void ChangeRankBadge(RankBadge badge);
};

// The points that an attack has won and, below the legends, how many are missing to the next grade.
class GetPointPanelController : public Component {
public:
    void Initialize(const GradeOutcome& outcome);
    void HideNextGrade();
};

// Announces a new grade, and names the one before it. It lies on an instance of "RankUpDown".
class AfterRankPopUpController : public Component {
public:
    void Initialize(const GradeOutcome& outcome);
};

} // namespace orvane
