#pragma once

#include "engine/base/Handle.h"
#include "engine/scene/Component.h"

#include <vector>

namespace orvane {

namespace api {
struct UserQuestMission;
}

// The badge on the result's header with a star for each of three missions. While it is pressed, a display names them.
class MissionStatusController : public Component {
public:
    // `display` is an instance of "MissionDisplay". A mission has its star whether it was cleared now or earlier.
    void Initialize(const std::vector<api::UserQuestMission>& missions, Node& display);

private:
    void BindPress(Handle<Node> display);
};

} // namespace orvane
