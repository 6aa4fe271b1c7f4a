/*
 * Checks how missions count deeds and pay out, and how the present box expires, fills up and is
 * emptied. Most tests send requests as a player would, while deeds and gifts can also be put
 * straight into the stored player. Time moves only when a test advances the server's clock, so
 * daily resets and expiry can be checked to the second. Expected coins build on the 5000 that a
 * new account holds.
 */
#include "engine/data/Folders.h"
#include "game/server/requests/CharacterRequests.h"
#include "game/server/requests/FriendRequests.h"
#include "game/server/requests/GachaRequests.h"
#include "game/server/requests/RewardRequests.h"
#include "sample/server/Possessions.h"
#include "sample/server/Rows.h"
#include "sample/server/rewards/Deeds.h"
#include "sample/server/rewards/MissionBook.h"
#include "tests/sample/server/ServerClient.h"

namespace orvane::test {
namespace {

using namespace api;
using namespace CommonConstant;

class SampleRewards : public SampleServerTest {
protected:
    // -1 when it is not listed.
    int ProgressOf(int challengeId) {
        // The list is kept in a local because the row found is a pointer into it.
        const auto missions = client.Ask(ChallengeGetRequest{}).user_challenge;
        const UserChallenge* mission = sample::FindRow(missions, &UserChallenge::challenge_id, challengeId);
        return mission ? mission->progress : -1;
    }
    void Do(sample::Deed deed) {
        // The server's time is read when the lambda is made, before Change runs it.
        server.Change(client.userId, [&, now = server.Time()](sample::Player& player, sample::Possessions) {
            sample::NoteDeed(player, now, deed);
        });
    }
};

TEST_F(SampleRewards, DrawsGrowthAndFollowsAdvanceMissionsAndTheBadge) {
    EXPECT_EQ(client.HeaderBar().challenge_count, 0);
    const std::int64_t character = server.PlayerWith(client.userId).characters.at(0).user_character_id;
    client.Ask(GachaPlayRequest{{101, GACHA_PAYMENT_TYPE::FREE}});
    client.Ask(CharacterAddExpRequest{{character, {{1001, 1}}}});
    client.Ask(FriendAddFollowRequest{{1}});
    // Each of the three calls completes one mission, and the badge then counts the three together.
    EXPECT_EQ((std::array{ProgressOf(40), ProgressOf(104), ProgressOf(60)}), (std::array{1, 1, 1}));
    EXPECT_EQ(client.HeaderBar().challenge_count, 3);
}

TEST_F(SampleRewards, ADailyMissionIsRewardedOnceADayAndBeginsAgainAtFour) {
    const ChallengeReceiveRewardRequest daily{{.category = CHALLENGE_CATEGORY::DAILY}};
    Do({CHALLENGE_TYPE::CLEAR_QUEST, 101});
    // The 5000 coins of a new account and 1000 of reward make 6000. Asking again is refused, since
    // nothing is left to collect.
    EXPECT_EQ(client.Ask(daily).coin, 6000);
    EXPECT_GT(client.Refusal(daily), 0);
    // The clock starts at 9:00, so 19 hours lead to 4:00 and this stops one second before. Mission
    // 101 has been paid and is off the list, while the other two keep their progress.
    server.AdvanceTime(19 * hour - 1);
    EXPECT_EQ((std::array{ProgressOf(101), ProgressOf(102), ProgressOf(105)}), (std::array{-1, 1, 1}));

    server.AdvanceTime(1);
    // At four the daily missions are back at 0, mission 101 among them. Mission 20 is not daily
    // and keeps its 1, which the next clear raises to 2.
    EXPECT_EQ((std::array{ProgressOf(101), ProgressOf(102), ProgressOf(20)}), (std::array{0, 0, 1}));
    Do({CHALLENGE_TYPE::CLEAR_QUEST, 102});
    EXPECT_EQ(client.Ask(daily).user_challenge_history.size(), 2u);
    EXPECT_EQ(ProgressOf(20), 2);
}

TEST_F(SampleRewards, AMissionIsNewForOneVisit) {
    const auto countNew = [](const auto& answer) {
        return std::ranges::count(answer.user_challenge, 1, &UserChallenge::new_flag);
    };
    Do({CHALLENGE_TYPE::FOLLOW_USER});
    const auto first = client.Ask(ChallengeGetRequest{});
    EXPECT_EQ(countNew(first), std::ssize(first.user_challenge));
    client.Ask(ChallengeRemoveNewFlagRequest{{1}});
    // Removing the flags does not show at once: this answer still has them, less the one of
    // mission 60, whose reward is taken here. The next listing has none.
    EXPECT_EQ(countNew(client.Ask(ChallengeReceiveRewardRequest{{60}})), countNew(first) - 1);
    EXPECT_EQ(countNew(client.Ask(ChallengeGetRequest{})), 0);
}

TEST_F(SampleRewards, EveryRewardOfTheTableCanBeHandedOver) {
    const auto tables = sample::Tables::Load(Folders::Content() / "tables").value();
    // A copy of the stored player, so nothing received here reaches the server.
    sample::Player player = server.PlayerWith(client.userId);
    sample::Possessions owned(player, tables, testDate);
    // The player gets each character first, so that the rewards are also tried on somebody who
    // already has them all.
    for (const auto& character : tables.master.master_character)
        owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = character.character_id, .number = 1});
    const sample::MissionBook book(player, tables, testDate);
    // Without this an empty book would let the loop pass with nothing checked.
    ASSERT_FALSE(book.All().empty());
    for (const sample::Mission& mission : book.All())
        EXPECT_NO_THROW(owned.Receive(mission.Reward())) << mission.row.name;
}

TEST_F(SampleRewards, PresentsExpireAndTheHistoryKeepsFifty) {
    const auto give = [&](int count) {
        server.Change(client.userId, [&](sample::Player&, sample::Possessions owned) {
            for (int given = 0; given < count; ++given)
                owned.PutInPresentBox({.type = RESOURCE_TYPE::MONEY, .number = 1}, "");
        });
    };
    give(3);
    // After exactly 30 days the first three presents are gone, so the badge counts only the 60
    // given afterwards.
    server.AdvanceTime(30 * 24 * hour);
    give(60);
    EXPECT_EQ(client.HeaderBar().present_count, 60);
    const auto answer = client.Ask(PresentReceiveRequest{});
    // Sixty presents of one coin raise 5000 to 5060 and leave the box empty, but the history keeps
    // only 50 of them.
    EXPECT_EQ((std::array{answer.receive_count, answer.coin, answer.present_count}), (std::array{60, 5060, 0}));
    EXPECT_EQ(answer.user_present_history.size(), 50u);
}

TEST_F(SampleRewards, AFullBoxLosesNothingThatWasPaidForEarnedOrGiven) {
    const auto tables = sample::Tables::Load(Folders::Content() / "tables").value();
    // Totals by type and id of what the box owes the player. Numbers are compared instead of
    // presents, because a full box may join several gifts into one.
    std::map<std::pair<int, int>, int> due;
    const auto expect = [&](const std::vector<RewardArray>& gifts) {
        for (const RewardArray& gift : gifts) due[{gift.type, gift.id}] += gift.number;
    };
    const auto give = [&](const sample::Gift& gift, const std::string& reason) {
        server.Change(client.userId, [&](sample::Player&, sample::Possessions owned) {
            owned.PutInPresentBox(gift, reason);
            // Describe turns the gift into the type and id under which the totals are kept.
            expect({owned.Describe(gift)});
        });
    };
    // Owning each character makes the draws yield duplicates with their overlap items, and the
    // quartz lets all forty draws be paid.
    server.Change(client.userId, [&](sample::Player& player, sample::Possessions owned) {
        for (const auto& character : tables.master.master_character)
            owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = character.character_id, .number = 1});
        player.freeQuartz = 100'000;
    });

    give({.type = RESOURCE_TYPE::WEAPON, .id = 8, .number = 1}, "クエストの報酬です。");
    for (int draw = 0; draw < 40; ++draw) {
        const auto drawn = client.Ask(GachaPlayRequest{{102, GACHA_PAYMENT_TYPE::FREE}});
        expect(drawn.bonus_item_list);
        for (const GachaResult& result : drawn.gacha_result) expect(result.overlap_item_list);
    }
    expect({client.Ask(BonusGetLoginRequest{}).login_bonus.morning_list.at(0).reward});
    // A different reason each time gives 300 separate presents, enough to push the box over its
    // limit.
    for (int stranger = 0; stranger < 300; ++stranger)
        give({.type = RESOURCE_TYPE::MONEY, .number = 10}, fmt::format("P{}さんからのエールです。", stranger));
    // Counting from 1 adds 149 swords to the one given before the draws, 150 in all.
    for (int count = 1; count < 150; ++count)
        give({.type = RESOURCE_TYPE::WEAPON, .id = 8, .number = 1}, "クエストの報酬です。");

    const auto box = client.Ask(PresentGetRequest{}).user_present;
    // Beyond the limit there may be at most one further present for each kind of resource, so the
    // box stays bounded however much is given.
    EXPECT_LT(box.size(), PRESENT_BOX_LIMIT::UNOPENED + due.size());
    std::map<std::pair<int, int>, int> held;
    for (const UserPresent& present : box) held[{present.resource_type, present.resource_id}] += present.number;
    // Equality works both ways: nothing is lost and nothing is given twice.
    EXPECT_EQ(held, due);

    // Of 150 swords in one present, as many come as there is room for.
    const auto received = client.Ask(PresentReceiveRequest{});
    EXPECT_EQ(received.receive_error_code, ERROR_CODE::WEAPON_POSSESSION_LIMIT);
    const int room = 100 - static_cast<int>(server.PlayerWith(client.userId).weapons.size());
    // The weapon limit is 100, and receiving must have used all of it.
    EXPECT_EQ(room, 0);
    int swordsLeft = 0;
    for (const UserPresent& present : received.user_present) swordsLeft += present.number;
    // The swords left and the swords received must add up to 150. Any other present still in the
    // box would break the sum, so this also shows that the rest was handed over.
    EXPECT_EQ(swordsLeft + std::ssize(received.update_user.user_weapon_list), 150);
    EXPECT_GT(client.Ask(PresentReceiveRequest{}).receive_error_code, 0);
}

} // namespace
} // namespace orvane::test
