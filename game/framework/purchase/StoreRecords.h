#pragma once

// What the game and the store tell each other, whichever store it is.

#include <string>
#include <vector>

namespace orvane {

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

} // namespace orvane
