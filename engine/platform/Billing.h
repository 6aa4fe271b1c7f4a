#pragma once

#include "engine/base/Signal.h"

#include <string>
#include <vector>

namespace orvane {

// A store that sells products for real money. Each request is answered by one event, in a later `Update`.
// What was bought stays owned, and cannot be bought again, until it is consumed.
class Billing {
public:
    static constexpr int alreadyOwned = 7;
    static constexpr int userCancelled = -1005;

    struct Order {
        bool operator==(const Order&) const = default;

        std::string productId;
        std::string developerPayload;
    };

    struct Purchase {
        int state = 0; // 0 is purchased.
        std::string orderId;
        std::string productId;
        std::string developerPayload;
        std::string json; // The receipt, exactly as the store wrote it.
    };

    virtual ~Billing() = default;

    // `storeKey` is what the store's signatures are checked with.
    virtual void Initialize(std::string storeKey) = 0;
    virtual void QueryInventory(std::vector<std::string> productIds) = 0;
    // The payload comes back in the receipt.
    virtual void PurchaseProduct(std::string productId, std::string developerPayload) = 0;
    virtual void ConsumeProduct(std::string productId) = 0;

    virtual void Update() = 0;

    Signal<> Supported;
    Signal<const std::string&> NotSupported;
    Signal<const std::vector<Purchase>&, const std::vector<std::string>&> InventorySucceeded; // owned, products on sale
    Signal<const std::string&> InventoryFailed;
    Signal<const Purchase&> PurchaseSucceeded;
    Signal<const Order&, const std::string&, int> PurchaseFailed; // error text, response code
    Signal<const Purchase&> ConsumeSucceeded;
    Signal<const std::string&> ConsumeFailed;
};

} // namespace orvane
