// The calls of a quest's map. The one that starts a battle belongs to the battle's errands.

#include "sample/server/maps/MapRun.h"
#include "tests/support/MapPlay.h"
#include "tests/sweep/Errand.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

constexpr int startingQuartz = 50;

const PatientPlayer::WayHome byRetiring{.buttons = {"リタイアする", "RetireButton", "やめる", "MenuBtn"}};

void Retire() {
    Tap("MenuBtn");
    Tap("RetireButton");
    TapLabel("リタイアする");
    RunUntil(Scene("QuestScene"));
}

void ExpectClosedRun(Journey& journey) {
    EXPECT_FALSE(journey.OnServer().Area<sample::MapRun>().openMap);
    EXPECT_GE(journey.OnServer().freeQuartz, startingQuartz - 1);
}

// The opening takes seconds, and the first errand has walked it.
void BeOut(api::Map& map) {
    api::SortieParty& party = map.player_list.at(0).party_list.at(0);
    party.sortie_flag = true;
    party.current_stage_id = 1;
}

const Errands errands{{.name = "SendAPartyOut",
                       .start = OnMap(101),
                       .walk = [](Journey&) { SendOutParty(); },
                       .asks = {"quest/get_current_mission", "battle/start"},
                       .endsTheClient = true,
                       .wayHome = byRetiring,
                       .check = ExpectClosedRun},
                      {.name = "RecoverOnTheMapAndRetire",
                       .start = OnMap(101, {}, BeOut),
                       .setOut =
                           [](Journey& journey) {
                               journey.ChangeOnServer([](sample::Player& player, sample::Possessions) {
                                   BeOut(player.Area<sample::MapRun>().openMap->map);
                               });
                               RunUntil(MapIsAtRest());
                           },
                       .walk =
                           [](Journey&) {
                               Tap("MenuBtn");
                               Tap("RecoveryButton");
                               TapLabel("はい");
                               RunUntil(MapIsAtRest());
                               Retire();
                           },
                       .asks = {"map/recovery", "map/retire"},
                       .disturbs = [](std::string_view path) { return path.starts_with("map/"); },
                       .endsTheClient = true,
                       .wayHome = byRetiring,
                       .check = ExpectClosedRun},
                      {.name = "ResumeAMap",
                       .start = OnMap(101),
                       .setOut =
                           [](Journey& journey) {
                               journey.ChangeOnServer([](sample::Player& player, sample::Possessions) {
                                   BeOut(player.Area<sample::MapRun>().openMap->map);
                               });
                               journey.Restart("InitLoadScene");
                           },
                       .walk = [](Journey&) { RunUntil(MapIsAtRest()); },
                       .asks = {"map/resume"},
                       .disturbs = [](std::string_view path) { return path == "map/resume"; },
                       .endsTheClient = true,
                       .wayHome = byRetiring}};

} // namespace
} // namespace orvane::test
