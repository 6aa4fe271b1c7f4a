#pragma once

#include "engine/scene/Component.h"

namespace orvane {

// Shows the stamps that the members send during a battle, each for three seconds, above the party.
class MultiStampManager : public Component {
public:
    static constexpr int stampCount = 10; // A battle offers everybody the ids from 1 to this.

    // Those ids. One that the master data lacks is added to it.
    static std::vector<int> OfferedStamps();
    static std::string SpriteOf(int stampId);

    void AddStamp(int stampId) { Start(Show(stampId)); }

private:
    Routine Show(int stampId);
};

} // namespace orvane
