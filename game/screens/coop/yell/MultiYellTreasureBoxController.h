#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/screens/coop/yell/YellTreasure.h"
#include "game/ui/Button.h"

#include <optional>

namespace orvane {

// The box on the left and the calls for yells on the right, as the `MultiYellTreasureBoxContainer` holds them.
class MultiYellTreasureBoxController : public Component {
public:
    // What has happened since the last visit. Of a growth, new yells and last week's rewards, only the first that
    // applies is told.
    void ShowNews();

    void OnCreate() override;
    void OnUpdate() override;

    struct Parts {
        Part<Node> boxPanel{"TreasureBoxPanel"};
        Part<Text> openTime{"OpenTime"};
        Part<Image> box{"TreasureBox"};
        Part<Node> thanks{"Thanks"};
        Part<Text> boxName{"TreasureBoxName"};
        Part<Button> rewardCheck{"RewardCheckButton"};
        Part<Text> growthPower{"YellGrowthPower"};
        Part<Text> totalYells{"TotalReceiveYellNumber"};
        Part<Node> listPanel{"YellListPanel"};
        Part<Button> update{"YellUpdateButton"};
        Part<Node> content{"Content"};
        Part<Node> noRequests{"NoRequests"};
    };

private:
    void ShowTreasure();
    void ShowBox();
    void ShowRequests();
    bool HasNewGrowth() const { return treasure->HasGrown() && treasure->PresentGrowth(); }
    Routine ShowGrowth();
    void OnYellSent(Node& row);
    Routine Refresh();

    Parts parts;
    std::optional<YellTreasure> treasure;
    std::int64_t shownTime = 0;
};

} // namespace orvane
