#pragma once

#include "engine/scene/Component.h"
#include "game/framework/purchase/BillingInAppWrapper.h"

#include <optional>

namespace orvane {

// Buys one product at a time from the store and reports how that ended, once. No caller yet: the Quartz shop, which
// does, is in `game/waiting`.
//
// Nothing is consumed here by itself: call `ConsumeProduct` when the game server has booked the receipt. Until then the
// store keeps the purchase, and buying the same product again gives its receipt back without a second payment.
class InAppPurchasing : public Component {
public:
    enum class AppInitState { None, Success, FailAppNotKnown, FailPurchasingUnavailable, FailNoProductsAvailable };
    // Result, product and description: "ok", or the name of a `PurchaseFailureReason`.
    using OnPurchaseHandler = Callback<bool, const Product&, const std::string&>;

    explicit InAppPurchasing(std::unique_ptr<Billing> store) : billing(*this, std::move(store)) {}

    // `callback` hears a purchase that ends before anyone has started one.
    void Initialize(std::vector<StoreProductSpec> products, OnPurchaseHandler callback);
    bool IsInitFinish() const { return isInitFinish; }
    bool IsInitSuccess() const { return initState == AppInitState::Success; }
    std::string GetInitializeStatus() const;

    void SetProduct(StoreProductList products) { catalog = std::move(products); }
    bool HasProduct() const { return catalog && !catalog->all.empty(); }
    // Nothing before the store has answered.
    std::optional<std::vector<Product>> GetProductList() const;

    // False when the store is not ready, is busy, or does not sell that id. The purchase is given up when the
    // handler's owner goes, so a store that never answers blocks nothing for good.
    bool StartPurchase(OnPurchaseHandler handler, std::string_view id, std::string transactionId);
    bool IsPurchase() const { return purchaseInProgress && (resultHandler || !startedWithHandler); }
    void ConsumeProduct(const Product& product);

    // What the store reports.
    void OnSupported();
    void OnInitialized();
    void OnInitializeFailed(StoreInitError reason);
    PurchaseOutcome ProcessPurchase(PurchaseReport report);
    void OnPurchaseFailed(Product product, PurchaseFailureReason reason);

    // No caller yet.
    BillingInAppWrapper& GetBillingController() { return billing; }
    void OnTransactionsRestored(bool succeeded);
    void OnDeferred(const Product& product);

    void OnUpdate() override { billing.Update(); }

private:
    struct Outcome {
        bool result = false;
        Product product;
        std::string description;
    };

    void Report(Outcome newOutcome);

    BillingInAppWrapper billing;
    bool isInitFinish = false;
    AppInitState initState = AppInitState::None;
    std::optional<StoreProductList> catalog;

    bool purchaseInProgress = false;
    bool startedWithHandler = false;
    OnPurchaseHandler resultHandler;
    Outcome outcome;
};

} // namespace orvane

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
