/*
 * Follows purchases of paid Quartz from the wish to the booking. Issue gets a transaction from the
 * server, Pay has a local store make a receipt for it, and a CurrencyBuyRequest hands in both. The
 * tests vary one of these steps, such as the product, the key, the account or the time, and then
 * compare the refusal, the month's total or the Quartz in the server's record.
 */
#include "engine/platform/LocalBilling.h"
#include "game/framework/purchase/BillingInAppWrapper.h"
#include "game/server/requests/CurrencyRequests.h"
#include "sample/server/Possessions.h"
#include "tests/sample/server/ServerClient.h"
#include "tests/support/Veteran.h"

namespace orvane::test {
namespace {

using namespace api;
using CommonConstant::ERROR_CODE;

struct Product {
    int id;
    const char* name; // The store's.
};

class CurrencyCalls : public SampleServerTest, public Owner {
protected:
    static constexpr Product first{1, "orvane.quartz.5"}; // 5 paid Quartz for 120 yen, once for an account.
    static constexpr Product medium{3, "orvane.quartz.50"};
    static constexpr Product large{4, "orvane.quartz.125"}; // 3,000 yen.

    // The first valid birthday an account sends stays in force, so the default makes an adult only
    // of an account that has not given another.
    static CurrencyIssueTransactionRequest Wish(Product product, std::string birthday = "1990-01-01") {
        return {{product.id, std::move(birthday)}};
    }
    std::string Issue(Product product, std::string birthday = "1990-01-01") {
        return client.Ask(Wish(product, std::move(birthday))).transaction_id;
    }

    // Each time a payment of its own. Gives the receipt.
    std::string Pay(std::string transaction, Product product, std::string key = BillingInAppWrapper::StoreKey()) {
        // A new store for each call gives a new receipt, even for the same transaction. With any
        // key but the store's own, the server refuses it.
        LocalBilling store;
        std::string receipt;
        store.PurchaseSucceeded.Connect(this, [&](const Billing::Purchase& purchase) { receipt = purchase.json; });
        store.Initialize(std::move(key));
        const auto update = [&] {
            Step(); // It waits for the disk.
            store.Update();
        };
        store.PurchaseProduct(product.name, std::move(transaction));
        update();
        update();
        // Consumed, so that a later call can buy the same product again.
        store.ConsumeProduct(product.name);
        update();
        return receipt;
    }
    CurrencyBuyRequest Paid(const std::string& transaction, Product product) {
        return {{transaction, Pay(transaction, product)}};
    }

    int Quartz(const ServerClient& who) const { return server.PlayerWith(who.userId).paidQuartz; }
};

TEST_F(CurrencyCalls, OnlyTheStoresReceiptOfThatVeryPurchaseIsBookedAndOnlyOnce) {
    const std::string wanted = Issue(large);
    const std::string other = Issue(medium);
    // In turn: another transaction, another product, another key, and no purchase at all. None of
    // them uses up the transaction, which is still paid for below.
    for (const std::string& receipt :
         {Pay(other, large), Pay(wanted, medium), Pay(wanted, large, "forged"), std::string("{}")})
        EXPECT_EQ(client.Refusal(CurrencyBuyRequest{{wanted, receipt}}), ERROR_CODE::FAILED) << receipt;

    const CurrencyBuyRequest honest = Paid(wanted, large);
    client.Ask(honest);
    // Sending the same receipt again is answered like the first time, but the total stays at 3,000
    // and not 6,000.
    EXPECT_EQ(client.Ask(honest).month_total_payment.amount, 3000);
    EXPECT_EQ(Quartz(client), 125);
    client.Ask(Paid(wanted, large));
    EXPECT_EQ(Quartz(client), 250) << "a second payment is another purchase";
}

// Ids were counted, and after 100,000 of them a player had the next one's.
TEST_F(CurrencyCalls, OneReceiptIsBookedOnOneAccount) {
    // Counted in steps of 100,000 for a player, 13 * 100,000 + 100,066 and 14 * 100,000 + 66 would
    // both be 1,400,066.
    EXPECT_NE((sample::Player{.id = 13, .idsTaken = 100'066}.NewId()),
              (sample::Player{.id = 14, .idsTaken = 66}.NewId()));

    ServerClient other(server.Port(), "tablet");
    other.Login();
    const std::string transaction = Issue(large);
    const std::string theirs = other.Ask(Wish(large)).transaction_id;
    // Gives the second account the first one's transaction id, so that the receipt fits both and
    // its earlier booking is what must stop it. If the id were not in the log, replace would
    // throw.
    server.Change(other.userId, [&](sample::Player& player, sample::Possessions) {
        std::string& log = player.areas.Stored().at("purchases");
        log.replace(log.find(theirs), theirs.size(), transaction);
    });
    const CurrencyBuyRequest paid = Paid(transaction, large);
    client.Ask(paid);
    EXPECT_NE(other.Refusal(paid), -1);
    EXPECT_EQ(Quartz(client), 125);
    EXPECT_EQ(Quartz(other), 0);
}

TEST_F(CurrencyCalls, WhatIsPaidForIsBookedAlsoWhenItHasLeftTheShop) {
    const std::string transaction = Issue(large);
    // Taken away after the transaction was issued, so the booking cannot look up the product in
    // this table.
    server.ChangeTables([](sample::Tables& tables) {
        LoseRows(tables, [](auto table, auto...) { return table == "currency_product"; });
    });
    client.Ask(Paid(transaction, large));
    EXPECT_EQ(Quartz(client), 125);
}

TEST_F(CurrencyCalls, NobodyGathersTransactionsToPassALimitWithThem) {
    const std::string once = Issue(first);
    // A product sold once has one open transaction, however often it is asked for.
    for (int turnedBack = 0; turnedBack < 4; ++turnedBack) EXPECT_EQ(Issue(first), once);
    client.Ask(Paid(once, first));
    EXPECT_NE(client.Refusal(Wish(first)), -1);
    EXPECT_NE(client.Refusal(Paid(once, first)), -1);
    EXPECT_EQ(Quartz(client), 5);
}

TEST_F(CurrencyCalls, AChildsLimitCountsWhatIsBeingPaidAndNeverKeepsMoney) {
    for (const char* birthday : {"", "soon", "2031-01-01"})
        EXPECT_EQ(client.Refusal(Wish(large, birthday)), ERROR_CODE::INPUT_BIRTHDAY);

    constexpr Product dear{5, "orvane.quartz.250"}; // 6,000 yen.
    EXPECT_EQ(client.Refusal(Wish(dear, "2016-04-01")), ERROR_CODE::OVER_MONTH_AMOUNT_LIMIT);
    EXPECT_EQ(client.Refusal(Wish(dear)), ERROR_CODE::OVER_MONTH_AMOUNT_LIMIT) << "the first birthday stands";
    const std::string open = Issue(large);
    Issue(medium);
    client.Ask(Paid(Issue(medium), medium));
    // The open 3,000 yen count along with the 1,200 just paid, and another 1,200 would make 5,400.
    EXPECT_EQ(client.Refusal(Wish(medium)), ERROR_CODE::OVER_MONTH_AMOUNT_LIMIT);

    server.AdvanceTime(hour); // Nobody is at the till any more.
    client.Ask(Paid(Issue(medium), medium));
    // The wish for this was granted in time, so the payment is booked although 1,200 + 1,200 +
    // 3,000 exceeds the limit.
    EXPECT_EQ(client.Ask(Paid(open, large)).month_total_payment.amount, 5400);
    EXPECT_EQ(client.Refusal(Wish(first)), ERROR_CODE::OVER_MONTH_AMOUNT_LIMIT);
    EXPECT_EQ(client.Refusal(Paid(open, large)), ERROR_CODE::OVER_MONTH_AMOUNT_LIMIT) << "paid a second time";

    // In the next month the sum starts anew, or another 3,000 yen would be refused.
    server.AdvanceTime(30 * 24 * hour);
    EXPECT_EQ(client.Ask(Paid(Issue(large), large)).month_total_payment.month, 5);
}

} // namespace
} // namespace orvane::test
