// Plays the whole game through, from the first launch to the last boss.

#include "tests/journeys/playthrough/Reckoning.h"
#include "tests/journeys/playthrough/Traveller.h"
#include "tests/support/Seeds.h"

namespace orvane::test {
namespace {

// The mishaps stop before the comparison because that runs outside Undertakes, the place where an
// Interrupted is caught. Thrown here, it would end the test.
void PlayThrough(Traveller& traveller) {
    traveller.MeetsTheTutorial();
    while (!traveller.HasBeatenTheDragon()) traveller.SpendsADay();
    traveller.HasNoMoreMishaps();
    CompareTheScreensWithTheServer(traveller.TheJourney());
}

// None, unless the environment asks for them.
int DaysOfLeisure() {
    // Text that is not a number gives 0 from atoi, so no days of leisure are played.
    const char* const days = std::getenv("ORVANE_PLAYER_DAYS");
    return days ? std::atoi(days) : 0;
}

TEST(Playthrough, ANewcomerReachesTheLastBossOnWhatTheGameGives) {
    ForEachSeed("ORVANE_PLAYER_SEEDS", 1, [](unsigned seed) {
        Traveller traveller(seed);
        PlayThrough(traveller);
        for (int day = 0; day < DaysOfLeisure(); ++day) traveller.SpendsADayAtLeisure();
    });
}

// They spend what they are given, and lose to no quest twice.
TEST(Playthrough, TheFirstChapterCanBeLeftToTheAutomaticPlay) {
    ForEachSeed("ORVANE_PLAYER_SEEDS", 1, [](unsigned seed) {
        Traveller traveller(seed, Traveller::Luck::Good, Traveller::Hands::Idle);
        traveller.MeetsTheTutorial();
        while (!traveller.HasEndedTheFirstChapter()) traveller.SpendsADay();
    });
}

TEST(Playthrough, FailuresAndRestartsLoseNothing) {
    ForEachSeed("ORVANE_PLAYER_SEEDS", 1, [](unsigned seed) {
        Traveller traveller(seed, Traveller::Luck::Bad);
        PlayThrough(traveller);
    });
}

// The tutorial and the first quests, with bad luck.
std::vector<std::string> BookOfTheFirstMinutes(unsigned seed) {
    // A type of its own, so that it passes through Undertakes, which catches nothing but
    // Mishaps::Interrupted, and ends the run from wherever the player is.
    struct TimeIsUp {};
    Traveller traveller(seed, Traveller::Luck::Bad);
    const TestServer& server = traveller.TheJourney().Server();
    // Eight minutes on the server's clock, not on the wall. The hook is declared after the
    // traveller and so is destroyed before the server it reads.
    const StepHook clock([&server, end = server.Time() + 8 * 60](double) {
        if (server.Time() >= end) throw TimeIsUp();
    });
    try {
        PlayThrough(traveller);
    } catch (const TimeIsUp&) {
    }
    return traveller.Book().Lines();
}

TEST(Playthrough, ASeedReplaysItsRun) {
    ForEachSeed("ORVANE_PLAYER_SEEDS", 1, [](unsigned seed) {
        const std::vector<std::string> first = BookOfTheFirstMinutes(seed);
        // Ends the first run's world, so that the second does not begin in what it left behind.
        EndWorld();
        const std::vector<std::string> second = BookOfTheFirstMinutes(seed);
        // Two nearly empty books would agree too and prove little.
        EXPECT_GT(first.size(), 20u);
        // Stops at the first lines that differ. Both iterators at their ends means the same lines
        // and the same length; otherwise the message shows where the runs part.
        const auto [left, right] = std::ranges::mismatch(first, second);
        EXPECT_TRUE(left == first.end() && right == second.end())
            << "First:  " << (left == first.end() ? "" : *left)
            << "\nSecond: " << (right == second.end() ? "" : *right);
    });
}

} // namespace
} // namespace orvane::test
