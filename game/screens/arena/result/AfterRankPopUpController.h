#pragma once

#include "engine/scene/Component.h"
#include "game/screens/arena/result/GradeOutcome.h"

namespace orvane {

// Announces a new grade, and names the one before it. It lies on an instance of "RankUpDown".
class AfterRankPopUpController : public Component {
public:
    void Initialize(const GradeOutcome& outcome);
};

} // namespace orvane
