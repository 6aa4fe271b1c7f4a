/*
 * Drives a purchase from the shop's opening to its report, with a local store whose decision the
 * tests set. The fixture hands the store to InAppPurchase, starts purchases for a dialog and
 * collects what the callback reports; frames have to be stepped before an answer arrives. Around
 * this the tests check signed receipts, purchases kept over a restart, late answers, and the order
 * of saving and reporting.
 */
#include "engine/jobs/Job.h"
#include "engine/platform/LocalBilling.h"
#include "game/framework/purchase/InAppPurchase.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane {
namespace {

using kernel::InAppPurchase;
using Decision = LocalBilling::Decision;

// Opens the shop before each test. A test that restarts the world must call OpenShop again, which
// also points store at the new billing object.
struct Purchasing : testing::Test {
    struct Report {
        bool result;
        Product product;
        std::string description;
    };

    Purchasing() { OpenShop(); }

    void OpenShop() {
        auto billing = std::make_unique<LocalBilling>();
        // Taken before the move, because InAppPurchase owns the billing object afterwards. The
        // pointer lets a test steer the store from outside.
        store = billing.get();
        InAppPurchase::Create(std::move(billing));
        InAppPurchase::Initialize({{.ProductId = "small"}, {.ProductId = "big"}}, nullptr);
        EXPECT_FALSE(Start("small")) << "before the store has answered";
        test::Step(3);
    }

    // Returns whether the purchase was accepted, not how it ended; the end arrives later in
    // reports. The dialog is passed as the owner of the callback, so its lifetime decides whether
    // the purchase still counts.
    bool Start(std::string_view id, std::string transaction = "t1") {
        const auto keep = [this](bool result, const Product& product, const std::string& description) {
            reports.push_back({result, product, description});
        };
        return InAppPurchase::StartPurchase({dialog.get(), keep}, id, std::move(transaction));
    }

    // The one report of a whole purchase.
    Report Buy(std::string_view id, std::string transaction = "t1") {
        // Clears earlier reports so that the count below belongs to this purchase alone. The count
        // is what catches an end that is reported twice.
        reports.clear();
        EXPECT_TRUE(Start(id, std::move(transaction)));
        test::Step(5);
        EXPECT_FALSE(InAppPurchase::IsPurchase());
        EXPECT_EQ(reports.size(), 1u);
        return reports.at(0);
    }

    static std::optional<LocalBilling::Receipt> Verify(const std::string& receipt) {
        return LocalBilling::Verify(receipt, BillingInAppWrapper::StoreKey());
    }

    LocalBilling* store = nullptr;
    std::unique_ptr<Owner> dialog = std::make_unique<Owner>();
    std::vector<Report> reports;
};

TEST_F(Purchasing, EachEndIsReportedOnce) {
    const std::pair<Decision, std::string> cases[] = {
        {Decision::Cancel, "UserCancelled"}, {Decision::Decline, "Unknown"}, {Decision::Buy, "ok"}};
    for (const auto& [decision, description] : cases) {
        store->decision = decision;
        const Report report = Buy("big");
        EXPECT_EQ(report.description, description);
        EXPECT_EQ(report.result, description == "ok");
        EXPECT_EQ(report.product.hasReceipt, description == "ok");
        EXPECT_EQ(report.product.definition.id, "big");
    }
}

// The transaction text comes back as the developer payload of the verified receipt. Verification
// fails with a different key, and also once "small" in the text is replaced by "big", because the
// signature no longer fits the content.
TEST_F(Purchasing, AReceiptCarriesTheTransactionAndCannotBeChanged) {
    std::string receipt = Buy("small", "transaction 7").product.receipt;
    EXPECT_EQ(Verify(receipt).value().developerPayload, "transaction 7");
    EXPECT_FALSE(LocalBilling::Verify(receipt, "another store"));
    EXPECT_FALSE(Verify(receipt.replace(receipt.find("small"), 5, "big")));
}

TEST_F(Purchasing, WhatWasPaidForIsKeptOverARestartUntilTheGameConsumesIt) {
    const Product paid = Buy("small", "first").product;
    test::RestartWorld();
    OpenShop();
    const Handle<InAppPurchasing> purchasing = InAppPurchase::GetPurchasingInstance();
    EXPECT_EQ(purchasing->GetBillingController().GetOwnedProducts().size(), 1u);

    // The unconsumed purchase is handed out again instead of a new one: same receipt, and the
    // transaction is still "first" although "second" was asked for.
    const Report again = Buy("small", "second");
    EXPECT_TRUE(again.result);
    EXPECT_EQ(again.product.receipt, paid.receipt);
    EXPECT_EQ(again.product.gameTransactionId, "first");

    // Until the product is consumed another purchase would return the old receipt. Afterwards
    // "third" shows up as the payload of a new one.
    purchasing->ConsumeProduct(again.product);
    test::Step(2);
    EXPECT_TRUE(purchasing->GetBillingController().GetOwnedProducts().empty());
    EXPECT_EQ(Verify(Buy("small", "third").product.receipt).value().developerPayload, "third");
}

TEST_F(Purchasing, APurchaseThatNeverEndsBlocksOthersOnlyWhileItsDialogLives) {
    store->decision = Decision::Undecided;
    EXPECT_FALSE(Start("unknown"));
    EXPECT_TRUE(Start("small"));
    test::Step(30);
    EXPECT_FALSE(Start("big"));

    // Destroys the former owner, which releases the block that the undecided purchase of "small"
    // had put on others.
    dialog = std::make_unique<Owner>();
    EXPECT_TRUE(Start("big"));
    // The purchase now under way is "big" with transaction "t1". These three answers miss it by
    // product, by product again despite the equal transaction, and by transaction despite the
    // equal product.
    store->PurchaseSucceeded.Fire({.productId = "small"});
    store->PurchaseFailed.Fire({"small", "t1"}, "late", Billing::userCancelled);
    store->PurchaseFailed.Fire({"big", "t0"}, "late", Billing::userCancelled);
    EXPECT_TRUE(reports.empty()) << "the late answers are not this purchase's";
    store->decision = Decision::Buy;
    test::Step(2);
    EXPECT_EQ(reports.at(0).product.definition.id, "big");
}

TEST_F(Purchasing, APaymentIsToldOnlyOnceItIsOnTheDisk) {
    std::atomic<bool> isDiskFree = false;
    // Occupies the place where settings are written until the flag is set, so the payment cannot
    // be saved meanwhile.
    const Job<int> busy(Workplace::Settings, [&] {
        isDiskFree.wait(false);
        return 0;
    });
    ASSERT_TRUE(Start("small"));
    // Steps the world directly, since test::Step would wait for the blocked disk work.
    for (int frame = 0; frame < 5; ++frame) World::Current().Step();
    EXPECT_TRUE(reports.empty());
    isDiskFree = true;
    isDiskFree.notify_all();
    test::Step(2);
    EXPECT_EQ(reports.size(), 1u);
}

TEST_F(Purchasing, OpeningAgainReplacesTheListAndEndsAreStillReportedOnce) {
    EXPECT_EQ(InAppPurchase::GetProductList().value().at(1).definition.id, "big");
    // An empty list still counts as a successful start, but leaves no product of the former list
    // behind.
    InAppPurchase::Initialize({}, nullptr);
    test::Step(3);
    EXPECT_TRUE(InAppPurchase::IsInitSuccess());
    EXPECT_FALSE(InAppPurchase::HasProduct());

    InAppPurchase::Initialize({{.ProductId = "huge"}}, nullptr);
    test::Step(3);
    EXPECT_TRUE(Buy("huge").result);
    EXPECT_EQ(InAppPurchase::GetPurchasingInstance()->GetBillingController().GetOwnedProducts().size(), 1u);
}

TEST_F(Purchasing, AStoreThatFailsToOpenSellsNothing) {
    // Each failure leaves its own status text: the first asks the player to check that purchases
    // are enabled on the device, the second says that the store's product registration is wrong.
    // Initialization counts as finished nevertheless, and nothing can be bought.
    store->NotSupported.Fire("switched off");
    EXPECT_EQ(InAppPurchase::GetInitializeStatus(), "デバイスの設定で課金が有効なのか確認してください");
    store->InventoryFailed.Fire("no list");
    EXPECT_EQ(InAppPurchase::GetInitializeStatus(), "ストアの商品登録情報が正しくありません");
    EXPECT_TRUE(InAppPurchase::IsInitFinish());
    EXPECT_FALSE(Start("small"));
}

} // namespace
} // namespace orvane
