// Plays the whole game through, from the first launch to the last boss.

#include "tests/journeys/playthrough/Traveller.h"
#include "tests/support/Seeds.h"

namespace orvane::test {
namespace {

void PlayThrough(unsigned seed) {
    Traveller traveller(seed);
    traveller.MeetsTheTutorial();
    while (!traveller.HasBeatenTheDragon()) traveller.SpendsADay();
}

TEST(Playthrough, ANewcomerReachesTheLastBossOnWhatTheGameGives) {
    ForEachSeed("ORVANE_PLAYER_SEEDS", 1, PlayThrough);
}

} // namespace
} // namespace orvane::test
