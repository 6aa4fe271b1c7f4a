#pragma once

#include "engine/base/Routine.h"
#include "engine/scene/Node.h"

namespace orvane {

// The panel of one tab of the friends screen. Its tweens "TweenIn" fade it in once it is filled.
class FriendBaseController : public Component {
public:
    // Shows and fills it.
    virtual Task<> Create() = 0;

    // Hides it, ready to come in again.
    void TweenOutFinish() {
        GetNode().SetActive(false);
        GetNode().SetOpacity(0);
    }
};

} // namespace orvane
