/*
 * Opens records of past attacks and reads them from the attacker's and the defender's side: the
 * battles of each stage, the parties and the MVP lists. One test has the player attacked on the
 * sample server and follows the result from PvpLogScene. Others start at PvpLogMapScene with a
 * record that OnRecord puts into PvpRecordMapShareData, so that its contents are known or have
 * chosen gaps. A dialog is closed before the next is opened from the map beneath.
 */
#include "engine/ui/Slider.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/screens/arena/history/PvpRecordMapShareData.h"
#include "sample/server/arena/AttackRecord.h"
#include "tests/support/History.h"
#include "tests/support/Lists.h"
#include "tests/support/MapPlay.h"
#include "tests/support/Picture.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

constexpr int boss = 6;

// The record is built when handOver runs, then altered by amend if one was given. isOffense
// decides from which side it is read, and so whose party stands under SelfParty.
Start OnRecord(bool isOffense, std::function<void(api::PvpRecordMap&)> amend = {}) {
    return {.scene = "PvpLogMapScene", .handOver = [=] {
                api::PvpRecordMap record = MadeUpRecord(3);
                if (amend) amend(record);
                PvpRecordMapShareData::SetRecordMap(record, "made up", isOffense);
            }};
}

// A slot without a unit may keep its cell and hide LevelInfo, so both have to be active to count.
int FilledSlots(std::string_view card) {
    int count = 0;
    for (const Node* cell : World::Current().FindActive(card)->Find("UnitList")->Children())
        count += cell->IsActive() && cell->Find("LevelInfo")->IsActive();
    return count;
}

TEST(HistoryJourney, ADefenderWalksTheRecordOfAnAttackInTheirAbsence) {
    Journey journey(Start{.scene = "PvpLogScene"});
    EXPECT_TRUE(Reads("表示する履歴がありません。"));
    SufferAttacks(journey);
    const sample::AttackSummary newest = journey.OnServer().Area<sample::AttackHistory>().defences.at(0);
    // The server's flag speaks for the attacker, while the player here defended, so the result is
    // turned round.
    const std::string outcome = newest.hasAttackerWon ? "Lose" : "Win";
    // Gives the client a count above 0, so that the tap on the tab has something to clear.
    GlobalMemoryData::Player().SetDefenseRecordCount(1);
    JumpTo("PvpLogScene");

    Tap("DefenseTab");
    EXPECT_EQ(GlobalMemoryData::Player().header.defense_record_count, 0);
    EXPECT_EQ(TextOf("PvpBattleResultElement/PlayerName"), newest.attacker.name);
    EXPECT_EQ(journey.OnServer().Area<sample::AttackHistory>().unseenDefences, 0);
    Picture("arena_history");
    Tap("AttackTab");
    OpenRecord(HistoryTab::Defences);
    Picture("arena_record_map");

    OpenBattleLog(boss);
    EXPECT_TRUE(Shown("SelfPartyTitle/" + outcome));
    EXPECT_EQ(FilledSlots("SelfParty"), 5); // Four heroes and the guardian.
    EXPECT_GT(FilledSlots("OtherParty"), 0);
    Tap("CloseButton");

    OpenPartyLog();
    EXPECT_TRUE(Shown("PartyArea/" + outcome));
    Tap("RivalTeamTab");
    EXPECT_EQ(TextOf("PlayerNameText"), newest.attacker.name);
    EXPECT_TRUE(Gone("PartyArea/" + outcome));
    Picture("arena_record_parties");
    Tap("CloseButton");

    OpenMvpLists();
    EXPECT_EQ(FilledSlots("PartyArea"), 5);
    Tap("AttackerTab");
    EXPECT_TRUE(Shown("CharaInfo3rd/Score"));
    Tap("BackButton");
    RunUntil(Scene("PvpLogMapScene"));
    Tap("PvpLogMapHeader/BackButton");
    RunUntil(Scene("PvpLogScene"));
}

TEST(HistoryJourney, ARefusedHistoryIsToldAndOpensEmpty) {
    Journey journey(Start{.scene = "PvpScene"});
    journey.Server().FailNext("pvp/get_history", Failure::Refused);
    Tap("History");
    RunUntil(Reads("処理に失敗しました。"));
    TapLabel("閉じる");
    // The scene still opens after the error, and both tabs then show the notice for an empty list.
    ArriveAt("PvpLogScene");
    EXPECT_TRUE(Shown("NoneLog"));
    Tap("DefenseTab");
    EXPECT_TRUE(Shown("NoneLog"));
}

TEST(HistoryJourney, AnAttackerPagesThroughTheBattlesAndTheMvpLists) {
    Journey journey(OnRecord(true));
    ReachAndTapStage(3); // Nobody fought here.
    EXPECT_TRUE(PlayerMayAct() && Gone("BattleCountText"));
    OpenBattleLog(2);
    EXPECT_EQ(TextOf("OtherParty/NameText"), "エネミー");
    EXPECT_EQ(FilledSlots("OtherParty"), 2);
    // This stage has no second battle, so there is nothing to page to.
    EXPECT_TRUE(Gone("FlickPanel/NextArrow"));
    Picture("arena_record_monsters");
    Tap("CloseButton");
    RunUntil(Gone("BattleCountText"));

    OpenBattleLog(boss);
    EXPECT_TRUE(Shown("SelfPartyTitle/Lose") && Shown("OtherPartyTitle/Win"));
    // The defenders won the first battle with two thirds of their health left.
    EXPECT_NEAR(World::Current().FindActive("OtherParty/Slider")->Get<Slider>()->Value(), 2 / 3.f, 0.01f);
    Tap("NextArrow");
    RunUntil(Reads("2戦目 / 全3戦"));
    Picture("arena_record_battle");
    // The second battle is reached with the arrow and the third by a drag to the left, as both
    // ways must turn the page.
    Drag(Vec2{200, 0}, Vec2{-100, 0});
    RunUntil(Reads("3戦目 / 全3戦"));
    EXPECT_TRUE(Shown("SelfPartyTitle/Win") && Gone("FlickPanel/NextArrow"));
    Tap("CloseButton");

    OpenMvpLists();
    Tap("DetailButtonOpen");
    Tap("RivalTab");
    EXPECT_EQ(TextOf("GiveDamageNumText"), "33,000");
    Picture("arena_mvp_parties");
    Tap("AttackerTab");
    EXPECT_EQ(TextOf("CharaInfo1st/TitleText") + TextOf("CharaInfo1st/NumText"), "総ダメージ：12,000");
    EXPECT_TRUE(Shown("CharaInfo5th/NotApplicable") && Shown("CharaInfo5th/5thImage"));
    StepSeconds(0.3);
    Picture("arena_mvp_attackers");
    Tap("HealerTab");
    EXPECT_TRUE(Reads("該当キャラがいません。") && Gone("CharacterRanking"));
    EXPECT_EQ(TextOf("Title/Category"), "Healer");
}

// Each round empties one part of the record and expects empty slots instead of a failure. The
// rival's name and the score of 12,000 are still there in every round, so they must not depend on
// what was removed.
TEST(HistoryJourney, WhatARecordLacksShowsAsEmptySlots) {
    const std::pair<const char*, std::function<void(api::PvpRecordMap&)>> gaps[] = {
        {"players", [](auto& record) { record.map.player_list.clear(); }},
        {"parties",
         [](auto& record) {
             for (auto& player : record.map.player_list) player.party_list.clear();
         }},
        {"units", [](auto& record) { record.map.character_list.clear(), record.map.guardian_list.clear(); }}};
    for (const auto& [what, remove] : gaps) {
        SCOPED_TRACE(what);
        {
            // The inner scope ends the journey before EndWorld clears up for the next round.
            Journey journey(OnRecord(false, remove));
            OpenBattleLog(boss);
            EXPECT_EQ(FilledSlots("SelfParty") + FilledSlots("OtherParty"), 0);
            Tap("CloseButton");
            OpenPartyLog();
            Tap("RivalTeamTab");
            EXPECT_EQ(TextOf("PlayerNameText"), "<b>となりの人");
            Tap("CloseButton");
            OpenMvpLists();
            EXPECT_EQ(FilledSlots("PartyArea"), 0);
            Tap("AttackerTab");
            EXPECT_EQ(TextOf("CharaInfo1st/NumText"), "12,000");
        }
        EndWorld();
    }
}

// The last stage in the list is the boss's. Without its battles, the dialog has to take the
// defenders from elsewhere in the record and show neither a win nor a defeat.
TEST(HistoryJourney, AStageWhoseBattlesAreMissingShowsItsDefendersAlone) {
    Journey journey(
        OnRecord(true, [](auto& record) { record.pvp_record_stage_list.back().pvp_record_battle_list = {}; }));
    OpenBattleLog(boss);
    EXPECT_EQ(FilledSlots("SelfParty"), 0);
    EXPECT_EQ(FilledSlots("OtherParty"), 7);
    EXPECT_TRUE(Gone("FlickPanel/NextArrow") && Gone("SelfPartyTitle/Win") && Gone("SelfPartyTitle/Lose"));
    Picture("arena_record_gaps");
}

} // namespace
} // namespace orvane::test
