/*
 * Plays the purchase of Quartz for money from the product list to the server's books, with the age
 * check, the limits and the payments that go astray. Each test opens the list, orders, and then
 * compares what the player reads with what the server holds and whether a receipt is left over. A
 * payment turns into Quartz by the call currency/buy, and its receipt is kept until that has
 * succeeded. Tests that steer the payment itself replace the store before they open the list.
 */
#include "engine/scene/World.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/user/PlayerInfo.h"
#include "game/framework/purchase/InAppPurchase.h"
#include "game/waiting/quartz/QuartzPurchasePlatformBase.h"
#include "tests/journeys/waiting/QuartzStore.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

using Decision = LocalBilling::Decision;

class QuartzJourney : public testing::Test {
protected:
    // Asks the server and not the client, and counts paid Quartz without the free ones: a pack of
    // 20 and 2 adds 20.
    int Paid() const { return journey.OnServer().paidQuartz; }

    // Waits until the list is back, so that the next order can be tapped at once.
    static void AcceptThanks() {
        RunUntil(Reads("購入が完了しました"));
        Tap("OkButton");
        RunUntil(Shown("ProductPanel"));
    }

    // Three things must hold together before the next tap: the words are gone, the list is shown
    // and input is free again.
    static void Dismiss(std::string words, std::string_view button) {
        RunUntil(Reads(words));
        Tap(button);
        RunUntil({"the message is gone", [&] { return !Reads(words) && Shown("ProductPanel") && PlayerMayAct(); }});
    }

    Journey journey{Start{}};
};

TEST_F(QuartzJourney, AnAdultGivesTheirAgeOnceAndBuys) {
    OpenQuartzStore();
    CalmPicture("shop_products");
    Tap("Content/2");
    FillIn("YearInputField", "2x031");
    Tap("OkButton");
    RunUntil(Reads("正しい値を入力"));
    CalmPicture("shop_age");
    FillIn("YearInputField", "1990");
    // Typing a new year takes the complaint away before OkButton is tapped again.
    EXPECT_FALSE(Reads("正しい値を入力"));
    Tap("OkButton");
    // An age depends on the date: 40 for the year 1990 holds while the game's clock stands in 2030
    // or 2031.
    RunUntil(Reads("40歳"));
    EXPECT_TRUE(
        Reads("■16歳未満・・・月間 5,000円まで。\n■20歳未満・・・月間 20,000円まで。\n■20歳以上・・・課金制限なし。"));
    CalmPicture("shop_age_confirm");
    // Cancelling leads back to the entry with the year kept. The first OkButton after it leaves
    // the entry, the second one the confirmation.
    Tap("CancelButton");
    EXPECT_TRUE(Reads("1990"));
    Tap("OkButton");
    Tap("OkButton");

    Order(1);
    RunUntil(Reads("クォーツ5個\nです"));
    CalmPicture("shop_thanks");
    AcceptThanks();
    EXPECT_EQ(Paid(), 5);
    EXPECT_EQ(GlobalMemoryData::Player().header.quartz_charge, 5);
    EXPECT_TRUE(IsEverythingBooked());

    // Product 1 may be bought once, so the second tap meets the limit instead of the question.
    Tap("Content/1");
    Dismiss("購入回数の上限", "OkButton");
    Tap("Base/CloseButton");
    AwaitNoDialog();
    OpenQuartzStore();
    // Order taps YesButton right after the product, so this also shows that the age is not asked
    // again. 5 and 20 make 25.
    Order(2);
    AcceptThanks();
    EXPECT_EQ(Paid(), 5 + paidInAPack);
}

TEST_F(QuartzJourney, AChildStaysBelowTheMonthlyLimitEvenIfTheClientIsMisled) {
    OpenQuartzStore();
    PassAgeCheck("2016");
    Order(4);
    AcceptThanks();
    Tap("Content/4");
    RunUntil(Reads("今月の課金上限"));
    CalmPicture("shop_limit");
    Dismiss("今月の課金上限", "OkButton");
    // The client knew the birthday and refused by itself, so no second transaction was asked for.
    EXPECT_EQ(CountCalls(journey.Server(), "issue_transaction"), 1);

    Tap("Base/CloseButton");
    AwaitNoDialog();
    // Makes the client take the child for an adult. Now it does ask for a transaction, the count
    // rises to 2, and the server is the one that refuses, leaving the 125 of the first purchase.
    journey.Server().AmendNext("currency/get", R"({"birthday": "1990-01-01"})");
    OpenQuartzStore();
    Tap("Content/4");
    Dismiss("今月の課金上限", "OkButton");
    EXPECT_EQ(CountCalls(journey.Server(), "issue_transaction"), 2);
    EXPECT_EQ(Paid(), 125);
}

TEST_F(QuartzJourney, AWeeklyOfferComesBackAfterAWeek) {
    OpenQuartzStore();
    PassAgeCheck("1990");
    RunUntil(PlayerMayAct());
    Drag(*World::Current().FindActive("ProductPanel/Scroll View"), {0, 200}, 10); // It stays there between purchases.
    StepSeconds(1);
    for (int bought = 0; bought < 3; ++bought) {
        Order(5);
        AcceptThanks();
    }
    Tap("Content/5");
    Dismiss("購入回数の上限", "OkButton");
    // 604800 seconds, a whole week, after which the three purchases no longer count. The fourth
    // brings the sum to 4 * 250 = 1000.
    journey.Server().AdvanceTime(7 * 24 * 60 * 60);
    Order(5);
    AcceptThanks();
    EXPECT_EQ(Paid(), 4 * 250);
}

TEST_F(QuartzJourney, TheLegalPageOpensOverTheList) {
    OpenQuartzStore();
    Tap("LegalButton");
    RunUntil(Shown("CommonDialogWebView"));
    CalmPicture("shop_legal");
    Tap("CommonDialogWebView/CloseButton");
    RunUntil(Gone("CommonDialogWebView"));
    EXPECT_TRUE(Shown("ProductPanel"));
}

TEST_F(QuartzJourney, WhatIsCancelledOrFailsIsNotBooked) {
    LocalBilling& till = ReplaceStore();
    OpenQuartzStore();
    PassAgeCheck("1990");
    Tap("Content/2");
    Dismiss("を購入します。", "NoButton");
    for (const auto& [decision, words] :
         {std::pair{Decision::Cancel, "決済をキャンセルしました"}, {Decision::Decline, "決済に失敗しました"}}) {
        till.decision = decision;
        Order(2);
        Dismiss(words, "YesButton");
    }

    // The store no longer knows product 2, so the order fails after the question. With the empty
    // list below, the tap on the product already ends in the failure, which is why Order is not
    // used there.
    QuartzPurchasePlatformBase::SetProductForEditor({{.product_id = "another"}});
    Order(2);
    Dismiss("決済に失敗しました", "YesButton");
    QuartzPurchasePlatformBase::SetProductForEditor({});
    Tap("Content/2");
    Dismiss("決済に失敗しました", "YesButton");
    EXPECT_EQ(CountCalls(journey.Server(), "currency/buy"), 0);
    EXPECT_TRUE(IsEverythingBooked());
}

TEST_F(QuartzJourney, APaymentThatComesAfterThePlayerGaveUpIsBookedUnderItsOwnTransaction) {
    LocalBilling& till = ReplaceStore();
    till.decision = Decision::Undecided;
    OpenQuartzStore();
    PassAgeCheck("1990");
    Order(2);
    Dismiss("を購入します。", "NoButton");
    // The payment goes through after the player left the question. The following order ends in one
    // thanks, and 20 paid Quartz are booked, not 40.
    till.decision = Decision::Buy;
    Step(3);

    Order(2);
    AcceptThanks();
    EXPECT_EQ(Paid(), paidInAPack);
    EXPECT_TRUE(IsEverythingBooked());
}

TEST_F(QuartzJourney, APaymentThatOnlyTheStoreKnowsOfIsBookedAfterARestart) {
    LocalBilling& till = ReplaceStore();
    till.decision = Decision::Undecided;
    OpenQuartzStore();
    PassAgeCheck("1990");
    Order(2);
    Step(3);
    till.decision = Decision::Buy;
    till.Update(); // The client ends before it takes another step.
    // The settings must hold nothing yet, or the booking after the restart could come from them
    // and not from the store.
    ASSERT_EQ(AppLocalSettings::GetPurchaseReceipt(), "");

    journey.Restart();
    WalkHome();
    OpenQuartzStore();
    // No order precedes this: opening the list is enough to book what the store still holds.
    AcceptThanks();
    EXPECT_EQ(Paid(), paidInAPack);
    EXPECT_TRUE(IsEverythingBooked());
}

TEST_F(QuartzJourney, ARefusedReceiptIsKeptAndDoesNotBarTheList) {
    OpenQuartzStore();
    PassAgeCheck("1990");
    // The buying call is refused twice in a row, and each refusal brings up an ErrorPanel of its
    // own.
    for (int refusals = 0; refusals < 2; ++refusals) journey.Server().FailNext("currency/buy", Failure::Refused);
    Order(2);
    for (int refusals = 0; refusals < 2; ++refusals) {
        RunUntil(Shown("ErrorPanel"));
        Tap("OkButton");
        RunUntil(Gone("ErrorPanel"));
    }
    Tap("Base/CloseButton");
    AwaitNoDialog();
    const std::string receipt = AppLocalSettings::GetPurchaseReceipt();
    const std::string transaction = AppLocalSettings::GetPurchaseTransactionId();
    EXPECT_EQ(Paid(), 0);

    // The second time is a client that ended between the server's answer and forgetting the receipt.
    for (int visit = 0; visit < 2; ++visit) {
        OpenQuartzStore();
        AcceptThanks();
        EXPECT_EQ(Paid(), paidInAPack);
        EXPECT_TRUE(IsEverythingBooked());
        Tap("Base/CloseButton");
        AwaitNoDialog();
        // Puts the booked receipt back for the next visit. The server has seen its transaction by
        // then, so the sum must stay at 20 although the player is thanked again.
        AppLocalSettings::SavePurchaseReceipt(receipt);
        AppLocalSettings::SavePurchaseTransactionId(transaction);
    }
}

} // namespace
} // namespace orvane::test
