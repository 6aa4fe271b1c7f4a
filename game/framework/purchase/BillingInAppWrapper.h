#pragma once

#include "engine/platform/Billing.h"
#include "game/framework/purchase/StoreRecords.h"

namespace orvane {

class InAppPurchasing;

// Drives one store for `InAppPurchasing`, and turns the store's events into calls of it.
class BillingInAppWrapper : public Owner {
public:
    BillingInAppWrapper(InAppPurchasing& purchasing, std::unique_ptr<Billing> store);

    // A setting of the build.
    static std::string StoreKey();
    // A purchase that no store has seen, for trying out a screen.
    static PurchaseReport MakeDummyPurchaseArg(const std::string& productCode, bool isSuccess);

    void Initialize(std::vector<StoreProductSpec> specs);
    void GetOrderInventory();
    void StartPurchase(Product product, std::string transactionId);
    void ConsumePurchase(std::string productCode);
    void Update() { store->Update(); }

    const Product& GetWantProduct() const { return wantProduct; }
    // Paid for and not consumed yet, also in an earlier run.
    const std::vector<Product>& GetOwnedProducts() const { return owned; }

private:
    void QueryInventorySucceeded(const std::vector<Billing::Purchase>& purchases, const std::vector<std::string>& ids);
    void QueryInventoryFailed(const std::string& error);
    void PurchaseSucceeded(const Billing::Purchase& purchase);
    void PurchaseFailed(const Billing::Order& order, const std::string& error, int responseCode);
    void ReportOwnedPurchase();

    InAppPurchasing& purchasing; // It owns this.
    std::unique_ptr<Billing> store;
    std::vector<StoreProductSpec> products;
    std::vector<Product> owned;
    Product wantProduct;
    Billing::Order wantOrder;
    bool seekingReceipt = false; // The inventory was asked for because the wanted product is already owned.
};

} // namespace orvane
