#pragma once

#include "engine/scene/Component.h"

namespace orvane {

// The challenge points as a row of lamps: `<ChallengePointRow/>`, on a part with a layout. Its first child is one lamp,
// whose own child "On" is the lit face.
class ChallengePointRow : public Component {
public:
    static constexpr int mostLamps = 8; // More do not fit.

    void Show(int points, int maximum);
};

} // namespace orvane
