/*
 * Opens the present box and the missions, takes what they offer and uses a potion from the item
 * box. A small prepare function puts the player into the state each of these needs, such as a
 * single present or no stamina left. The checks then compare two facts on the server, the thing
 * given and the thing used up, so that a disturbed call may have worked or not, but never by half
 * or twice. Building the list at the end registers the tests.
 */
#include "sample/server/rewards/MissionBook.h"
#include "tests/journeys/rewards/Rewards.h"
#include "tests/sweep/Errand.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

// The box is emptied first, so that exactly one present lies in it; the text "1件のプレゼント" and the
// sum in the check both depend on that.
void WithOnePresent(sample::Player& player, sample::Possessions owned) {
    player.presents.clear();
    owned.PutInPresentBox({.type = CommonConstant::RESOURCE_TYPE::MONEY, .number = 100}, "贈り物です。");
}

// The walk expects exactly one reward to take at this rank, as its text "1件の報酬" says.
void AtRankThree(sample::Player& player, sample::Possessions) {
    player.rank = 3;
}

// Zero also serves the check of the potion errand, which takes stamina still at 0 as the sign that
// no potion was used.
void Tired(sample::Player& player, sample::Possessions) {
    player.stamina = 0;
}

// The errands that open a screen start at home and tap their way in, so its first call falls
// within the walk. Those that take something start on the screen itself, which keeps that call out
// of their walk.
const Errands rewardErrands{{.name = "OpenThePresentBox",
                             .start = {.prepare = WithOnePresent},
                             .walk = [](Journey&) { Tap("PresentButton"), ArriveAt("PresentBoxScene"); },
                             .asks = {"present/get"},
                             .disturbs = IsCall},
                            {.name = "TakeAPresent",
                             .start = {.scene = "PresentBoxScene", .prepare = WithOnePresent},
                             .walk = [](Journey&) { TapLabel("受け取る"), Acknowledge("1件のプレゼント"); },
                             .asks = {"present/receive"},
                             .endsTheClient = true,
                             .check =
                                 [](Journey& journey) {
                                     const sample::Player player = journey.OnServer();
                                     // The 100 coins are either still in the box or already paid
                                     // out: 5000 + 100 * 1 before, 5100 + 100 * 0 after. A present
                                     // paid twice gives 5200, and one lost without payment gives
                                     // 5000.
                                     EXPECT_EQ(player.coin + 100 * std::ssize(player.presents), 5100);
                                 }},
                            {.name = "OpenTheMissions",
                             .walk = [](Journey&) { Tap("ChallengeButton"), ArriveAt("ChallengeScene"); },
                             .asks = {"challenge/get"},
                             .disturbs = IsCall},
                            {.name = "TakeAMissionsReward",
                             .start = {.scene = "ChallengeScene", .prepare = AtRankThree},
                             .walk = [](Journey&) { TapLabel("受け取る"), Acknowledge("1件の報酬"); },
                             .asks = {"challenge/receive_reward"},
                             .disturbs = IsCall,
                             .endsTheClient = true,
                             .check =
                                 [](Journey& journey) {
                                     const sample::Player player = journey.OnServer();
                                     // The reward is 5 quartz: 50 while the log of received
                                     // rewards is empty, 55 once it has an entry.
                                     EXPECT_EQ(player.freeQuartz,
                                               player.Area<sample::MissionLog>().received.empty() ? 50 : 55);
                                 }},
                            {.name = "UseAPotionFromTheItemBox",
                             .start = {.prepare = Tired},
                             .setOut = [](Journey&) { Tap("MenuButton"); },
                             .walk =
                                 [](Journey&) {
                                     TapLabel("アイテム");
                                     // The first button chooses the item and the second confirms
                                     // its use, which sends item/use.
                                     for (const auto button : {"UseButton", "YesButton"}) Tap(button);
                                     Acknowledge("スタミナがMAXになりました");
                                 },
                             .asks = {"item/get", "item/use"},
                             .disturbs = IsCall,
                             .wayHome = {.buttons = {"NoButton"}},
                             .check =
                                 [](Journey& journey) {
                                     const sample::Player player = journey.OnServer();
                                     // The player starts with 3 potions in the first entry.
                                     // Stamina still at 0 must go with 3, and recovered stamina
                                     // with 2, so a retry that used up another potion would leave
                                     // 1 and fail.
                                     EXPECT_EQ(player.items.at(0).number, player.stamina == 0 ? 3 : 2);
                                 }}};

} // namespace

} // namespace orvane::test
