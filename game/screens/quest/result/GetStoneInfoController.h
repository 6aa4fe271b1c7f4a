#pragma once

#include "engine/scene/Component.h"
#include "game/screens/quest/result/ResultRewards.h"

namespace orvane {

// Names the achievements that paid Quartz, one a row, over the sum.
class GetStoneInfoController : public Component {
public:
    void Initialize(const QuartzAchievements& achievements, int quartz);
    bool CheckGetStone() const { return rowCount > 0; }

private:
    int rowCount = 0;
};

} // namespace orvane
