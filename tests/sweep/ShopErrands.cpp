/*
 * Describes three purchases in the shop as errands, each checked on the server afterwards so that
 * nothing is paid for twice. An errand joins a starting state, a walk of taps up to the text that
 * confirms the purchase, and a check. Because a walk may be broken off anywhere, the checks accept
 * both a purchase that went through and one that never happened, but nothing in between.
 */
#include "game/data/user/UserContainer.h"
#include "game/waiting/quartz/PaidReceipt.h"
#include "sample/server/arena/ChallengePoints.h"
#include "tests/journeys/waiting/QuartzStore.h"
#include "tests/sweep/Errand.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

void GiveQuartz(sample::Player& player, sample::Possessions) {
    player.freeQuartz = 50;
}

void BuyRoom(Journey&) {
    UserContainer::SetWeaponUpperLimit(0);
    JumpTo("ShopScene");
    Tap("BtnWeaponExpand");
    Tap("OKButton");
    RunUntil(Shown("MaxWpLimText"));
}

void RoomIsPaidOnceIfAtAll(Journey& journey) {
    const sample::Player player = journey.OnServer();
    EXPECT_LE(player.weaponLimit, 105);
    // Room and price must move together: a limit of 105 goes with 50 - 10 = 40 quartz, any lower
    // limit with the untouched 50. Paying twice for one extension would leave 30 and fail.
    EXPECT_EQ(player.freeQuartz, player.weaponLimit == 105 ? 40 : 50);
}

void SpendChallengePoints(Journey& journey) {
    const sample::ChallengeLog allSpent{CommonConstant::PVP_POINT_MAX, journey.Server().Time()};
    journey.ChangeOnServer(
        [&](sample::Player& player, sample::Possessions) { player.Area<sample::ChallengeLog>() = allSpent; });
}

void BuyChallengePoints(Journey&) {
    Tap("BtnPvP");
    Tap("YesButton");
    RunUntil(Reads("全回復しました"));
}

void BuyQuartz(Journey&) {
    OpenQuartzStore();
    PassAgeCheck("1990");
    Order(2);
    RunUntil(Reads("購入が完了しました"));
}

void WhatWasPaidForIsBookedOnceByTheNextVisit(Journey& journey) {
    const bool isOwed = !PaidReceipt::Unbooked().empty();
    // Both facts are read before the store is opened again, since that visit may book the receipt
    // and make calls of its own.
    const bool wasPaid = isOwed || CountCalls(journey.Server(), "currency/buy") > 0;
    if (isOwed) {
        OpenQuartzStore();
        RunUntil(Reads("購入が完了しました"));
    }
    // A pack booked twice would show as double paidInAPack, one that was lost as 0.
    EXPECT_EQ(journey.OnServer().paidQuartz, wasPaid ? paidInAPack : 0);
    EXPECT_TRUE(IsEverythingBooked());
}

// GiveQuartz sets the balance of 50 that the first two checks count from; for the challenge points
// at most one quartz may be gone, hence 49.
const Errands shopErrands{{.name = "BuyRoomForWeapons",
                           .start = {.prepare = GiveQuartz},
                           .walk = BuyRoom,
                           .asks = {"weapon/get", "weapon/buy_possession"},
                           .wayHome = {.buttons = {"CancelButton", "NoButton"}},
                           .check = RoomIsPaidOnceIfAtAll},
                          {.name = "BuyChallengePointsInTheShop",
                           .start = {.scene = "ShopScene", .prepare = GiveQuartz},
                           .setOut = SpendChallengePoints,
                           .walk = BuyChallengePoints,
                           .asks = {"pvp/top", "pvp/buy_point"},
                           .wayHome = {.buttons = {"NoButton"}},
                           .check = [](Journey& journey) { EXPECT_GE(journey.OnServer().freeQuartz, 49); }},
                          {.name = "BuyQuartz",
                           .walk = BuyQuartz,
                           .asks = {"currency/get", "currency/issue_transaction", "currency/buy"},
                           .endsTheClient = true,
                           .wayHome = {.buttons = {"CloseButton"}},
                           .check = WhatWasPaidForIsBookedOnceByTheNextVisit}};

} // namespace

} // namespace orvane::test
