#pragma once

#include <vector>

namespace orvane::bench {

using Frames = std::vector<double>; // The seconds that each took.

// Plays the same seeded battle in three new worlds and keeps each frame's best time. A frame that is slow by itself,
// as one that shows something for the first time, is slow in all of them; one that the machine held up is not.
Frames Steadiest(Frames (*play)());

} // namespace orvane::bench
