#pragma once

#include "tests/support/Journey.h"

namespace orvane::test {

// Somewhere in the game from which a monkey may set out.
struct Place {
    std::string name;
    Start start;
    // From there on, by what a player or the scene before would do.
    std::function<void(Journey&)> goOn;
};

inline void PrintTo(const Place& place, std::ostream* out) {
    *out << place.name;
}

// Every scene of the scene table in which a player can be, entered as the scene before leaves it, by a player who owns
// enough for all that it offers.
std::vector<Place> EveryPlace();

} // namespace orvane::test
