/*
 * Checks which quests are open and what beginning and finishing one does to the player. The first
 * group asks a server for lists and tickets; the second calls the rules directly on a player in
 * memory, so that it can set levels, tables and time by hand. A run there is always Begin, then
 * Finish, and both work on the same player, so rewards, clears and spent stamina carry over from
 * one run to the next within a test.
 */
#include "sample/server/quests/QuestRun.h"
#include "engine/data/Files.h"
#include "game/server/requests/QuestRequests.h"
#include "sample/server/battle/StageBattle.h"
#include "sample/server/quests/Helpers.h"
#include "sample/server/quests/QuestBook.h"
#include "tests/sample/server/SampleCallTest.h"
#include "tests/sample/server/ServerClient.h"
#include "tests/support/TestWorld.h"

namespace orvane::test {
namespace {

using namespace api;
using namespace CommonConstant;

class SampleQuests : public SampleServerTest {
protected:
    std::vector<UserQuest> List(int category) { return client.Ask(QuestGetRequest{{category}}).user_quest; }

    std::vector<int> IdsOf(int category) {
        std::vector<int> ids;
        for (const UserQuest& quest : List(category)) ids.push_back(quest.quest_id);
        return ids;
    }
};

TEST_F(SampleQuests, EachListHoldsWhatIsOpenToday) {
    EXPECT_EQ(IdsOf(QUEST_CATEGORY::MAIN), std::vector{101});
    EXPECT_EQ(IdsOf(QUEST_CATEGORY::EVENT), (std::vector{912, 901})); // It is a Monday.
    // From 9:00, when the clock starts, to 4:00 are 19 hours.
    EXPECT_EQ(List(QUEST_CATEGORY::EVENT).at(0).expiration_limit_sec, 19 * hour) << "the day ends at 4:00";

    // The id is kept past the change of day to show that a quest seen yesterday can no longer be
    // begun: Tuesday lists 913 in place of 912.
    const std::int64_t mondays = List(QUEST_CATEGORY::EVENT).at(0).user_quest_id;
    server.AdvanceTime(19 * hour);
    EXPECT_EQ(IdsOf(QUEST_CATEGORY::EVENT), (std::vector{913, 901}));
    EXPECT_GT(client.Refusal(QuestStaminaCheckRequest{{mondays}}), 0);
}

TEST_F(SampleQuests, ATicketIsPaidOnceAndRunsOut) {
    const std::int64_t dear = List(QUEST_CATEGORY::TIME_LIMIT).at(0).user_quest_id;
    const std::int64_t cheap = List(QUEST_CATEGORY::TIME_LIMIT).at(1).user_quest_id;
    // Before the ticket is bought the quest cannot be begun.
    EXPECT_GT(client.Refusal(QuestStaminaCheckRequest{{cheap}}), 0);

    const auto bought = client.Ask(QuestBuyRequest{{cheap}});
    // The ticket costs 1000 of the 5000 coins and lasts 1800 seconds. Buying it again while it
    // runs is refused, so it cannot be paid twice.
    EXPECT_EQ(bought.change_coin.coin, 4000);
    EXPECT_EQ(bought.user_quest.expiration_limit_sec, 1800);
    EXPECT_TRUE(client.Ask(QuestStaminaCheckRequest{{cheap}}).begin_flag);
    EXPECT_GT(client.Refusal(QuestBuyRequest{{cheap}}), 0);
    EXPECT_EQ(client.Refusal(QuestBuyRequest{{dear}}), ERROR_CODE::SHORT_MONEY);

    // Exactly at 1800 seconds the ticket is over. The quest stays in the list with no time left,
    // and the coins do not change.
    server.AdvanceTime(1800);
    EXPECT_EQ(List(QUEST_CATEGORY::TIME_LIMIT).at(1).expiration_limit_sec, 0);
    EXPECT_GT(client.Refusal(QuestStaminaCheckRequest{{cheap}}), 0);
    EXPECT_EQ(client.HeaderBar().coin, 4000);
}

// The rules of a run, called as the map and the battle call them.
class SampleQuestRun : public SampleCallTest {
protected:
    SampleQuestRun() { accounts.Save(call.player); }

    // Gives a reference into the player's own list, so a test can change the quest through it. It
    // must not be kept across a call that may add quests.
    sample::OpenQuest& Quest(int questId) {
        return sample::RequireRow(call.player.quests, &sample::OpenQuest::quest_id, questId);
    }
    sample::BegunQuest Begin(int questId) {
        return sample::BeginQuest(call, {.user_quest_id = Quest(questId).user_quest_id});
    }

    // With the first character alone.
    sample::QuestEnd Finish(int invincibleTime, std::vector<TreasureBox> boxes = {}) {
        const PartyCharacter leader{.user_character_id = call.player.characters.at(0).user_character_id};
        const MapPlayer side{.user_id = call.player.id,
                             .invincible_time = invincibleTime,
                             .party_list = {{.main_character_list = {leader}, .sortie_flag = true}}};
        return sample::FinishQuest(call, {.player_list = {side}, .treasure_box_list = std::move(boxes)});
    }

    // One flag for each mission: 0 is still open, 1 was cleared by this run and 2 by an earlier
    // one.
    static std::vector<int> MissionFlags(const QuestResult& result) {
        std::vector<int> flags;
        for (const UserQuestMission& mission : result.user_quest.user_quest_mission)
            flags.push_back(mission.clear_flag);
        return flags;
    }
};

TEST_F(SampleQuestRun, TheWayThereTellsTheStoryAfterABreakAndAdviceAfterADefeat) {
    // Beginning again without finishing counts as giving up, and each further attempt gets the
    // next piece of advice. A finished quest ends that, so 102 begins with none.
    EXPECT_EQ(Begin(101).synopsisId, 0);
    EXPECT_EQ(Begin(101).synopsisId, 101); // The first was given up.
    EXPECT_EQ(Begin(101).synopsisId, 102);
    Finish(0);
    EXPECT_EQ(Begin(102).synopsisId, 0);
    Finish(0);
    // Four hours without play are a break long enough for the story to be told again.
    call.now += 4 * 60 * 60;
    EXPECT_EQ(Begin(103).synopsisId, 3);
}

TEST_F(SampleQuestRun, TheTablesMayChangeUnderAnOpenQuest) {
    auto& event = sample::RequireRow(tables.master.master_quest, &CacheMasterQuest::quest_id, 901);
    event.end = call.now + 40 * 24 * 60 * 60; // Beyond the end of the month.
    // Stands for missions that the open quest does not know yet; listing it must fill in all
    // three.
    Quest(901).user_quest_mission.clear();
    const std::vector<UserQuest> listed = sample::QuestBook(call).List(QUEST_CATEGORY::EVENT);
    const UserQuest& quest = sample::RequireRow(listed, &UserQuest::quest_id, 901);
    // One second more than the distance to the end, because the last second still belongs to the
    // event.
    EXPECT_EQ(quest.expiration_limit_sec, 40 * 24 * 60 * 60 + 1);
    EXPECT_EQ(quest.user_quest_mission.size(), 3u);

    // The player still has the quest, but without its row in the tables it has to drop out of the
    // list without an error.
    std::erase_if(tables.master.master_quest, [](const CacheMasterQuest& row) { return row.quest_id == 901; });
    EXPECT_EQ(sample::QuestBook(call).List(QUEST_CATEGORY::EVENT).size(), listed.size() - 1);
}

TEST_F(SampleQuestRun, TheHelpersOwnerIsToBeFollowedOnlyWhileThatIsPossible) {
    const auto ownerAfterAQuest = [&] {
        const std::int64_t helper = sample::OfferedHelpers(call).back().helper.helper_character_id;
        sample::BeginQuest(call, {.helper_character_id = helper, .user_quest_id = Quest(101).user_quest_id});
        return Finish(0).quest_result->helper_friend.follow_user_id;
    };
    EXPECT_EQ(ownerAfterAQuest(), 12);
    // Ten follows fill the list. The owner, 12, is not among them, so it is the full list that
    // makes the answer 0.
    call.player.follows = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10};
    EXPECT_EQ(ownerAfterAQuest(), 0);
}

TEST_F(SampleQuestRun, FirstClearAndMissionsPayOnce) {
    Begin(101);
    // The start costs 3 of 20 stamina.
    EXPECT_EQ(call.player.stamina, 17);
    const sample::QuestEnd first = Finish(0);
    EXPECT_EQ(MissionFlags(*first.quest_result), (std::vector{1, 0, 0}));
    // Six gems raise the balance from 50 to 56.
    EXPECT_EQ(first.quest_result->reward_clear_gem.number, 5 + 1);
    EXPECT_EQ(first.change_result->change_currency->balance, 56);
    EXPECT_EQ(first.change_result->change_coin->coin, 5300);
    EXPECT_EQ(first.update_user.user_material_list.at(0).number, 2);
    // Finding quest 102 at all shows that the clear has opened it; the flag shows that it is not
    // cleared itself.
    EXPECT_EQ(Quest(102).clear_flag, 0);
    // The run is over, so finishing it a second time has nothing to pay for.
    EXPECT_THROW(Finish(0), sample::Rejection);

    Begin(101);
    // Together with the time passed to Finish, this meets the two missions that were left. They
    // pay 3 more, and a third run pays nothing.
    sample::NoteFeats(call, 1, 0);
    const sample::QuestEnd second = Finish(1);
    EXPECT_EQ(MissionFlags(*second.quest_result), (std::vector{2, 1, 1}));
    EXPECT_EQ(second.quest_result->reward_mission_list.back().mission_id, 0);
    EXPECT_EQ(call.player.freeQuartz, 56 + 3);

    Begin(101);
    EXPECT_TRUE(Finish(1).quest_result->reward_mission_list.empty());
    EXPECT_EQ(call.player.freeQuartz, 56 + 3);
}

TEST_F(SampleQuestRun, ExperienceRaisesTheRankAndUpgradesTheSupportAction) {
    call.player.exp = 50;
    call.player.characters.at(0).level = 4;
    call.player.characters.at(0).exp = 639;
    Begin(101);
    const Shared<QuestResult> result = Finish(0).quest_result;

    const LevelUpUser& user = result->levelup_user;
    // The quest gives 20 experience. The result counts from the very beginning, 70 between 60 and
    // 160, while the player keeps only what lies above the start of the rank, 70 less 60.
    EXPECT_EQ((std::array{user.level, user.exp, user.exp_min, user.exp_max}), (std::array{2, 70, 60, 160}));
    EXPECT_EQ(call.player.exp, 10);
    EXPECT_EQ(call.player.stamina, 21);
    EXPECT_EQ(result->levelup_character.at(0).level, 5);
    EXPECT_EQ(result->levelup_character.at(0).support_action_id, 11);

    // At the highest rank further experience must neither raise it nor run past the end of the
    // bar.
    call.player.rank = 50;
    call.player.exp = 2019;
    Begin(101);
    const LevelUpUser top = Finish(0).quest_result->levelup_user;
    EXPECT_EQ(top.level, 50);
    EXPECT_EQ(top.exp, top.exp_max);
}

TEST_F(SampleQuestRun, RewardsBeyondAllMeasureStopAtTheMostThatAnybodyCanHave) {
    const auto file = TestFolder() / "quest_reward.tsv";
    // The two rows of the same type add up to 4,000,000,000, more than a 32-bit int can hold, so
    // the sum has to be limited before it is stored.
    constexpr auto rows = "quest_id\ttype\tnumber\n101\t2\t2000000000\n101\t2\t2000000000\n101\t1\t2000000000\n";
    Files::Write(file, rows).value();
    tables.Read(file).value();
    Begin(101);
    EXPECT_EQ(Finish(0).quest_result->reward_clear_gem.number, 999'999'999);
    EXPECT_EQ(std::pair(call.player.freeQuartz, call.player.coin), std::pair(999'999'999, 999'999'999));
}

TEST_F(SampleQuestRun, AFullWeaponBoxSendsFindsToThePresents) {
    // The limit equals what is owned, so there is no room for a single weapon.
    call.player.weaponLimit = static_cast<int>(call.player.weapons.size());
    Begin(101);
    const sample::QuestEnd end = Finish(0, {{.treasure_box_type = TREASURE_BOX_TYPE::NORMAL,
                                             .treasure_box_rarity = TREASURE_BOX_RARITY::WOOD,
                                             .number = 150}});
    // The result still tells of all 150 finds, although the weapons among them went to the
    // presents and not to the player's list.
    EXPECT_EQ(end.quest_result->reward_treasure_list.size(), 150);
    EXPECT_TRUE(end.update_user.user_weapon_list.empty());
    EXPECT_EQ(call.player.presents.at(0).resource_type, RESOURCE_TYPE::WEAPON);
}

TEST_F(SampleQuestRun, APresentTellsOnceThatThePassagesOfTheStoryHaveOpened) {
    for (int time = 0; time < 2; ++time) {
        Begin(101);
        Finish(0);
        // The first clear puts the present there and the second must not add another.
        ASSERT_EQ(call.player.presents.size(), 1u);
    }
    EXPECT_EQ(call.player.presents.at(0).description, "ノベル「はじまりの朝」が読めます。");
}

TEST_F(SampleQuestRun, AUnitThatThePlayerHasIsReportedAsItsMaterial) {
    // Owning the guardian beforehand turns the last reward of the quest into material, and the
    // result has to name what was really given.
    call.Owned().Receive({.type = RESOURCE_TYPE::GUARDIAN, .id = 2, .number = 1});
    Begin(901);
    const RewardArray reward = Finish(0).quest_result->reward_list.back();
    EXPECT_EQ(reward.type, RESOURCE_TYPE::MATERIAL);
    EXPECT_EQ(reward.id, 4002);
}

TEST_F(SampleQuestRun, AStartNeedsItsHelperAndTheStamina) {
    const std::int64_t id = Quest(101).user_quest_id;
    // No helper with this id was offered, so the start is rejected while there is still enough
    // stamina.
    EXPECT_THROW(sample::BeginQuest(call, {101, 12345, id}), sample::Rejection);
    // One point less than the 3 that the quest costs.
    call.player.stamina = 2;
    EXPECT_THROW(Begin(101), sample::Rejection);
}

} // namespace
} // namespace orvane::test
