// A clock that was wrong for a while and is right again: the operator's, or that of a player whose server is built in.

#include "game/server/requests/GachaRequests.h"
#include "game/server/requests/PvpRequests.h"
#include "game/server/requests/QuestRequests.h"
#include "game/server/requests/RewardRequests.h"
#include "sample/server/JapanTime.h"
#include "sample/server/Possessions.h"
#include "sample/server/arena/ChallengePoints.h"
#include "sample/server/rewards/Deeds.h"
#include "tests/sample/server/ServerClient.h"

namespace orvane::test {
namespace {

using namespace api;
using namespace CommonConstant;
using sample::daySeconds;
using sample::hourSeconds;

// Moves the server's clock by a year and back, with a day's play in between, and checks what the
// player then has and may do. The helpers read the state through requests, as a client would.
class WrongClock : public SampleServerTest {
protected:
    static constexpr int dailyDraw = 301;
    static constexpr std::int64_t year = 365 * daySeconds;

    WrongClock() {
        server.Change(client.userId, [](sample::Player& player, sample::Possessions) { player.freeQuartz = 100; });
        // The ticket is the second of the time-limited quests. SecondsOfTheTicket looks at the
        // same place, so both depend on the order in which the server lists them.
        ticket = client.Ask(QuestGetRequest{{QUEST_CATEGORY::TIME_LIMIT}}).user_quest.at(1).user_quest_id;
    }

    // Uses up all that time gives back.
    void PlayADay() {
        client.Login();
        client.Ask(BonusGetLoginRequest{});
        client.Ask(GachaPlayRequest{{dailyDraw, GACHA_PAYMENT_TYPE::FREE}});
        client.Ask(QuestBuyRequest{{ticket}});
        // Stamina and arena points are emptied in the record itself, dated by the server's present
        // clock, and a deed is noted so that the daily reward requested below has something to
        // count.
        server.Change(client.userId, [now = server.Time()](sample::Player& player, sample::Possessions) {
            player.stamina = 0;
            player.staminaTime = now;
            player.Area<sample::ChallengeLog>() = {.spent = PVP_POINT_MAX, .spentTime = now};
            sample::NoteDeed(player, now, {CHALLENGE_TYPE::CLEAR_QUEST, 101});
        });
        client.Ask(daily);
    }

    int SecondsOfTheTicket() {
        return client.Ask(QuestGetRequest{{QUEST_CATEGORY::TIME_LIMIT}}).user_quest.at(1).expiration_limit_sec;
    }
    bool MayDraw() {
        const auto offers = client.Ask(GachaGetRequest{}).user_gacha;
        return sample::RequireRow(offers, &UserGacha::gacha_id, dailyDraw).daily_gacha_flag != 0;
    }
    bool IsBonusDue() { return client.Ask(MypageGetRequest{}).login_bonus_flag; }
    std::size_t Presents() { return client.Ask(PresentGetRequest{}).user_present.size(); }
    int ArenaPoints() { return client.Ask(PvpTopRequest{}).pvp_top.pvp_point.pvp_point; }

    const ChallengeReceiveRewardRequest daily{{.category = CHALLENGE_CATEGORY::DAILY}};
    std::int64_t ticket = 0;
};

TEST_F(WrongClock, WhatHappenedInTheFutureCountsAsNow) {
    client.Ask(BonusGetLoginRequest{});
    const std::size_t presents = Presents();
    server.SetTime(testDate + year);
    // A year ahead the presents of the first day are no longer listed. They are back once the
    // clock is.
    EXPECT_EQ(Presents(), 0);
    PlayADay();
    server.SetTime(testDate); // Nine in the morning.
    EXPECT_GT(Presents(), presents) << "none is lost";
    EXPECT_EQ(client.HeaderBar().stamina.stamina, 0);
    EXPECT_EQ(ArenaPoints(), 0);
    EXPECT_FALSE(IsBonusDue());
    EXPECT_FALSE(MayDraw());
    EXPECT_GT(client.Refusal(daily), 0);
    // Half an hour from now, though the ticket was bought a year ahead.
    EXPECT_EQ(SecondsOfTheTicket(), 1800);

    server.AdvanceTime(2 * hourSeconds);
    // Recovery counts from the clock's return: 40 points in 7200 seconds are one in 180, unless
    // the maximum is lower.
    EXPECT_EQ(client.HeaderBar().stamina.stamina, std::min<std::int64_t>(40, client.HeaderBar().stamina.stamina_max));
    EXPECT_EQ(ArenaPoints(), 2);
    EXPECT_TRUE(IsBonusDue()) << "that of the afternoon";
    EXPECT_EQ(SecondsOfTheTicket(), 0);

    // Nineteen hours after nine in the morning it is four o'clock on the next day, and the free
    // draw is back.
    server.AdvanceTime(17 * hourSeconds);
    EXPECT_TRUE(MayDraw());
    // There is no expectation after this: the requests of a whole day have to go through once
    // more.
    PlayADay();
}

TEST_F(WrongClock, AFullPresentBoxLosesNothing) {
    constexpr int limit = PRESENT_BOX_LIMIT::UNOPENED;
    // Fills the box to its limit. A year ahead these presents are out of the way, so the login
    // bonus finds room, and on the return both are there together.
    server.Change(client.userId, [](sample::Player&, sample::Possessions owned) {
        for (int count = 0; count < limit; ++count)
            owned.PutInPresentBox({.type = RESOURCE_TYPE::MONEY, .number = 1}, "");
    });
    server.SetTime(testDate + year);
    client.Ask(BonusGetLoginRequest{});
    server.SetTime(testDate);
    EXPECT_GT(Presents(), limit);
}

TEST_F(WrongClock, AfterADayInThePastAllIsAsAfterALongAbsence) {
    client.Ask(BonusGetLoginRequest{});
    server.SetTime(testDate - year);
    // The day is played 364 days before the date on which the first bonus was received.
    server.AdvanceTime(daySeconds);
    PlayADay();
    const std::size_t presents = Presents();
    server.SetTime(testDate);
    // The way back to the present neither adds a present nor takes one away.
    EXPECT_EQ(Presents(), presents);
    EXPECT_EQ(client.HeaderBar().stamina.stamina, client.HeaderBar().stamina.stamina_max);
    EXPECT_EQ(ArenaPoints(), PVP_POINT_MAX);
    EXPECT_TRUE(IsBonusDue());
    PlayADay();
}

} // namespace
} // namespace orvane::test
