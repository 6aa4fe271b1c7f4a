#pragma once

#include "engine/platform/Billing.h"

#include <string>
#include <vector>

namespace orvane {

// What the game and the store tell each other, whichever store it is.

struct StoreInfo {
    std::string StoreName;
    std::string StoreProductId;
};

// A product that the game wants to sell.
struct StoreProductSpec {
    std::string ProductType;
    std::string ProductId;
    std::vector<StoreInfo> ProductIdStoreName;
};

struct ProductDefinition {
    std::string id;
    std::string storeSpecificId;
};

struct StoreProductText {
    std::string isoCurrencyCode;
    std::string localizedDescription;
    double localizedPrice = 0;
    std::string localizedTitle;
    std::string localizedPriceString;
};

// A product on sale, or one that was bought and then carries its receipt.
struct Product {
    bool availableToPurchase = false;
    std::string transactionID;     // The store's order id.
    std::string gameTransactionId; // The game server's, under which it was bought.
    bool hasReceipt = false;
    StoreProductText metadata;
    std::string receipt;
    ProductDefinition definition;
};

struct StoreProductList {
    std::vector<Product> all;
};

struct PurchaseReport {
    Product purchasedProduct;
};

enum class StoreInitError { AppNotKnown, PurchasingUnavailable, NoProductsAvailable };
enum class PurchaseOutcome { Complete, Pending };
enum class PurchaseFailureReason {
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    Unknown,
};

class InAppPurchasing;

// Drives one store for `InAppPurchasing`, and turns the store's events into calls of it.
class BillingInAppWrapper : public Owner {
public:
    BillingInAppWrapper(InAppPurchasing& purchasing, std::unique_ptr<Billing> store);

    // A setting of the build.
    static std::string StoreKey();

    void Initialize(std::vector<StoreProductSpec> specs);
    void GetOrderInventory();
    void StartPurchase(Product product, std::string transactionId);
    void ConsumePurchase(std::string productCode);
    void Update() { store->Update(); }

    // Paid for and not consumed yet, also in an earlier run.
    const std::vector<Product>& GetOwnedProducts() const { return owned; }

    // No caller yet.
    const Product& GetWantProduct() const { return wantProduct; }
    // A purchase that no store has seen, for trying out a screen.
    static PurchaseReport MakeDummyPurchaseArg(const std::string& productCode, bool isSuccess);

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
