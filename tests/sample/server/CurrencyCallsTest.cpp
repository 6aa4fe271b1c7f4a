#include "engine/platform/LocalBilling.h"
#include "game/framework/drivers/purchase/BillingInAppWrapper.h"
#include "game/server/requests/CurrencyRequests.h"
#include "sample/server/Player.h"
#include "tests/sample/server/ServerClient.h"

namespace orvane::test {
namespace {

using namespace api;
using CommonConstant::ERROR_CODE;

class CurrencyCalls : public SampleServerTest, public Owner {
protected:
    static constexpr int product = 4; // 125 paid Quartz for 3,000 yen.

    std::string Issue(std::string birthday) {
        return client.Ask(CurrencyIssueTransactionRequest{{product, std::move(birthday)}}).transaction_id;
    }

    std::string Pay(std::string transaction, std::string storeProduct = "orvane.quartz.125",
                    std::string key = BillingInAppWrapper::StoreKey()) {
        LocalBilling store;
        std::string receipt;
        store.PurchaseSucceeded.Connect(this, [&](const Billing::Purchase& purchase) { receipt = purchase.json; });
        store.Initialize(std::move(key));
        store.PurchaseProduct(storeProduct, std::move(transaction));
        store.Update();
        store.ConsumeProduct(storeProduct);
        store.Update();
        return receipt;
    }

    int Paid() const { return server.PlayerWith(client.userId).paidQuartz; }
};

TEST_F(CurrencyCalls, OnlyTheStoresReceiptOfThatVeryPurchaseIsBookedAndOnlyOnce) {
    const std::string first = Issue("1990-01-01");
    const std::string second = Issue("");
    for (const std::string& receipt :
         {Pay(second), Pay(first, "orvane.quartz.5"), Pay(first, "orvane.quartz.125", "forged"), std::string("{}")})
        EXPECT_EQ(client.Refusal(CurrencyBuyRequest{{first, receipt}}), ERROR_CODE::FAILED) << receipt;

    const CurrencyBuyRequest honest{{first, Pay(first)}};
    client.Ask(honest);
    EXPECT_EQ(client.Ask(honest).month_total_payment.amount, 3000);
    EXPECT_EQ(Paid(), 125);
}

TEST_F(CurrencyCalls, AChildsLimitHoldsAgainstTwoOpenTransactionsAndASecondBirthday) {
    for (const char* birthday : {"", "soon", "2031-01-01"})
        EXPECT_EQ(client.Refusal(CurrencyIssueTransactionRequest{{product, birthday}}), ERROR_CODE::INPUT_BIRTHDAY);

    const std::string first = Issue("2016-04-01");
    const std::string second = Issue("1990-01-01");
    client.Ask(CurrencyBuyRequest{{first, Pay(first)}});
    const CurrencyBuyRequest tooMuch{{second, Pay(second)}};
    EXPECT_EQ(client.Refusal(tooMuch), ERROR_CODE::OVER_MONTH_AMOUNT_LIMIT);

    server.AdvanceTime(30 * 24 * hour);
    EXPECT_EQ(client.Ask(tooMuch).month_total_payment.month, 5);
    EXPECT_EQ(Paid(), 250);
}

} // namespace
} // namespace orvane::test
