/*
 * Checks the static store of one map run, where MapShareData holds stages, rewards and modes and
 * MapPartyData holds players, characters and parties. The fixture loads the masters and hands a
 * parsed map to SetMapData, and that one call fills both classes. The tests then feed battle
 * results and party updates in through the setters and read the outcome back through both. As the
 * store is static, the fixture begins a new run for each test.
 */
#include "game/data/quest/MapShareData.h"
#include "game/data/quest/MapPartyData.h"

#include "engine/data/Json.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "tests/support/Records.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using CommonConstant::BATTLE_RESULT;

// The player 7 has three parties, of which two may be placed; the opponent 8 comes first in the list.
class MapShareDataTest : public testing::Test {
protected:
    MapShareDataTest() {
        GlobalMemoryData::Player().userId = 7;
        LoadMasters(
            R"({"master_character": [{"character_id": 1}], "master_enemy": [{"enemy_id": 1, "resource_path": "snail"}]})");
        Begin();
    }

    // Static, and apart from the constructor, so that a test can begin a second run halfway
    // through. The stages are listed as 3, 1, 2 to show that SetMapData sorts them.
    static void Begin() {
        MapShareData::SetMapData(MakeShared<api::Map>(FromJson<api::Map>(R"({
            "map_type": 1, "sortie_party_max": 2,
            "stage_list": [{"stage_id": 3}, {"stage_id": 1}, {"stage_id": 2, "clear_flag": true}],
            "character_list": [{"user_id": 8, "user_character_id": 50, "character_id": 1}],
            "player_list": [{"user_id": 8, "party_list": [{"party_no": 1, "hp_total": 5, "sortie_flag": true}]},
                            {"user_id": 7, "party_list": [{"party_no": 1, "hp_total": 10}, {"party_no": 2, "hp_total": 10},
                                                          {"party_no": 4, "hp_total": 10}]}]})")
                                                          .value()));
    }
};

// The values set between the two runs all differ from their defaults, so each default read
// afterwards proves a reset.
TEST_F(MapShareDataTest, ARunBeginsWithOrderedStagesAndWithNothingOfTheLastOne) {
    const Shared<api::Stage> oldStage = MapShareData::GetStage(2);
    MapShareData::SetQuartz(MakeShared<api::ChangeCurrency>());
    MapShareData::SetCoin(MakeShared<api::ChangeCoin>());
    MapShareData::SetGradePvp(CommonConstant::GRADE_PVP::LEGEND);
    MapShareData::SetQuestMapAutoMode(MapAutoType::AutoComplete);
    Begin();
    EXPECT_FALSE(MapShareData::GetQuartz() || MapShareData::GetCoin());
    EXPECT_EQ(MapShareData::GetGradePvp(), CommonConstant::GRADE_PVP::ROOKIE);
    EXPECT_EQ(MapShareData::QuestMapAutoMode(), MapAutoType::Manual);
    EXPECT_TRUE(std::ranges::is_sorted(MapShareData::GetStageList(), {}, &api::Stage::stage_id));
    EXPECT_TRUE(oldStage->clear_flag) << "it stays readable for whoever holds it";
    // Character 50 belongs to player 8, and a lookup needs both ids: the same character id under
    // player 7 finds nothing.
    EXPECT_TRUE(MapPartyData::GetCharacterData(8, 50) && !MapPartyData::GetCharacterData(7, 50));
}

// Selection, position and mode are set anew in each round, because a lost or drawn round drops
// target and mode. The win comes first, so the following defeat also shows that stage 3 reads as
// not cleared again.
TEST_F(MapShareDataTest, OnlyAWinMovesThePartyClearsItsStageAndKeepsModeAndTarget) {
    for (const int outcome : {BATTLE_RESULT::WIN, BATTLE_RESULT::LOSE, BATTLE_RESULT::DRAW}) {
        const bool isWon = outcome == BATTLE_RESULT::WIN;
        MapShareData::SetSelectMap(3, 2);
        MapPartyData::GetUserParty(7, 2)->current_stage_id = 1;
        MapShareData::SetQuestMapAutoMode(MapAutoType::AutoShortest);
        // The result itself carries no clear_flag, so the true after a win is set by
        // SetBattleResult. The invincible time, by contrast, is taken over whatever the outcome.
        MapShareData::SetBattleResult(
            {.battle_result = outcome,
             .battle_stage = {.stage_id = 3, .invincible_time = outcome, .enemy_party = {.hp_total = 4}},
             .sortie_party = {.party_no = 2, .current_stage_id = 3, .hp_total = 6, .sortie_flag = true}});
        EXPECT_EQ(MapShareData::GetStage(3)->clear_flag, isWon);
        EXPECT_EQ(bool(MapShareData::GetTargetStageInfo()), isWon);
        EXPECT_EQ(MapShareData::QuestMapAutoMode() == MapAutoType::AutoShortest, isWon);
        EXPECT_EQ(MapPartyData::GetInvincibleTime(), outcome);
        EXPECT_EQ(MapPartyData::GetUserParty(7, 2)->current_stage_id, isWon ? 3 : 1);
    }
    EXPECT_EQ(MapShareData::GetStage(3)->enemy_party.hp_total, 4);
    EXPECT_EQ(MapPartyData::GetUserParty(7, 2)->hp_total, 6);
    // Each result carried a set sortie_flag, yet the stored party does not end up with it.
    EXPECT_FALSE(MapPartyData::GetUserParty(7, 2)->sortie_flag);
}

// With sortie_party_max at 2, the second fallen party loses the run, although party 2 was never
// placed and still has its 10 HP.
TEST_F(MapShareDataTest, ARunIsLostWhenAsManyPartiesHaveFallenAsMayBePlaced) {
    const auto standing = [] {
        return std::array{MapPartyData::IsFirstMap(), MapPartyData::HasSortieParty(), MapPartyData::IsExtermination()};
    };
    // An update merges by party number: placing party 4 leaves the fallen party 1 in place, which
    // is why the count can reach 2.
    const auto place = [](int partyNo, int hp) {
        MapPartyData::SetPartyList(
            std::array{api::SortieParty{.party_no = partyNo, .hp_total = hp, .sortie_flag = true}});
    };
    // The opponent's placed party does not count, or HasSortieParty would be true here.
    EXPECT_EQ(standing(), (std::array{true, false, false}));
    place(1, 10);
    EXPECT_EQ(standing(), (std::array{false, true, false}));
    place(1, 0);
    EXPECT_EQ(standing(), (std::array{false, false, false}));
    place(4, 0);
    EXPECT_EQ(standing(), (std::array{false, false, true}));
}

TEST_F(MapShareDataTest, WhatIsMissingReadsAsEmpty) {
    EXPECT_EQ(MapShareData::GetEnemyLeaderResourceKey({.hp_total = 1, .leader_enemy = {1}}), "snail");
    EXPECT_EQ(MapShareData::GetEnemyLeaderResourceKey({.hp_total = 0, .leader_enemy = {1}}), "");
    // The first member names no character and is passed over, so the leader is character 9.
    EXPECT_EQ(MapPartyData::GetPartyLeader({.main_character_list = {{.slot_no = 1}, {.slot_no = 1, .character_id = 9}}})
                  ->character_id,
              9);
    // The index counts from zero over the numbers 1, 2, 4: index 2 gives party 4, and index 3 lies
    // past the end and gives 0.
    EXPECT_EQ(MapPartyData::GetPartyNoFromIndex(7, 2), 4);
    EXPECT_EQ(MapPartyData::GetPartyNoFromIndex(7, 3), 0);
    EXPECT_EQ(MapPartyData::GetGuardianExpMax(), 1000);

    MapShareData::Initialize();
    // A result that arrives without a map must be harmless. Note that IsExtermination reads true
    // when there is no run.
    MapShareData::SetBattleResult({});
    EXPECT_TRUE(MapShareData::GetStageList().empty() && MapPartyData::IsExtermination());
    EXPECT_FALSE(MapPartyData::GetMyPlayer() || MapPartyData::GetQuestHelper() || MapShareData::IsQuestMap());
}

} // namespace
} // namespace orvane::test
