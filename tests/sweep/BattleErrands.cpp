/*
 * Walks through the requests of a battle on a quest map: start, victory, continue, retreat after a
 * defeat, and resumption by a new client. The `setOut` steps point `lastLook` at their journey and
 * bring the player to the edge of the request. On the way home FightOrOpenTheMenu plays any fight
 * to its end or leaves it, then copies the server's view of the map into `lastLook` before the run
 * is given up. The checks, which run at home, compare that copy with each other and with the
 * player's quartz.
 */
#include "engine/base/Clock.h"
#include "game/battle/rules/BattleContainer.h"
#include "sample/server/Player.h"
#include "sample/server/maps/MapRun.h"
#include "tests/support/Battles.h"
#include "tests/support/MapPlay.h"
#include "tests/support/Road.h"
#include "tests/sweep/Errand.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// What the player owns before buying a continue; the check subtracts what is left from it.
constexpr int quartz = 5;
constexpr int firstStage = 2;
constexpr double longestFight = 15; // Seconds.

// The only way home gives the run up, so the player looks at the server's map before that.
struct LastLook {
    // Must be set before the way home begins, since FightOrOpenTheMenu follows it without a test
    // for null.
    const Journey* journey = nullptr;
    bool isCleared = false;
    bool isStillToFight = false;
    int boxes = 0;
    // Empty until a fight is first looked at, and again after one was paused.
    std::optional<double> fightBegan;
} lastLook;

// Against extreme numbers a fight may have no end, so the player leaves it in time.
bool FightOrFlee() {
    const bool isFighting{BattleIsRunning()};
    // Moves along with the clock while no battle runs, so the limit counts from the last look
    // before the fight. If that was at second 100, the player fights on until 115 and then pauses.
    if (!isFighting || !lastLook.fightBegan) lastLook.fightBegan = Clock::Time();
    if (!isFighting || !PresentBattle().run.CanPause() || Clock::Time() < *lastLook.fightBegan + longestFight)
        return PlayOn();
    // Without this the limit would stay exceeded, and a fight that goes on after the pause would
    // be paused again at once.
    lastLook.fightBegan.reset();
    Tap("PauseBtn");
    return true;
}

bool FightOrOpenTheMenu() {
    if (!Scene("QuestMapScene")) return FightOrFlee();
    // False tells the caller that nothing was pressed, so it looks again once the map has settled.
    if (!MapIsAtRest()) return false;

    sample::Player player = lastLook.journey->OnServer();
    // `run` refers into the local `player`, which therefore has to be a named variable. When the
    // server has no open map, the results of an earlier look are kept.
    if (sample::MapRun& run = player.Area<sample::MapRun>(); run.openMap) {
        lastLook.isCleared = sample::StageOf(run.openMap->map, firstStage).clear_flag;
        lastLook.isStillToFight = run.openBattle.has_value();
        for (const api::TreasureBox& box : run.openMap->map.treasure_box_list) lastLook.boxes = box.number;
    }
    Tap("MenuBtn");
    return true;
}

const PatientPlayer::WayHome wayHome{.buttons = {"LeaveButton", "リタイアする", "RetireButton", "やめる", "はい"},
                                     .act = FightOrOpenTheMenu};

// With no paid quartz, whatever a continue costs has to come out of `freeQuartz`, the one purse
// the check looks at.
const Start withQuartz{.prepare = [](sample::Player& player, sample::Possessions) {
    player.freeQuartz = quartz;
    player.paidQuartz = 0;
}};

void BeginAnEasyBattle(Journey& journey) {
    // Also sets the other members back to their defaults, so nothing seen in an earlier case
    // reaches this one's check.
    lastLook = {&journey};
    EnterBattle(journey, {.amend = MakeEnemiesFrail});
    BeginBattle();
}

void FallAtOnce(Journey& journey) {
    lastLook = {&journey};
    EnterBattle(journey, {.amend = [](api::BattleStage& stage) {
                    MakeEnemiesFrail(stage);
                    // With no hit points the party is defeated without any enemy having to strike.
                    stage.player_party.hp_total = 0;
                }});
    // The condition does the playing: each time it is tried, PlayOn takes a step, and the text is
    // looked for only when PlayOn had nothing to do.
    RunUntil({"the continue is offered", [] { return !PlayOn() && Reads("全滅しました"); }});
}

const Errands battleErrands{
    {.name = "BeginABattle",
     .start = OnMap(101),
     .setOut =
         [](Journey& journey) {
             // This errand has no check, but its way home still needs the journey.
             lastLook = {&journey};
             SendOutParty();
             RunUntil(MapIsAtRest());
         },
     .walk =
         [](Journey&) {
             Attack(firstStage);
             BeginBattle();
         },
     .asks = {"battle/start"},
     .disturbs = Only("battle/start"),
     .wayHome = wayHome},

    {.name = "ReportAVictory",
     .setOut = BeginAnEasyBattle,
     .walk = [](Journey&) { WinBattle(); },
     .asks = {"battle/end"},
     .disturbs = Only("battle/end"),
     .endsTheClient = true,
     .wayHome = wayHome,
     .check =
         [](Journey&) {
             // Both are bools, so exactly one must hold: the stage is cleared, or its battle is
             // still open. Both at once, or neither, fails.
             EXPECT_NE(lastLook.isCleared, lastLook.isStillToFight) << "Only a refused victory does not count.";
             EXPECT_EQ(lastLook.boxes, lastLook.isCleared ? 1 : 0);
         }},

    {.name = "BuyAContinue",
     .start = withQuartz,
     .setOut = FallAtOnce,
     .walk =
         [](Journey&) {
             Tap("RecoveryButton");
             BeginBattle();
         },
     .asks = {"battle/continue"},
     .disturbs = Only("battle/continue"),
     .endsTheClient = true,
     .wayHome = wayHome,
     .check =
         [](Journey& journey) {
             // After one payment 4 of the 5 are left and the stage must be cleared; without a
             // payment it must not be. A second payment makes the difference 2, which fails either
             // way.
             EXPECT_EQ(quartz - journey.OnServer().freeQuartz, lastLook.isCleared ? 1 : 0)
                 << "Whoever has paid fights on, and pays once.";
         }},

    {.name = "RetireAfterADefeat",
     .setOut = FallAtOnce,
     .walk =
         [](Journey&) {
             TapLabel("やめる");
             TapLabel("はい");
             ArriveAt("QuestScene");
         },
     .asks = {"map/retire"},
     .disturbs = Only("map/retire"),
     .wayHome = wayHome},

    {.name = "ResumeABattle",
     .setOut =
         [](Journey& journey) {
             lastLook = {&journey};
             PrepareBattle(journey, {.amend = MakeEnemiesFrail});
             // The battle stays open on the server while the client starts afresh, which is what
             // leads the first load to `battle/resume`.
             journey.Restart("TitleScene");
         },
     .walk =
         [](Journey&) {
             PlayThroughFirstLoad();
             BeginBattle();
         },
     .asks = {"battle/resume"},
     .disturbs = Only("battle/resume"),
     .wayHome = wayHome},
};

} // namespace
} // namespace orvane::test
