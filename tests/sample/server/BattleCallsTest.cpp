/*
 * Tests how quest battles are begun, ended, continued and resumed on the sample server, and how
 * hard the quests in its tables are. Most tests take one path: SetOut puts party 1 on a quest's
 * map, Enter begins a battle there, and End hands in a report that Standing makes up from chosen
 * hit points. SampleFights keeps the path but lets the real battle rules write the report. The
 * player and the clock live on the server, so the steps of a test build on each other and cannot
 * be reordered. The SampleStages tests need no server and check the tables straight from the
 * content folder.
 */
#include "engine/data/Folders.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleReport.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/server/requests/MapRequests.h"
#include "game/server/requests/MasterRequests.h"
#include "sample/server/battle/StageBattle.h"
#include "sample/server/maps/MapLayout.h"
#include "sample/server/maps/MapRun.h"
#include "sample/server/quests/QuestBook.h"
#include "tests/sample/server/SampleFight.h"
#include "tests/sample/server/ServerClient.h"
#include "tests/support/Content.h"

namespace orvane::test {
namespace {

using namespace CommonConstant;
using Report = api::BattleEndRequest::RequestParam;

// The hit points in a report decide the outcome: enemies at 0 mean a win, a party at 0 a loss, and
// both above 0 an escape, which counts as a draw.
class SampleBattles : public SampleServerTest {
protected:
    // Opens the quest, starts its map and sends the first party out.
    api::Map SetOut(int questId) {
        const int mapId = sample::RequireRow(master.master_quest, &api::CacheMasterQuest::quest_id, questId).map_id;
        std::int64_t userQuestId = 0;
        // The quest is written straight into the player's data, along with stamina for the run's
        // price.
        server.Change(client.userId, [&](sample::Player& player, sample::Possessions owned) {
            owned.AddStamina(20);
            userQuestId = player.NewId();
            // An entry left from an earlier run would stand beside the new one. Play sets out on
            // the same quest several times, and the newest is expected at the back.
            std::erase_if(player.quests, [&](const sample::OpenQuest& quest) { return quest.quest_id == questId; });
            player.quests.push_back({.user_quest_id = userQuestId, .quest_id = questId});
        });
        const api::Map map = client.Ask(api::MapStartRequest{{.map_id = mapId, .user_quest_id = userQuestId}}).map;
        // Stage 1 is where the party stands before its first win; without this call it would not
        // be on the map.
        client.Ask(api::BattleStartRequest{{1, 1}});
        return map;
    }

    // A minute of fighting goes by.
    api::BattleStage Enter(int stageId) {
        const api::BattleStage stage = client.Ask(api::BattleStartRequest{{stageId, 1}}).battle_stage;
        server.AdvanceTime(60);
        return stage;
    }

    // Every enemy gets the same hit points, so two enemies at 5 come back as a total of 10 in the
    // next battle.
    static Report Standing(const api::BattleStage& stage, int partyHp, int enemyHp, int invincibleTime = 1000) {
        Report report{
            .stage_id = stage.stage_id, .party_no = 1, .invincible_time = invincibleTime, .remnant_hp = partyHp};
        for (const api::BattleEnemy& enemy : stage.enemy_party.enemy_list)
            report.enemy_list.push_back({enemy.slot_no, enemyHp});
        return report;
    }
    api::BattleEndRequest::ResponseParam End(const Report& report) { return client.Ask(api::BattleEndRequest{report}); }
    // One hit point left in the party is enough for a win.
    api::BattleResult Win(int stageId, int invincibleTime = 1000) {
        return *End(Standing(Enter(stageId), 1, 0, invincibleTime)).battle_result;
    }

    // Filled while the fixture is built. `client` belongs to the base class and is therefore
    // ready, and SampleFights can already use this in its constructor.
    const api::MasterPack master = client.Ask(api::MasterGetRequest{}).master_pack;
};

// By the clock the battle ends before it began. The check on the time a win takes must not turn it
// down for that.
TEST_F(SampleBattles, ABattleEndsThoughTheClockWasPutBackMeanwhile) {
    SetOut(102);
    const api::BattleStage stage = Enter(2);
    server.SetTime(testDate - hour);
    EXPECT_EQ(End(Standing(stage, 1, 0)).battle_result->battle_result, BATTLE_RESULT::WIN);
}

// One run through all of quest 102, in which each battle starts from what the one before has left.
TEST_F(SampleBattles, AnEscapeKeepsTheWoundsAndAWinMovesThePartyOn) {
    SetOut(102);
    Report report = Standing(Enter(2), 900, 5, 60'000);
    report.remnant_gear_gauge = 99'999;
    report.party_status.support_character_list = {{1, 4}};
    const api::BattleResult escape = *End(report).battle_result;
    EXPECT_EQ(escape.battle_result, BATTLE_RESULT::DRAW);
    // The escaped party is back on the stage it came from, and the box stays without a rarity.
    EXPECT_EQ(escape.sortie_party.current_stage_id, 1);
    EXPECT_EQ(escape.battle_stage.treasure_box_list.at(0).treasure_box_rarity, TREASURE_BOX_RARITY::NONE);
    // The battle is over, so the same report does not count twice.
    EXPECT_GT(client.Refusal(api::BattleEndRequest{report}), 0);

    const api::BattleStage again = Enter(2);
    // The wounds of both sides are kept: 900 for the party, and twice 5 for the two enemies.
    EXPECT_EQ(std::tuple(again.player_party.hp_total, again.invincible_time, again.enemy_party.hp_total),
              std::tuple(900, 60'000, 10));
    // The 99'999 reported above is cut to what the gauge holds.
    EXPECT_EQ(again.gear_gauge.num, again.gear_gauge.max);
    EXPECT_EQ(again.player_party.support_character_list.at(0).cool_down_count, 4);
    EXPECT_FALSE(again.pvp_enemy_party);

    // The report claims 70'000 of invincible time although only 60'000 was left. The claim does
    // not raise it.
    const auto win = End(Standing(again, 900, 0, 70'000));
    EXPECT_EQ(win.battle_result->battle_result, BATTLE_RESULT::WIN);
    EXPECT_EQ(win.battle_result->sortie_party.current_stage_id, 2);
    EXPECT_EQ(win.battle_result->battle_stage.invincible_time, 60'000);
    // Stage 2 is not the last, so the quest has no result yet. A stage once won cannot be entered
    // again either.
    EXPECT_FALSE(win.quest_result);
    EXPECT_GT(client.Refusal(api::BattleStartRequest{{2, 1}}), 0);

    const api::BattleResult treasure = Win(3, 0);
    EXPECT_EQ(treasure.battle_stage.treasure_box_list.at(0).treasure_box_rarity, TREASURE_BOX_RARITY::WOOD);
    EXPECT_EQ(treasure.battle_stage.treasure_box_list.at(0).number, 2);
    EXPECT_EQ(ToJson(treasure.battle_stage.buff_item_list), ToJson(treasure.get_reward_buff_item_list));

    report = Standing(Enter(4), 900, 5);
    // An item used in a battle that ends in a draw is gone all the same.
    report.use_item_list = {{BUFF_ITEM_TYPE::ATK_UP, 1}};
    EXPECT_EQ(End(report).battle_result->battle_stage.buff_item_list.at(0).number, 0);
    // Winning the last stage brings the quest's result, and with it the run ends: the login offers
    // no map to go back to.
    EXPECT_EQ(End(Standing(Enter(4), 900, 0)).quest_result->reward_treasure_list.size(), 3u);
    EXPECT_EQ(client.Login().app_resume.map_token, "");
}

TEST_F(SampleBattles, AMapWithoutAnEndIsNotBegunAndARunThatHasLostItsEndCostsNothing) {
    const auto stamina = [&] { return client.HeaderBar().stamina.stamina; };
    // Read before SetOut, with its gift added in advance. A run that costs nothing in the end must
    // lead back to exactly this number.
    const int before = stamina() + 20; // `SetOut` gives these.
    SetOut(102);
    Enter(2);
    EXPECT_LT(stamina(), before);

    // Its map is one on which players defend themselves.
    server.ChangeTables([](sample::Tables& tables) {
        sample::RequireRow(tables.master.master_quest, &api::CacheMasterQuest::quest_id, 102).map_id = 5001;
    });
    // SetOut puts its quest at the back.
    const std::int64_t quest = server.PlayerWith(client.userId).quests.back().user_quest_id;
    // The new start is refused because the quest now leads to a players' map. The run already
    // under way was laid out before the change and stays open.
    EXPECT_GT(client.Refusal(api::MapStartRequest{{.map_id = 5001, .user_quest_id = quest}}), 0);
    EXPECT_NE(client.Login().app_resume.battle_token, "") << "what has begun goes on";

    // Somebody is on it already.
    server.Change(client.userId, [](sample::Player& player, sample::Possessions) {
        // Now the open run itself is on such a map, which no quest can finish. The login drops it,
        // map and battle, and its price comes back.
        player.Area<sample::MapRun>().openMap->map.map_type = MAP_TYPE::PVP;
    });
    const api::AppResume resume = client.Login().app_resume;
    EXPECT_EQ(resume.map_token + resume.battle_token, "");
    EXPECT_EQ(stamina(), before);
}

TEST_F(SampleBattles, AWinTakesItsTimeAndTheWayToIt) {
    SetOut(102);
    EXPECT_GT(client.Refusal(api::BattleStartRequest{{4, 1}}), 0) << "stages lie between";
    const auto stage = client.Ask(api::BattleStartRequest{{2, 1}}).battle_stage;
    // The same report is sent twice. The refusal leaves the battle open, so a minute later it is
    // accepted.
    const api::BattleEndRequest win{Standing(stage, 900, 0)};
    EXPECT_GT(client.Refusal(win), 0) << "nobody has had the time to strike";
    server.AdvanceTime(60);
    EXPECT_EQ(client.Ask(win).battle_result->battle_result, BATTLE_RESULT::WIN);
}

TEST_F(SampleBattles, AContinueIsPaidOnceAndTheBattleCanBeResumedAfterIt) {
    SetOut(101);
    const api::BattleContinueRequest request{{.stage_id = 2, .party_no = 1}};
    // A lost battle: the party is at 0, each enemy has 7 left, and no invincible time remains.
    Report report = Standing(Enter(2), 0, 7, 0);
    report.clock_break = 2;
    // There is nothing to continue before the defeat has been reported.
    EXPECT_GT(client.Refusal(request), 0);
    EXPECT_EQ(End(report).battle_result->battle_result, BATTLE_RESULT::LOSE);
    EXPECT_EQ(client.Login().app_resume.battle_token, "");
    // A beaten party cannot simply begin again; it has to continue.
    EXPECT_GT(client.Refusal(api::BattleStartRequest{{2, 1}}), 0);

    const int quartz = client.HeaderBar().quartz_free;
    EXPECT_EQ(client.Ask(request).battle_continue.quartz_free, quartz - 1);
    // The first continue has put the battle back in progress, so a second one is refused and costs
    // nothing.
    EXPECT_GT(client.Refusal(request), 0);
    report.clock_break = 3;
    End(report);
    // The report carries the count for the whole battle. After 2 and then 3 the attempt holds 3,
    // not 5.
    EXPECT_EQ(server.PlayerWith(client.userId).Area<sample::QuestProgress>().attempt.clockBreaks, 3);

    client.Ask(request);
    const api::BattleStage resumed =
        client.Ask(api::BattleResumeRequest{{client.Login().app_resume.battle_token}}).battle_stage;
    EXPECT_EQ(resumed.player_party.hp_total, resumed.player_party.hp_max_total);
    // A continue heals the party and refills the invincible time, but the enemies keep their
    // wounds: two with 7 each make 14.
    EXPECT_EQ(std::tuple(resumed.invincible_time, resumed.enemy_party.hp_total), std::tuple(77'770, 14));
    // Two continues cost one quartz each, and the resume is free.
    EXPECT_EQ(client.HeaderBar().quartz_free, quartz - 2);
}

TEST_F(SampleBattles, TheBoxOfATreasureQuestGrowsFinerWithEachWinInTime) {
    SetOut(111);
    // The second number is the invincible time left. Wins with some left lead from wood to gold;
    // the last, with none left, keeps the gold but adds nothing.
    for (const auto [stage, time, rarity] : {std::tuple{2, 9, TREASURE_BOX_RARITY::WOOD},
                                             {3, 9, TREASURE_BOX_RARITY::GOLD},
                                             {4, 0, TREASURE_BOX_RARITY::GOLD}})
        EXPECT_EQ(Win(stage, time).battle_stage.treasure_box_list.at(0).treasure_box_rarity, rarity);
}

TEST(SampleStages, EachOfAQuestHasItsEnemiesAndItsBackground) {
    const auto tables = sample::Tables::Load(Folders::Content() / "tables").value();
    for (const api::CacheMasterQuest& quest : tables.master.master_quest) {
        for (const api::Stage& stage : sample::LayOutMap(tables, quest.map_id).stage_list) {
            SCOPED_TRACE(fmt::format("map {}, stage {}", quest.map_id, stage.stage_id));
            const auto* battle = sample::StageBattle::Find(tables, quest.map_id, stage.stage_id);
            // The start is the one kind of stage without a battle, and this holds both ways: a
            // start with enemies fails as well.
            ASSERT_EQ(!battle, stage.stage_type == STAGE_TYPE::START);
            if (!battle) continue;
            EXPECT_THAT(battle->enemy_ids.size(), testing::AnyOf(1, 2, 3));
            for (const int id : battle->enemy_ids)
                EXPECT_TRUE(sample::FindRow(tables.master.master_enemy, &api::CacheMasterEnemy::enemy_id, id));
            EXPECT_TRUE(sample::FindRow(tables.master.master_map_stage_bg, &api::CacheMasterMapStageBg::map_stage_bg_id,
                                        battle->stage_bg_id));
        }
    }
}

TEST(SampleStages, TheNearerOfTwoEnemiesIsNoSmallerUnlessTheLeaderHasAScaleOfItsOwn) {
    const auto tables = sample::Tables::Load(Folders::Content() / "tables").value();
    for (const bool isBoss : {false, true}) {
        for (const std::size_t count : {1, 2, 3}) {
            SCOPED_TRACE(fmt::format("{} enemies, boss: {}", count, isBoss));
            // All enemies are of the same kind, so differences in scale come from the muster
            // alone.
            sample::StageBattle battle{.enemy_ids = std::vector(count, 1)};
            auto enemies = sample::MusterEnemies(tables.master, battle, isBoss).enemy_list;
            // Sorted from the farthest to the nearest, that is by falling position_y. The scale
            // may then stay equal or grow, but not shrink.
            std::ranges::sort(enemies, std::greater(), &api::BattleEnemy::position_y);
            EXPECT_TRUE(std::ranges::is_sorted(enemies, {}, &api::BattleEnemy::scale));

            battle.leader_scale = 1.4f;
            // The leader is the first in the list as it was mustered, hence a fresh, unsorted one.
            EXPECT_EQ(sample::MusterEnemies(tables.master, battle, isBoss).enemy_list.at(0).scale, 1.4f);
        }
    }
}

// The sample's tables in the hands of the real rules: how hard the quests are for the party that a player starts with.
class SampleFights : public SampleBattles {
protected:
    struct Outcome {
        bool isCleared = false;
        float seconds = 0;
    };

    // The real rules read their tables from this global container, so it has to be filled before
    // any battle is built.
    SampleFights() {
        MountBuiltinArchives();
        MasterContainer::SetMasterPack(master);
    }

    // Brings every hero to the level, then fights the stages in order until one is not won. The
    // list has to end with the quest's last stage, as only that win brings the quest result.
    Outcome Play(int questId, std::initializer_list<int> stages, int level, Hands hands) {
        // This comes before SetOut: the heroes fought with are those the started map lists, with
        // the level they have by then.
        server.Change(client.userId, [&](sample::Player& player, sample::Possessions) {
            for (api::UserCharacter& character : player.characters) character.level = level;
        });
        const api::Map map = SetOut(questId);
        for (const auto& character : map.character_list) UserContainer::SetCharacter(character);
        for (const auto& guardian : map.guardian_list) UserContainer::SetGuardian(guardian);

        Outcome outcome;
        for (const int stageId : stages) {
            // Enter has already moved the clock by a minute, so the win is not refused however
            // fast the fight is computed.
            BattleContainer battle(MakeShared<api::BattleStage>(Enter(stageId)));
            battle.playerUserId = client.userId;
            outcome.seconds += FightItOut(battle, hands);
            const auto answer = End(BattleReport::End(battle));
            if (answer.battle_result->battle_result != BATTLE_RESULT::WIN) break;
            outcome.isCleared = bool(answer.quest_result);
        }
        return outcome;
    }
};

TEST_F(SampleFights, TheFirstQuestsAreShort) {
    // The limit is for both stages together. Even a player who does nothing clears quest 101
    // within 55 seconds.
    for (const auto [quest, boss, hands, seconds] :
         {std::tuple{101, 3, Hands::Idle, 55}, {101, 3, Hands::Auto, 20}, {102, 4, Hands::Auto, 35}}) {
        const Outcome outcome = Play(quest, {2, boss}, 1, hands);
        EXPECT_TRUE(outcome.isCleared) << quest;
        EXPECT_LT(outcome.seconds, seconds) << quest;
    }
}

// Stage 6 ends quest 104 and stage 9 ends quest 204. For the second, level 30 on auto play fails,
// and so does skill at level 5.
TEST_F(SampleFights, TheOwlYieldsToGrowthOrToTheGearAndTheDragonOnlyToBoth) {
    EXPECT_FALSE(Play(104, {2, 5, 6}, 1, Hands::Auto).isCleared);
    EXPECT_TRUE(Play(104, {2, 5, 6}, 30, Hands::Auto).isCleared);
    EXPECT_TRUE(Play(104, {2, 5, 6}, 8, Hands::Skilled).isCleared);

    EXPECT_FALSE(Play(204, {2, 5, 7, 9}, 30, Hands::Auto).isCleared);
    EXPECT_FALSE(Play(204, {2, 5, 7, 9}, 5, Hands::Skilled).isCleared);
    server.Change(client.userId, [](sample::Player& player, sample::Possessions owned) {
        for (const int summoned : {1012, 1032, 1052})
            owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = summoned, .number = 1});
        // Counts from the end of the list, where the three new heroes stand: id(3) is 1012, id(2)
        // is 1032 and id(1) is 1052.
        const auto id = [&](int fromEnd) { return (player.characters.end() - fromEnd)->user_character_id; };
        owned.FormParty(PARTY_TYPE::QUEST, 1,
                        {.main1_user_character_id = id(3),
                         .main2_user_character_id = id(2),
                         .main3_user_character_id = id(1),
                         .user_guardian_id = player.guardians.at(0).user_guardian_id});
    });
    // Play raises the new heroes to 30 too, since it sets the level of everybody the player owns.
    EXPECT_TRUE(Play(204, {2, 5, 7, 9}, 30, Hands::Skilled).isCleared);
}

} // namespace
} // namespace orvane::test
