// Plays the whole game through, from the first launch to the last boss.

#include "tests/journeys/playthrough/Reckoning.h"
#include "tests/journeys/playthrough/Traveller.h"
#include "tests/support/Seeds.h"

namespace orvane::test {
namespace {

void PlayThrough(Traveller& traveller) {
    traveller.MeetsTheTutorial();
    while (!traveller.HasBeatenTheDragon()) traveller.SpendsADay();
    traveller.HasNoMoreMishaps();
    CompareTheScreensWithTheServer(traveller.TheJourney());
}

TEST(Playthrough, ANewcomerReachesTheLastBossOnWhatTheGameGives) {
    ForEachSeed("ORVANE_PLAYER_SEEDS", 1, [](unsigned seed) {
        Traveller traveller(seed);
        PlayThrough(traveller);
    });
}

TEST(Playthrough, FailuresAndRestartsLoseNothing) {
    ForEachSeed("ORVANE_PLAYER_SEEDS", 1, [](unsigned seed) {
        Traveller traveller(seed, Traveller::Luck::Bad);
        PlayThrough(traveller);
    });
}

} // namespace
} // namespace orvane::test
