/*
 * Carries out the steps in the Quartz shop that several tests share, from opening the list to
 * confirming an order, and can put a billing store under the test's control. ReplaceStore comes
 * before OpenQuartzStore, and PassAgeCheck before the first order.
 */
#include "tests/journeys/waiting/QuartzStore.h"

#include "game/framework/purchase/InAppPurchase.h"
#include "game/waiting/quartz/QuartzProductDialog.h"

namespace orvane::test {

namespace {

struct Opener : Owner {
    Routine Open() { co_await QuartzProductDialog::BeginVisit(); }
};

} // namespace

LocalBilling& ReplaceStore() {
    std::vector<StoreProductSpec> products;
    // The list has to be read before Create puts the new store in place, which starts with these
    // same product ids.
    const auto onSale = kernel::InAppPurchase::GetProductList().value();
    for (const Product& product : onSale) products.push_back({.ProductId = product.definition.id});
    auto store = std::make_unique<LocalBilling>();
    // Moving the pointer leaves the object where it is, so this reference holds for as long as
    // InAppPurchase keeps the store.
    LocalBilling& till = *store;
    kernel::InAppPurchase::Create(std::move(store));
    kernel::InAppPurchase::Initialize(std::move(products), {});
    Step(3);
    return till;
}

void OpenQuartzStore() {
    Opener opener;
    opener.Start(opener.Open());
    RunUntil(Shown("ProductPanel"));
}

void PassAgeCheck(std::string_view year) {
    Tap("Content/2");
    FillIn("YearInputField", year);
    FillIn("MonthInputField", "4");
    Tap("OkButton");
    RunUntil(Shown("ConfirmPanel"));
    Tap("OkButton");
    RunUntil(Shown("ProductPanel"));
}

void Order(int productId) {
    Tap(fmt::format("Content/{}", productId));
    Tap("YesButton");
}

bool IsEverythingBooked() {
    Step(2);
    return PaidReceipt::Unbooked().empty();
}

} // namespace orvane::test
