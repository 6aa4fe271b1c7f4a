/*
 * Translates between a store and the purchasing component, and keeps the list of purchases that
 * are not consumed yet. At start the store's Supported event leads to an inventory query, whose
 * answer fills that list and the catalog and makes the component ready. A purchase remembers the
 * wanted product and order so that later events can be matched with them. If the store answers
 * that the product is already owned, the inventory is queried again, and seekingReceipt tells that
 * answer apart from the one at start.
 */
#include "game/framework/purchase/BillingInAppWrapper.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/framework/purchase/InAppPurchase.h"

namespace orvane {
namespace {

// Both ids of the definition become the store's product id, and the metadata stays empty, because
// nothing from the purchase is put there.
Product ToProduct(const Billing::Purchase& purchase) {
    return {.availableToPurchase = purchase.state == 0,
            .transactionID = purchase.orderId,
            .gameTransactionId = purchase.developerPayload,
            .hasReceipt = true,
            .receipt = purchase.json,
            .definition = {purchase.productId, purchase.productId}};
}

} // namespace

BillingInAppWrapper::BillingInAppWrapper(InAppPurchasing& purchasing, std::unique_ptr<Billing> newStore)
    : purchasing(purchasing), store(std::move(newStore)) {
    using Self = BillingInAppWrapper;
    // Capturing the reference parameter binds the lambda to the component itself, so it stays
    // valid after the constructor has returned.
    store->Supported.Connect(this, [&purchasing] { purchasing.OnSupported(); });
    store->NotSupported.Connect(this, [&purchasing](const std::string& error) {
        Log::Warn("Billing is not supported: {}", error);
        purchasing.OnInitializeFailed(StoreInitError::PurchasingUnavailable);
    });
    store->InventorySucceeded.Connect(this, std::bind_front(&Self::QueryInventorySucceeded, this));
    store->InventoryFailed.Connect(this, std::bind_front(&Self::QueryInventoryFailed, this));
    store->PurchaseSucceeded.Connect(this, std::bind_front(&Self::PurchaseSucceeded, this));
    store->PurchaseFailed.Connect(this, std::bind_front(&Self::PurchaseFailed, this));
    store->ConsumeSucceeded.Connect(this, [this](const Billing::Purchase& purchase) {
        Log::Debug("Consumed {}", purchase.productId);
        // A purchase leaves the list when the store confirms, not when consuming is asked for, so
        // a failed attempt keeps it. All entries with that id go, should there be several.
        std::erase_if(owned, [&](const Product& product) { return product.definition.id == purchase.productId; });
    });
    store->ConsumeFailed.Connect(this, [](const std::string& error) { Log::Debug("Not consumed: {}", error); });
}

std::string BillingInAppWrapper::StoreKey() {
    return ORVANE_STORE_KEY;
}

PurchaseReport BillingInAppWrapper::MakeDummyPurchaseArg(const std::string& productCode, bool isSuccess) {
    std::string guid = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
    // Just the x places are replaced. The fixed 4 and 8 remain and give the text the form of a
    // version 4 UUID.
    for (char& digit : guid)
        if (digit == 'x') digit = "0123456789abcdef"[Random::Range(0, 16)];
    // The receipt text is filled in either case, so hasReceipt is what tells success from failure.
    return {{.hasReceipt = isSuccess, .receipt = guid, .definition = {productCode, productCode}}};
}

void BillingInAppWrapper::Initialize(std::vector<StoreProductSpec> specs) {
    // The specs are kept before the store starts, because its Supported event leads to
    // GetOrderInventory, which reads them.
    products = std::move(specs);
    seekingReceipt = false;
    store->Initialize(StoreKey());
}

void BillingInAppWrapper::GetOrderInventory() {
    std::vector<std::string> ids;
    for (const StoreProductSpec& spec : products) ids.push_back(spec.ProductId);
    store->QueryInventory(std::move(ids));
}

void BillingInAppWrapper::StartPurchase(Product product, std::string transactionId) {
    wantProduct = std::move(product);
    // The id is read from wantProduct, so that has to be filled first. The pair is kept because
    // PurchaseFailed compares it with the order that the store names.
    wantOrder = {wantProduct.definition.id, std::move(transactionId)};
    seekingReceipt = false;
    store->PurchaseProduct(wantOrder.productId, wantOrder.developerPayload);
}

void BillingInAppWrapper::ConsumePurchase(std::string productCode) {
    store->ConsumeProduct(std::move(productCode));
}

void BillingInAppWrapper::QueryInventorySucceeded(const std::vector<Billing::Purchase>& purchases,
                                                  const std::vector<std::string>& ids) {
    // The answer replaces the list instead of adding to it, so asking twice leaves no duplicates.
    owned.clear();
    std::ranges::transform(purchases, std::back_inserter(owned), ToProduct);
    // The flag is cleared before reporting, because the report can run a handler that starts
    // another purchase, and a later answer must not be taken for a search for a receipt.
    if (std::exchange(seekingReceipt, false)) return ReportOwnedPurchase();

    StoreProductList list;
    for (const std::string& id : ids) list.all.push_back({.definition = {.id = id}});
    // The catalog has to be in place before OnInitialized, since from then on the component
    // accepts purchases and looks them up there.
    purchasing.SetProduct(std::move(list));
    purchasing.OnInitialized();
}

void BillingInAppWrapper::QueryInventoryFailed(const std::string& error) {
    Log::Warn("The store's inventory could not be read: {}", error);
    // The same failure ends either the purchase under way or the initialization, depending on why
    // the inventory was asked for.
    if (std::exchange(seekingReceipt, false))
        purchasing.OnPurchaseFailed(wantProduct, PurchaseFailureReason::Unknown);
    else
        purchasing.OnInitializeFailed(StoreInitError::NoProductsAvailable);
}

void BillingInAppWrapper::PurchaseSucceeded(const Billing::Purchase& purchase) {
    // The purchase is listed even if it is not reported below, so GetOwnedProducts still shows
    // what was paid for.
    owned.push_back(ToProduct(purchase));
    // The late end of a purchase that was given up must not pass for the end of the one under way.
    if (purchasing.IsPurchase() && purchase.productId != wantProduct.definition.id) return;
    purchasing.ProcessPurchase({owned.back()});
}

void BillingInAppWrapper::PurchaseFailed(const Billing::Order& order, const std::string& error, int responseCode) {
    Log::Debug("The store says: {} ({})", error, responseCode);
    if (order != wantOrder) return; // The late end of one that was given up.
    if (responseCode == Billing::alreadyOwned) {
        // It was paid for and never delivered, so its old receipt completes this purchase.
        seekingReceipt = true;
        return GetOrderInventory();
    }
    const bool cancelled = responseCode == Billing::userCancelled;
    purchasing.OnPurchaseFailed(wantProduct,
                                cancelled ? PurchaseFailureReason::UserCancelled : PurchaseFailureReason::Unknown);
}

// Ends the purchase under way with the receipt from the fresh inventory. If the product is not in
// it after all, the purchase fails, so the handler hears an end either way.
void BillingInAppWrapper::ReportOwnedPurchase() {
    const auto found =
        std::ranges::find(owned, wantProduct.definition.id, [](const Product& one) { return one.definition.id; });
    if (found != owned.end())
        purchasing.ProcessPurchase({*found});
    else
        purchasing.OnPurchaseFailed(wantProduct, PurchaseFailureReason::Unknown);
}

} // namespace orvane
