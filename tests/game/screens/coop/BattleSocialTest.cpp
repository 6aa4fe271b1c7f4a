/*
 * Plays a battle log against the clock and checks how many stamps a count of yells brings.
 */
#include "game/screens/coop/battle/MultiBattleSocial.h"
#include "game/server/room/RoomFighter.h"
#include "tests/support/Journey.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

TEST(MultiLog, ShowsTheLinesInTurnAndBelievesNoTags) {
    Journey journey(Start{});
    Node& window = Build(
        R"(<Template name="Window"><Object name="Base"><Text name="Log"/><Sprite name="Speaker"/></Object></Template>)");
    MultiLog& log = window.Add<MultiLog>();
    // This line takes no turn, so the Entry text is still up after 2.9 seconds. At 3.2 seconds
    // ChangeAction has followed, with its fixed sentence in place of the text passed in.
    log.AddLog("nobody speaks this", BattleLog::PinchBuff);
    log.AddLog("<size=99>A", BattleLog::Entry);
    log.AddLog("a forged line", BattleLog::ChangeAction);
    StepSeconds(2.9);
    EXPECT_TRUE(Reads("<size=99>A"));
    StepSeconds(0.3);
    EXPECT_TRUE(Reads("仲間が増えて敵の行動が弱体化したな！"));
}

TEST(YellStampEffect, MoreYellsBringMoreStamps) {
    for (const auto [yells, stamps] : {std::pair{0, 0}, {4, 1}, {5, 3}, {20, 5}, {99, 7}, {100, 10}})
        EXPECT_EQ(YellStampEffect::StampCountFor(yells), stamps) << yells;
}

} // namespace
} // namespace orvane::test
