/*
 * Plays the rest bonus animation to its end or skips it, and checks which chest is left and what
 * wait the controller reports. Play starts each run with an empty scene and an empty list of
 * waits.
 */
#include "engine/scene/Template.h"
#include "game/screens/rewards/LeaveBonusSceneController.h"
#include "tests/game/ui/UiTest.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;

class RestBonusAnimation : public UiTest {
protected:
    RestBonusAnimation() { MountArchive("ab/ui/restbonus/restbonus.ab"); }

    Node& Play(int rank) {
        World::Current().Scene().DestroyChildren();
        waits.clear();
        Node& node = Instantiate("RestBonus", World::Current().Scene());
        node.Get<LeaveBonusAnimController>()->Initialize(rank, {&owner, [this](float wait) { waits.push_back(wait); }});
        return node;
    }

    std::vector<float> waits;
};

TEST_F(RestBonusAnimation, EndsOnTheChestOfItsRankAndReportsOnce) {
    // Ranks 0 and 9 have no chest of their own and fall back to the first.
    for (const auto [rank, chest] : {std::pair{0, 1}, {1, 1}, {2, 2}, {3, 3}, {4, 4}, {9, 1}}) {
        SCOPED_TRACE(rank);
        const Node& node = Play(rank);
        StepSeconds(8);
        EXPECT_TRUE(Shows(node, fmt::format("Chest{}", chest)));
        for (int finer = chest + 1; finer <= 4; ++finer) EXPECT_FALSE(Shows(node, fmt::format("Chest{}", finer)));
        // The full run has already reported its wait of 1; a late tap on skip must not add a
        // second.
        Tap(*node.Find("SkipButton"));
        EXPECT_THAT(waits, ElementsAre(1));
    }
}

TEST_F(RestBonusAnimation, ASkipStopsItAndAsksForNoWait) {
    const Node& node = Play(4);
    // Three frames in, the animation is still running, so the skip reports 0 and the remaining
    // seconds add nothing.
    Step(3);
    Tap(*node.Find("SkipButton"));
    StepSeconds(8);
    EXPECT_THAT(waits, ElementsAre(0));
    EXPECT_FALSE(Shows(node, "Sparkles"));
}

} // namespace
} // namespace orvane::test
