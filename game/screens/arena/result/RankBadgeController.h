#pragma once

#include "engine/scene/Component.h"
#include "game/screens/arena/Grades.h"

namespace orvane {

// A grade's emblem over its name, in the parts "Badge" and "Text" below it.
class RankBadgeController : public Component {
public:
    void Initialize(RankBadge badge);
};

} // namespace orvane
