#pragma once

#include "engine/scene/Component.h"

#include <memory>
#include <vector>

namespace orvane {

class Template;

// The row of chips that a player sees as a road. They lie on the samples of the `RoadPathRenderer` on the same part,
// and are hidden until the road is shown. A chip's template pops in when its flag "IsAnim" is set.
class CommonMapRoadChipController : public Component {
public:
    enum class Reveal { AtOnce, Forward, Backward };

    // `distance` samples are skipped between two chips. Without a template there are none.
    void Initialize(std::shared_ptr<const Template> chip, int distance, float showIntervalSec);
    void CreateRoadChip();
    const std::vector<Handle<Node>>& Chips() const { return roadList; }

    void ShowRoad(Reveal reveal);
    bool IsFinishAnim() const { return !revealing.IsRunning(); }
    void PvpBaseScale(float scale);

private:
    Routine ShowOneByOne(std::vector<Handle<Node>> chips);

    std::shared_ptr<const Template> origin;
    int chipDistance = 2;
    float chipShowIntervalSec = 0.2f;
    std::vector<Handle<Node>> roadList; // From the road's start to its end.
    RunningRoutine revealing;
};

} // namespace orvane
