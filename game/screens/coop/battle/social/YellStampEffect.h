#pragma once

#include "engine/scene/Component.h"

namespace orvane {

// A burst of stamps from those who cheer outside the room: the more yells, the more stamps. It lies on an instance of
// "StampYellReceive", which it removes after a while.
class YellStampEffect : public Component {
public:
    static int StampCountFor(int yellTotal);

    explicit YellStampEffect(int yellTotal) : count(StampCountFor(yellTotal)) {}

    void OnCreate() override { Start(Burst()); }

private:
    Routine Burst();

    int count;
};

} // namespace orvane
