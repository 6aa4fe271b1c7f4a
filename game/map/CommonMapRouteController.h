#pragma once

#include "engine/base/Color.h"
#include "game/map/CommonMapRoadChipController.h"

#include <map>

namespace orvane {

namespace api {
struct StageRoute;
}
class CommonMapStage;

// The roads of a stage map, each known by the stage at which it starts and the one at which it ends. What is asked of a
// road that does not exist is passed over.
// `<CommonMapRouteController wayOrigin="Way" chipDistance="2" chipShowIntervalSec="0.2" disabledColor="#808080"/>`; the
// way is a hidden part with a `<RoadPathRenderer>`.
class CommonMapRouteController : public Component {
public:
    using Road = CommonMapRoadChipController;

    // Its chips stay hidden until it is shown.
    void Create(const CommonMapStage& start, const api::StageRoute& route, const CommonMapStage& end,
                std::shared_ptr<const Template> chip);
    void ClearRouteAll();

    void ShowAllRoad();
    void PvpBaseScale(float scale);

    // No caller yet.
    Handle<Road> Find(const CommonMapStage& start, const CommonMapStage& end) const;
    void ShowRoadNoAnim(const CommonMapStage& start, const CommonMapStage& end);
    Handle<Road> ShowRoadAnim(const CommonMapStage& start, const CommonMapStage& end, bool isForward);
    void HideRoad(const CommonMapStage& start, const CommonMapStage& end);
    // Colours its ribbon.
    void SetDisableColor(const CommonMapStage& start, const CommonMapStage& end);

    void Read(const Attributes& attributes) override;

private:
    Handle<Node> wayOrigin;
    Color disabledColor{0.5f, 0.5f, 0.5f};
    int chipDistance = 2;
    float chipShowIntervalSec = 0.2f;
    std::multimap<std::pair<int, int>, Handle<Road>> roads; // By the ids of start and end.
};

} // namespace orvane
