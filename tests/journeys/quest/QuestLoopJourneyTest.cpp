// The loop that a player walks all day, with real battles: home, list, helper, map, battles, result, and back.

#include "engine/input/InputFeed.h"
#include "engine/net/HttpClient.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/quest/MapShareData.h"
#include "sample/server/Rows.h"
#include "sample/server/maps/MapRun.h"
#include "tests/journeys/playthrough/Reckoning.h"
#include "tests/support/Battles.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MapPlay.h"
#include "tests/support/QuestRoad.h"

#include <gmock/gmock.h>
#include <set>

namespace orvane::test {
namespace {

using testing::ElementsAre;

const sample::OpenQuest& QuestOf(const sample::Player& player, int questId) {
    return sample::RequireRow(player.quests, &sample::OpenQuest::quest_id, questId);
}

// Taps the result on until its OK button is there.
void ReadTheResult() {
    ArriveAt("QuestResultScene");
    // The condition taps as well: as long as the full-screen button is there, each check carries
    // the result one step further, and only then does the OK button count.
    RunUntil({"the result has been read", [] {
                  if (Shown("AllScreenButton")) Tap(Vec2{});
                  return Gone("AllScreenButton") && Shown("BG_base/OkButton");
              }});
}

// Switches the map to that automatic mode, and watches until the result. It pays for a continue when it must. Gives the
// stages that were fought for.
std::vector<int> WatchAutoPlay(std::string_view modeButton) {
    SendOutParty();
    Tap("CurrentButton");
    Tap(modeButton);
    RunUntil(Shown("Caption/Running"));
    EXPECT_TRUE(Gone("Caption/Idle")) << "two captions lie on each other";
    std::vector<int> stages;
    // A stage is noted only when it differs from the last one noted, because this runs at every
    // step of a battle. Two battles in a row for the same stage would thus count as one.
    const auto watch = [&] {
        const auto stage = Scene("QuestBattleScene") ? MapShareData::GetBattleStage() : nullptr;
        if (stage && (stages.empty() || stages.back() != stage->stage_id)) stages.push_back(stage->stage_id);
        // A lost battle stops the automatic play at this dialog. Unless it is answered here, the
        // watch would stand still until its limit of 600.
        if (Shown("BattleContinueDialog")) {
            Tap("RecoveryButton");
            BeginBattle();
        }
        return bool(Scene("QuestResultScene"));
    };
    RunUntil({"the quest has played itself", watch}, 600);
    return stages;
}

TEST(QuestLoopJourney, FromHomeThroughTheFirstQuestAndHomeAgain) {
    Journey journey(Start{});
    Tap("QuestButton");
    ArriveAt("QuestScene");
    CalmPicture("quest_loop_1_list");
    ChooseQuest("はじまりの朝");
    SetOutWith("レオン");
    SendOutParty();
    CalmPicture("quest_loop_2_map");
    Attack(2);
    WinBattle();
    RunUntil(MapIsAtRest());
    CalmPicture("quest_loop_3_underway");
    Attack(3);
    WinBattle();

    ArriveAt("QuestResultScene");
    RunUntil(Shown("TapHint"));
    CalmPicture("quest_loop_4_result");
    // A copy from the moment of the result. It is held against the client here and once more at
    // home, since the way back must not alter what was won.
    const sample::Player player = journey.OnServer();
    // From 5000 coins and 20 stamina: the quest pays 300 coins and costs 3 stamina.
    EXPECT_EQ((std::array{player.exp, player.coin, player.stamina, player.characters.at(0).level}),
              (std::array{20, 5300, 17, 2}));
    EXPECT_EQ(TextOf("XpValue") + ' ' + TextOf("MoneyValue") + ' ' + TextOf("CoinArea/NumText"), "20 300 5300");
    EXPECT_EQ(TextOf("CharaIcon4/Lv") + TextOf("CharaIcon4/PlusText"), "2＋100");
    EXPECT_EQ(TextOf("Item1/Num"), "x2");
    EXPECT_TRUE(Shown("Item2")) << "what lay in the first box";
    EXPECT_TRUE(Shown("Star1On") && Shown("Star2On") && Shown("Star3On"));
    ReadTheResult();
    CalmPicture("quest_loop_5_quartz");
    EXPECT_EQ(player.freeQuartz, 50 + 9);
    EXPECT_TRUE(Reads("クォーツ9個 獲得！"));
    ExpectClientToKnowAllOf(player);

    Tap("OkButton");
    // Yes to following the helper's owner, which puts the 12 into the follows below. The event's
    // journey answers No and expects none.
    Tap("YesButton");
    ArriveAt("QuestScene");
    CalmPicture("quest_loop_6_next");
    EXPECT_THAT(journey.OnServer().follows, ElementsAre(12));
    EXPECT_THAT(QuestNames(), ElementsAre("風車の丘のひみつ", "はじまりの朝"));
    EXPECT_TRUE(Shown("CompleteMark"));
    EXPECT_EQ(TextOf("JewelArea/NumText"), "59");

    Tap("HomeButton");
    ArriveAt("MyPageScene");
    CalmPicture("quest_loop_7_home");
    EXPECT_TRUE(Reads("メインクエスト 1-2"));
    ExpectClientToKnowAllOf(player);
}

TEST(QuestLoopJourney, AnEventPlaysItselfThroughEveryBranchAndGivesItsGuardian) {
    // The first rank ends at 60 experience, so from 50 a single quest is enough to reach rank 2.
    Journey journey(Start{.prepare = [](sample::Player& player, sample::Possessions) {
        player.exp = 50;
        for (api::UserCharacter& character : player.characters) {
            character.level = 10;
            character.exp = 2340;
        }
    }});
    StepSeconds(1);
    Tap("Mypage/Event");
    ChooseQuest("星降る夜のランタン祭");
    SetOutWith("よふかし");
    // The order of the branches is left open, but not the number of battles: a stage that is
    // skipped, or noted twice, fails.
    EXPECT_THAT(WatchAutoPlay("AutoAllButton"), testing::UnorderedElementsAre(2, 3, 4, 5, 6, 7));

    RunUntil(Reads("トモリを獲得！"));
    ReadTheResult();
    EXPECT_EQ(journey.OnServer().rank, 2);
    ExpectClientToKnowAllOf(journey.OnServer());
    Tap("OkButton");
    Tap("NoButton");
    ArriveAt("QuestScene");
    CalmPicture("quest_event_cleared");
    EXPECT_EQ(QuestNames().at(0), "星降る夜のランタン祭");
    EXPECT_TRUE(journey.OnServer().follows.empty());
}

TEST(QuestLoopJourney, ABoughtQuestCanBeFinishedAfterItsTimeIsUp) {
    Journey journey(Start{.scene = "QuestScene"});
    OpenQuestTab("TimeLimit");
    TapLabel("時計塔の貯金箱");
    TapLabel("購入する");
    RunUntil(Reads("あと30分"));
    ChooseQuest("時計塔の貯金箱");
    SetOutWith("レオン");
    RunUntil(Scene("QuestMapScene"));
    // The 30 minutes run out when the party is already on the map, so the start was in time and
    // only the rest of the quest is late.
    journey.Server().AdvanceTime(30 * 60);
    EXPECT_THAT(WatchAutoPlay("AutoMinButton"), ElementsAre(2, 4, 5));

    ReadTheResult();
    // The price of 1000 is paid and the quest brings 3000, which makes the 7000 that the header
    // shows.
    EXPECT_EQ(journey.OnServer().coin, 5000 - 1000 + 3000);
    Tap("OkButton");
    Tap("NoButton");
    ArriveAt("QuestScene");
    EXPECT_FALSE(Reads("あと"));
    EXPECT_EQ(TextOf("CoinArea/NumText"), "7000");
}

TEST(QuestLoopJourney, ATreasureQuestEndsWithItsChest) {
    Journey journey(Start{.scene = "QuestScene", .prepare = [](sample::Player& player, sample::Possessions owned) {
                              MarkCleared(player, owned, {101});
                              player.follows = {12};
                          }});
    Tap("TreasureToggle");
    ChooseQuest("風車守のかくし蔵");
    SetOutWith("レオン");
    WatchAutoPlay("AutoMinButton");
    // The chest has to be caught before ReadTheResult, whose taps would carry the screen past it.
    RunUntil(Shown("TreasureBoxOpen"));
    StepSeconds(0.5);
    CalmPicture("quest_treasure_chest");
    ReadTheResult();
    ExpectClientToKnowAllOf(journey.OnServer());
    Tap("OkButton"); // The helper's owner is followed already.
    ArriveAt("QuestScene");
    EXPECT_THAT(QuestNames(), ElementsAre("風車守のかくし蔵"));
}

// Plays the first quest on a device that dies once at every call of the run.
class InterruptedRun : public testing::TestWithParam<std::string_view>, public Owner {
protected:
    // Thrown from the step hook, so it breaks out of whatever wait the player is in, however deep,
    // and leaves that action half done.
    struct Interrupted {};

    void PlayUntilCleared() {
        while (true) {
            try {
                // Every round connects and sets the hook anew, since the exception has destroyed
                // the hook on its way out. What was met and where it ended are members and outlast
                // the restarts, and the only way out of the loop is the return.
                Listen();
                const StepHook watch([this](double) { EndTheClientIfDue(); });
                // Each check does the next thing that is to be done. The run is over when nothing
                // was left to do and the quest is cleared.
                return RunUntil({"the quest is cleared", [this] { return !PlayOnAnywhere() && IsOver(); }}, 600);
            } catch (const Interrupted&) {
                // The interruption can fall between a press and its release, so the mouse is let
                // go before the client starts again.
                InputFeed::MouseUp(canvasSize);
                journey.Restart("InitLoadScene");
            }
        }
    }

    Journey journey{test::Start{.scene = "QuestScene"}};
    std::multiset<std::string> endedAt;

private:
    void Listen() {
        HttpClient::Started().Connect(this, [this](const HttpCall& call) {
            const std::string api = journey.Server().ApiAddress();
            // A call to any other address gets an empty path, which matches none of the three
            // beginnings and is let through.
            const std::string path = call.url.starts_with(api) ? call.url.substr(api.size()) : "";
            const bool isOfTheRun =
                path.starts_with("quest/") || path.starts_with("map/") || path.starts_with("battle/");
            // emplace fails for a path that was already met with the same stage, so each such pair
            // ends the client once and the repeated call gets through after the restart. Without
            // this memory the run would die at the same call forever.
            if (!isOfTheRun || !met.emplace(path, MapShareData::TargetStageId()).second) return;
            endedAt.insert(path);
            if (GetParam() == "BeforeTheServer") HttpClient::TimeOutNext(path);
            // With 1 the next turn of the hook ends the client; with 4 three turns pass first,
            // which leaves time for the answer. BeforeTheServer also waits for just one turn, but
            // its call is made to time out as well.
            stepsLeft = GetParam() == "AfterTheAnswer" ? 4 : 1;
        });
    }

    void EndTheClientIfDue() {
        // 0 means that nothing is due. The counter is back at 0 when it throws, so the next round
        // does not begin with another end.
        if (stepsLeft > 0 && --stepsLeft == 0) throw Interrupted();
    }

    bool IsOver() const { return Scene("MyPageScene") && PlayerMayAct() && journey.OnServer().quests.at(0).clear_flag; }

    // False when there was nothing to do.
    bool PlayOnAnywhere() {
        if (Scene("QuestBattleScene")) return PlayOn();
        if (!PlayerMayAct() || IsOver()) return false;
        if (Scene("MyPageScene")) {
            Tap("QuestButton");
        } else if (Scene("QuestScene")) {
            // The client can die after the server has booked the clear. Then the list only has to
            // be left, as a second run would break the play_count of 1.
            journey.OnServer().quests.at(0).clear_flag ? Tap("HomeButton") : TapLabel("はじまりの朝");
        } else if (Scene("RentalUnitSelectScene")) {
            SetOutWith("レオン");
            RunUntil(Scene("QuestMapScene"));
        } else if (Shown("QuestMapSortieDialog")) {
            SendOutParty();
        } else if (MapIsAtRest() && !MapPartyData::IsFirstMap()) {
            // The party's own stage is tapped first, then the target: stage 2 until it is won, and
            // 3 from then on. The choice is read from the stage and not remembered, so it also
            // holds after a restart in the middle of the map.
            TapStage(StageOfParty(1));
            Attack(MapShareData::GetStage(2)->clear_flag ? 3 : 2);
        } else if (Scene("QuestResultScene")) {
            ReadTheResult();
            Tap("OkButton");
            Tap("NoButton");
        } else {
            return false;
        }
        return true;
    }

    std::set<std::pair<std::string, int>> met; // Each path, and the stage that it was about.
    int stepsLeft = 0;
};

TEST_P(InterruptedRun, GoesOnAndIsPaidAndRewardedOnce) {
    const FailuresMayCome inTheLog;
    PlayUntilCleared();
    for (const char* path : {"quest/stamina_check", "quest/helper/get", "map/start", "map/resume",
                             "quest/get_current_mission", "battle/resume"})
        EXPECT_TRUE(endedAt.contains(path)) << path;
    // Since a path ends the client once for each stage, these numbers count different target
    // stages, not repeated attempts at the same one.
    EXPECT_EQ(endedAt.count("battle/start"), 3);
    EXPECT_EQ(endedAt.count("battle/end"), 2);

    const sample::Player player = journey.OnServer();
    const sample::OpenQuest& quest = QuestOf(player, 101);
    // However often the client has died, this is one play: 20 - 3 stamina, 20 experience and 5000
    // + 300 coins. A start charged twice would leave 14, a reward paid twice would make 5600.
    EXPECT_EQ((std::array{quest.play_count, quest.clear_count, player.stamina, player.exp, player.coin}),
              (std::array{1, 1, 17, 20, 5300}));
    // A map left open here would be resumed at the next launch.
    EXPECT_FALSE(player.Area<sample::MapRun>().openMap);
    ExpectClientToKnowAllOf(player);
}

INSTANTIATE_TEST_SUITE_P(Ended, InterruptedRun, testing::Values("BeforeTheServer", "BeforeTheAnswer", "AfterTheAnswer"),
                         [](const auto& info) { return std::string(info.param); });

} // namespace
} // namespace orvane::test
