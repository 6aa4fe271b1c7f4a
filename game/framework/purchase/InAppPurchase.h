#pragma once

#include "game/framework/purchase/InAppPurchasing.h"

namespace orvane::kernel {

// The way to the run's one `InAppPurchasing`, which describes the operations.
class InAppPurchase {
public:
    using Handler = InAppPurchasing::OnPurchaseHandler;

    // Makes it, in place of an earlier one: over this machine's store, or over the one given.
    static void Create();
    static void Create(std::unique_ptr<Billing> store);
    static Handle<InAppPurchasing> GetPurchasingInstance();

    static void Initialize(std::vector<StoreProductSpec> products, Handler handler) {
        GetPurchasingInstance()->Initialize(std::move(products), std::move(handler));
    }
    static bool IsInitFinish() { return GetPurchasingInstance()->IsInitFinish(); }
    static bool IsInitSuccess() { return GetPurchasingInstance()->IsInitSuccess(); }
    static std::string GetInitializeStatus() { return GetPurchasingInstance()->GetInitializeStatus(); }

    static bool HasProduct() { return GetPurchasingInstance()->HasProduct(); }
    static std::optional<std::vector<Product>> GetProductList() { return GetPurchasingInstance()->GetProductList(); }

    static bool StartPurchase(Handler handler, std::string_view productId, std::string transactionId) {
        return GetPurchasingInstance()->StartPurchase(std::move(handler), productId, std::move(transactionId));
    }
    static bool IsPurchase() { return GetPurchasingInstance()->IsPurchase(); }
};

} // namespace orvane::kernel
