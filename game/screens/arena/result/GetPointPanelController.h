#pragma once

#include "engine/scene/Component.h"
#include "game/screens/arena/result/GradeOutcome.h"

namespace orvane {

// The points that an attack has won and, below the legends, how many are missing to the next grade.
class GetPointPanelController : public Component {
public:
    void Initialize(const GradeOutcome& outcome);
};

} // namespace orvane
