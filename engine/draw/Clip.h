#pragma once

#include "engine/draw/DrawScope.h"

namespace orvane {

// Nothing at or below its node is drawn or touched outside the node's rectangle. Clips nest.
class Clip : public DrawScope {
public:
    void Enter(DrawState& state) override;
};

} // namespace orvane
