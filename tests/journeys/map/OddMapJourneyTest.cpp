// Maps that the sample's quests never bring: faulty ones, and an opponent's.

#include "engine/base/Log.h"
#include "game/data/quest/MapShareData.h"
#include "game/map/CommonMapController.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MapPlay.h"
#include "tests/support/Road.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

// Waits for the map to rest, then goes from the menu through the retire button to the answer that
// confirms it. It doesn't wait for the scene that follows, so the caller does.
void RetireByTheMenu() {
    RunUntil(MapIsAtRest());
    Tap("MenuBtn");
    Tap("RetireButton");
    TapLabel("リタイアする");
}

TEST(OddMapJourney, AMapWithoutStartOrBossSaysSoAndCanBeLeft) {
    // Each pass retypes one stage to 1, the first or the third in the list, so that the map lacks
    // one end at a time. Each pass also has a journey of its own.
    for (const int lostStage : {0, 2}) {
        // Declared before the journey, so it is already listening while the map loads and goes
        // only after the journey has ended.
        const ExpectedError logged("lacks its start or its boss");
        Journey journey(OnMap(101, {}, [&](api::Map& map) { map.stage_list.at(lostStage).stage_type = 1; }));
        RunUntil(Reads("メニューからリタイア"));
        Tap("OkButton");
        RetireByTheMenu();
        RunUntil(Scene("QuestScene"));
    }
}

TEST(OddMapJourney, UnknownStagesTilesAndVignettesAreLoggedAndThePlayGoesOn) {
    const ExpectedError route("The route from 2 to 99 names an unknown stage");
    const ExpectedError twin("two stages 2");
    const ExpectedError tile("has no tile map_01_04");
    // This text is a part of the one above and names no tile, for errors about tiles other than
    // map_01_04.
    const ExpectedError otherTiles("has no tile");
    std::string warnings;
    // Keeps warnings only; text of other levels adds an empty string.
    const LogSink sink([&](LogLevel level, std::string_view text) { warnings += level == LogLevel::Warn ? text : ""; });

    Journey journey(OnMap(101, {}, [](api::Map& map) {
        map.stage_route_list.push_back({2, 99});
        map.town.position_x = 2;
        map.stage_list.at(1).vignette_id = 77;
        // The copy is made after the vignette is set, so the twin stage carries 77 as well.
        map.stage_list.push_back(map.stage_list.at(1));
    }));
    SendOutParty();
    EXPECT_THAT(warnings, testing::HasSubstr("Stage : 2 VignetteID 77"));
    Tap("CurrentButton");
    Tap("AutoMinButton");
    RunUntil(Scene("QuestBattleScene"));
    EXPECT_EQ(MapShareData::GetBattleStage()->stage_id, 2);
}

TEST(OddMapJourney, AutomaticPlayEndsBeforeABossThatNoRoadLeadsTo) {
    const ExpectedError logged("全踏破の経路検索失敗");
    Journey journey(OnMap(101, {}, [](api::Map& map) {
        // With the middle stage cleared and the last route gone, automatic play has neither a
        // fight left on the way nor a road to the boss.
        map.stage_list.at(1).clear_flag = true;
        map.stage_route_list.pop_back();
    }));
    SendOutParty();
    // Both modes run in the same journey, so the second pass starts from the manual mode that the
    // first has just checked.
    for (const char* mode : {"AutoMinButton", "AutoAllButton"}) {
        Tap("CurrentButton");
        Tap(mode);
        StepSeconds(3);
        EXPECT_EQ(MapShareData::QuestMapAutoMode(), MapAutoType::Manual);
    }
}

TEST(OddMapJourney, AnOpponentsMapShowsDefendersAndKeepsTheResultOfARetirement) {
    Journey journey(OnMap(103, {}, [](api::Map& map) {
        map.map_type = CommonConstant::MAP_TYPE::PVP;
        map.pvp_detail = MakeShared<api::PvpDetail>(api::PvpDetail{.is_lower_grade = true});
        map.player_list.at(0).helper_list.clear();
        // The ordinary enemy is emptied and a player's party put in its place, which is why the
        // unit on stage 2 must have the Player model below.
        map.stage_list.at(1).enemy_party = {};
        map.stage_list.at(1).pvp_enemy_party = MakeShared<api::PlayerEnemyParty>(api::PlayerEnemyParty{
            .party_no = 1, .hp_total = 45, .hp_max_total = 100, .leader_player_enemy = {.character_id = 1051}});
    }));
    // An empty template is enough for the result scene, since the checks at the end read
    // MapShareData and not the screen.
    MountFiles({{"PvpResultScene.xml", "<Template name=\"PvpResultScene\"/>"}});
    SendOutParty();
    EXPECT_EQ(CountCalls(journey.Server(), "get_current_mission"), 0);
    EXPECT_EQ(StageMap().GetStage(2)->GetEnemy()->Model(), CommonMapUnit::ModelType::Player);
    Picture("quest_map_arena");

    Tap("MenuBtn");
    StepSeconds(0.5);
    EXPECT_TRUE(Shown("Pvp") && Gone("RecoveryButton") && Gone("RentalUnitArea"));
    Picture("quest_map_arena_menu");
    Tap("RetireButton");
    RunUntil(Reads("自分よりもランクが低い"));
    // The reply has to be amended before the tap that sends the retirement. It names a grade and
    // coins but no quartz, so the quartz must stay unset.
    journey.Server().AmendNext("map/retire", R"({"pvp_result": {"grade_change": {"grade": 24}},
                                                 "change_result": {"change_coin": {"coin": 7}}})");
    TapLabel("リタイアする");
    RunUntil(Scene("PvpResultScene"));
    EXPECT_EQ(MapShareData::GetPvPResult()->grade_change.grade, 24);
    EXPECT_EQ(MapShareData::GetCoin()->coin, 7);
    EXPECT_FALSE(MapShareData::GetQuartz());
}

} // namespace
} // namespace orvane::test
