// The calls of a quest's map. The one that starts a battle belongs to the battle's errands.

#include "sample/server/maps/MapRun.h"
#include "tests/support/MapPlay.h"
#include "tests/sweep/Errand.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// Free quartz at the start of a run; ExpectClosedRun measures what was spent against it.
constexpr int startingQuartz = 50;

// The buttons stand in the reverse of the order in which RecoverAndRetire taps them, with the
// confirmation first and the menu last.
const PatientPlayer::WayHome byRetiring{.buttons = {"リタイアする", "RetireButton", "やめる", "MenuBtn"}};

void RecoverAndRetire(Journey&) {
    Tap("MenuBtn");
    Tap("RecoveryButton");
    TapLabel("はい");
    // The recovery has to play out before the menu is opened again for retiring.
    RunUntil(MapIsAtRest());
    Tap("MenuBtn");
    Tap("RetireButton");
    TapLabel("リタイアする");
    RunUntil(Scene("QuestScene"));
}

// The run must be closed on the server, however the client got home. At most 1 quartz may be gone:
// 49 passes, while 48, as after paying twice for one recovery, fails. SendAPartyOut buys no
// recovery and meets the same bound.
void ExpectClosedRun(Journey& journey) {
    EXPECT_FALSE(journey.OnServer().Area<sample::MapRun>().openMap);
    EXPECT_GE(journey.OnServer().freeQuartz, startingQuartz - 1);
}

// Skips the opening, which takes seconds and which the first errand walks.
void BeOut(api::Map& map) {
    // Marks the first party of the first player as sent out and standing on stage 1. Both lists
    // need at least one entry, as at() throws otherwise.
    api::SortieParty& party = map.player_list.at(0).party_list.at(0);
    party.sortie_flag = true;
    party.current_stage_id = 1;
}

// Changes the map that the server keeps for the player. It dereferences openMap, so a run must
// already be open; the errands that come here start with OnMap(101).
void BeOutOnServer(Journey& journey) {
    journey.ChangeOnServer(
        [](sample::Player& player, sample::Possessions) { BeOut(player.Area<sample::MapRun>().openMap->map); });
}

// The server's map is changed before the wait, so that the recovery in the walk meets a party that
// is already out there too.
void RestOnTheMap(Journey& journey) {
    BeOutOnServer(journey);
    RunUntil(MapIsAtRest());
}

// The change comes before the restart, because the client that starts anew gets its map from the
// server through map/resume.
void ComeBack(Journey& journey) {
    BeOutOnServer(journey);
    journey.Restart("InitLoadScene");
}

// RecoverOnTheMapAndRetire applies BeOut twice, once through OnMap and once through RestOnTheMap
// on the server. ResumeAMap only waits in its walk, since the restart in its set-out already leads
// to the call.
const Errands mapErrands{{.name = "SendAPartyOut",
                          .start = OnMap(101),
                          .walk = [](Journey&) { SendOutParty(); },
                          .asks = {"quest/get_current_mission", "battle/start"},
                          .endsTheClient = true,
                          .wayHome = byRetiring,
                          .check = ExpectClosedRun},
                         {.name = "RecoverOnTheMapAndRetire",
                          .start = OnMap(101, {}, BeOut),
                          .setOut = RestOnTheMap,
                          .walk = RecoverAndRetire,
                          .asks = {"map/recovery", "map/retire"},
                          .disturbs = [](std::string_view path) { return path.starts_with("map/"); },
                          .endsTheClient = true,
                          .wayHome = byRetiring,
                          .check = ExpectClosedRun},
                         {.name = "ResumeAMap",
                          .start = OnMap(101),
                          .setOut = ComeBack,
                          .walk = [](Journey&) { RunUntil(MapIsAtRest()); },
                          .asks = {"map/resume"},
                          .disturbs = [](std::string_view path) { return path == "map/resume"; },
                          .endsTheClient = true,
                          .wayHome = byRetiring}};

} // namespace
} // namespace orvane::test
