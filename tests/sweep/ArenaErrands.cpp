// The arena's top screen, the start and the end of an attack, and the yell.

#include "sample/server/arena/AttackRecord.h"
#include "sample/server/arena/ChallengePoints.h"
#include "sample/server/arena/Standing.h"
#include "sample/server/arena/Yells.h"
#include "tests/support/Arena.h"
#include "tests/support/Battles.h"
#include "tests/support/MapPlay.h"
#include "tests/support/Road.h"
#include "tests/sweep/Errand.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// Used in two ways: directly as a `prepare`, and through InArena for a start inside the arena.
constexpr Contender legend{.grade = GRADE_PVP::LEGEND, .points = 120};

// As a `setOut` this keeps the matching and the start of the attack undisturbed, so that the
// errands using it can fail just their own later requests.
void SetOutToAttack(Journey&) {
    OpenOpponents();
    Challenge("ひなた");
}

// These are upper limits, not exact values, because a failed call may or may not have reached the
// server. No attack and one attack both pass; a retry that was counted twice would leave 2 in the
// history and fail.
void ExpectOneAttackAtMost(Journey& journey) {
    const sample::Player player = journey.OnServer();
    EXPECT_LE(player.Area<sample::ChallengeLog>().spent, 1);
    EXPECT_LE(player.Area<sample::AttackHistory>().attacks.size(), 1);
    EXPECT_LE(player.Area<sample::Standing>().points, 80);
    EXPECT_LE(player.Area<sample::YellLog>().sent[0], 1);
}

// An errand can break off at the list of opponents, on the map, in a battle or at the results, so
// the buttons cover several screens, and PlayOn carries on whatever fight is still running.
const PatientPlayer::WayHome outOfTheArena{
    .buttons = {"リタイアする", "RetireButton", "やめる", "MenuBtn", "NoButton", "OkButtonBase", "AllScreenButton"},
    .act = PlayOn};

const Errands arenaErrands{
    {.name = "VisitTheArenaAsALegend",
     .start = {.prepare = legend},
     .walk =
         [](Journey&) {
             // The start names no scene, so the walk itself goes to the arena and the requests of
             // its top screen fall within the part that is disturbed.
             TapLabel("遠征戦");
             ArriveAt("PvpScene");
         },
     .asks = {"pvp/top", "pvp/get_grade"},
     .disturbs = Only("pvp/")},
    {.name = "ReadTheRanking",
     .start = InArena(legend),
     .walk =
         [](Journey&) {
             Tap("Buttons/Ranking");
             RunUntil(Shown("TopRankTab"));
             StepSeconds(0.4); // It slides in.
             Tap("TopRankTab");
             RunUntil(Shown("element_0/1st"));
             Tap("RewardsButton");
             RunUntil(Reads("現在のスコア"));
         },
     .asks = {"ranking/get_pvp_own", "ranking/get_pvp_top"},
     .disturbs = Only("ranking/")},
    {.name = "BuyChallengePoints",
     .start = InArena({.challengePoints = 0}),
     .walk =
         [](Journey&) {
             Tap("PlusButton");
             Tap("YesButton");
             RunUntil(Reads("全回復しました"));
         },
     .asks = {"pvp/buy_point"},
     .endsTheClient = true,
     .check =
         [](Journey& journey) {
             const sample::Player player = journey.OnServer();
             // Price and refill must come together. Points spent stand at 0 only after the refill,
             // and then one quartz is gone: 49. If the purchase never took place, points are still
             // spent and all 50 remain. Paying twice would leave 48, which matches neither.
             EXPECT_EQ(player.freeQuartz, player.Area<sample::ChallengeLog>().spent == 0 ? 49 : 50);
         }},
    {.name = "LookForOpponents",
     .start = InArena(),
     .walk = [](Journey&) { OpenOpponents(); },
     .asks = {"pvp/get_matching"},
     .disturbs = Only("pvp/")},
    {.name = "BeginAnAttack",
     .start = InArena(),
     .setOut = [](Journey&) { OpenOpponents(); },
     .walk = [](Journey&) { Challenge("ひなた"); },
     .asks = {"map/start"},
     .disturbs = Only("map/start"),
     .endsTheClient = true,
     .wayHome = outOfTheArena,
     .check = ExpectOneAttackAtMost},
    {.name = "GiveUpAnAttackAndYell",
     .start = InArena(),
     .setOut = SetOutToAttack,
     .walk =
         [](Journey&) {
             // The yell is offered only after the results, so one walk has to pass through both
             // requests. `Only` takes a single path, which is why `disturbs` below compares with
             // two.
             RetireAtOnce();
             HurryToResultsOk();
             Tap("OkButtonBase");
             Tap("Yell1");
             RunUntil(Reads("エールを送りました！"));
         },
     .asks = {"map/retire", "pvp/send_yell"},
     .disturbs = [](std::string_view path) { return path == "map/retire" || path == "pvp/send_yell"; },
     .wayHome = outOfTheArena,
     .check = ExpectOneAttackAtMost},
    {.name = "WinAnAttack",
     .start = InArena({.level = 30}),
     .setOut =
         [](Journey& journey) {
             SetOutToAttack(journey);
             SendOutParty();
             // Each stage before the last is fought and won here. The last is attacked but not
             // settled, so that its `battle/end`, the one this errand is about, is left for the
             // walk.
             for (const int stageId : WayToTheBoss()) {
                 Attack(stageId);
                 if (stageId != WayToTheBoss().back()) SettleBattle(Outcome::Win);
             }
             // Belongs to the last stage, whose battle the loop left open.
             BeginBattle();
         },
     .walk =
         [](Journey&) {
             WinBattle();
             HurryToResultsOk();
         },
     .asks = {"battle/end"},
     .disturbs = Only("battle/end"),
     .wayHome = outOfTheArena,
     .check = ExpectOneAttackAtMost},
};

} // namespace
} // namespace orvane::test
