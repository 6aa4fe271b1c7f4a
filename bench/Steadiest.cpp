/*
 * Plays a battle three times, each in a new world, and merges the runs frame by frame.
 */
#include "bench/Steadiest.h"

#include "tests/support/TestWorld.h"

#include <algorithm>

namespace orvane::bench {

Frames Steadiest(Frames (*play)()) {
    Frames best;
    for (int run = 0; run < 3; ++run) {
        test::EndWorld();
        test::RestartWorld();
        const Frames frames = play();
        // The first run that has frames sets the length; later runs only lower the frames that
        // both have.
        if (best.empty()) best = frames;
        for (std::size_t index = 0; index < std::min(best.size(), frames.size()); ++index)
            best[index] = std::min(best[index], frames[index]);
    }
    return best;
}

} // namespace orvane::bench
