#pragma once

#include "engine/platform/Billing.h"

#include <deque>
#include <optional>

namespace orvane {

// The store of a machine that has none. It sells whatever it is asked about and takes no money, so a server that gives
// away anything of worth must not accept its receipts. What is owned survives a restart.
class LocalBilling final : public Billing {
public:
    enum class Decision { Undecided, Buy, Cancel, Decline };

    struct Receipt {
        std::string orderId;
        std::string productId;
        std::string developerPayload;
        std::int64_t purchaseTime = 0; // Milliseconds since 1970.
        std::string signature;
    };

    // For a stand-in server: nothing unless the text is a receipt of this store, unchanged.
    static std::optional<Receipt> Verify(std::string_view receipt, std::string_view storeKey);

    void Initialize(std::string storeKey) override;
    void QueryInventory(std::vector<std::string> productIds) override;
    void PurchaseProduct(std::string productId, std::string developerPayload) override;
    void ConsumeProduct(std::string productId) override;
    void Update() override;

    // The buyer's answer at the till. A purchase waits for as long as it is undecided.
    Decision decision = Decision::Buy;

private:
    void Settle(const Order& order);

    std::string key;
    std::deque<std::function<void()>> answers;
    std::optional<Order> atTheTill;
};

} // namespace orvane
