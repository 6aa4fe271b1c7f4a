#pragma once

#include "tests/support/Journey.h"

namespace orvane::bench {

// Walks through every scene of the game, and stays in each for a moment.
class SceneTour {
public:
    SceneTour();

    // From the title on. It may be walked again.
    void Walk();

private:
    void VisitStories();
    void VisitGacha();
    void PlayAQuest();
    void VisitArena();
    void PlayCoop();

    test::Journey journey;
};

} // namespace orvane::bench
