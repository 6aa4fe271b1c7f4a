/*
 * Carries a purchase from the request to the one call of its handler, and holds the state of the
 * store's initialization. Initialize starts the store through the wrapper, whose events come back
 * as OnSupported and then OnInitialized or OnInitializeFailed. StartPurchase is accepted after
 * success, and its end arrives through ProcessPurchase or OnPurchaseFailed, which both lead to
 * Report. The second half keeps the component on a node of its own and makes it reachable through
 * static calls, so Create has to come before them.
 */
#include "game/framework/purchase/InAppPurchase.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/platform/LocalBilling.h"
#include "engine/scene/Node.h"

namespace orvane {
namespace {

// The handler receives this name as its description, so callers may compare it and a changed text
// would reach them.
const char* DescriptionOf(PurchaseFailureReason reason) {
    using enum PurchaseFailureReason;
    switch (reason) {
    case PurchasingUnavailable: return "PurchasingUnavailable";
    case ExistingPurchasePending: return "ExistingPurchasePending";
    case ProductUnavailable: return "ProductUnavailable";
    case SignatureInvalid: return "SignatureInvalid";
    case UserCancelled: return "UserCancelled";
    case PaymentDeclined: return "PaymentDeclined";
    default: return "Unknown";
    }
}

// Pairs the state to keep with its name for the log. AppNotKnown has no case of its own and takes
// the default.
std::pair<InAppPurchasing::AppInitState, const char*> FailedStateOf(StoreInitError reason) {
    using enum InAppPurchasing::AppInitState;
    switch (reason) {
    case StoreInitError::PurchasingUnavailable: return {FailPurchasingUnavailable, "FailPurchasingUnavailable"};
    case StoreInitError::NoProductsAvailable: return {FailNoProductsAvailable, "FailNoProductsAvailable"};
    default: return {FailAppNotKnown, "FailAppNotKnown"};
    }
}

} // namespace

void InAppPurchasing::Initialize(std::vector<StoreProductSpec> products, OnPurchaseHandler callback) {
    initState = AppInitState::None;
    purchaseInProgress = false;
    outcome = {};
    resultHandler = std::move(callback);
    // The store is started last, because its events write initState and a reset after them would
    // wipe the result.
    billing.Initialize(std::move(products));
}

std::string InAppPurchasing::GetInitializeStatus() const {
    switch (initState) {
    case AppInitState::None: return "Initializing...";
    case AppInitState::Success: return "Success!";
    case AppInitState::FailAppNotKnown: return "アプリ管理コンソールからアップロードされているか確認してください";
    case AppInitState::FailPurchasingUnavailable: return "デバイスの設定で課金が有効なのか確認してください";
    case AppInitState::FailNoProductsAvailable: return "ストアの商品登録情報が正しくありません";
    }
    // Reached only if initState holds none of the listed values.
    return "ショップの初期化に失敗しました";
}

std::optional<std::vector<Product>> InAppPurchasing::GetProductList() const {
    // A catalog without products gives an empty list, while an unfinished start or a missing
    // catalog gives nothing, so callers can tell the two apart.
    return isInitFinish && catalog ? std::optional(catalog->all) : std::nullopt;
}

bool InAppPurchasing::StartPurchase(OnPurchaseHandler handler, std::string_view id, std::string transactionId) {
    // A purchase whose handler has expired no longer counts in IsPurchase, so it does not block
    // this one.
    if (!IsInitSuccess() || IsPurchase() || !catalog) return false;
    const auto product = std::ranges::find(catalog->all, id, [](const Product& one) { return one.definition.id; });
    if (product == catalog->all.end()) return false;

    purchaseInProgress = true;
    // An empty resultHandler can mean that none was given or that its owner has gone. This flag
    // separates the two: a purchase started without a handler stays under way, one that lost its
    // handler is given up.
    startedWithHandler = bool(handler);
    resultHandler = std::move(handler);
    Log::Debug("{}", id);
    // The flags and the handler are set before the store is asked, so they are ready for Report
    // even if the answer comes during this call.
    billing.StartPurchase(*product, std::move(transactionId));
    return true;
}

void InAppPurchasing::ConsumeProduct(const Product& product) {
    if (product.definition.id.empty()) return Log::Debug("definition return");
    billing.ConsumePurchase(product.definition.id);
    Log::Debug("ConsumeProduct End");
}

void InAppPurchasing::OnSupported() {
    Log::Debug("Billing is supported.");
    // Support alone does not make the shop ready. That takes the inventory's answer, which sets
    // the catalog and calls OnInitialized.
    billing.GetOrderInventory();
}

void InAppPurchasing::OnInitialized() {
    Log::Debug("The store is ready.");
    isInitFinish = true;
    initState = AppInitState::Success;
}

void InAppPurchasing::OnInitializeFailed(StoreInitError reason) {
    const auto [state, name] = FailedStateOf(reason);
    isInitFinish = true;
    initState = state;
    Log::Debug("初期化失敗");
    Log::Debug("エラーコード : {}", name);
}

PurchaseOutcome InAppPurchasing::ProcessPurchase(PurchaseReport report) {
    Log::Debug("課金成功");
    Report({true, std::move(report.purchasedProduct), "ok"});
    return PurchaseOutcome::Complete;
}

void InAppPurchasing::OnPurchaseFailed(Product product, PurchaseFailureReason reason) {
    Log::Debug("課金失敗");
    if (resultHandler) Log::Debug("課金処理終了 ハンドラ実行");
    Report({false, std::move(product), DescriptionOf(reason)});
}

void InAppPurchasing::OnTransactionsRestored(bool) {
    Log::Info("Transactions restored.");
}

void InAppPurchasing::OnDeferred(const Product& product) {
    Log::Info("Purchase deferred: {}", product.definition.id);
}

void InAppPurchasing::Report(Outcome newOutcome) {
    // The flag falls before the handler runs, so a StartPurchase from inside the handler is not
    // refused as busy.
    if (std::exchange(purchaseInProgress, false)) outcome = std::move(newOutcome);
    // Both are taken first, because the handler may start the next purchase.
    const Outcome reported = outcome;
    std::exchange(resultHandler, nullptr)(reported.result, reported.product, reported.description);
}

} // namespace orvane

namespace orvane::kernel {
namespace {

struct Instance {
    Handle<InAppPurchasing> purchasing;
};

} // namespace

void InAppPurchase::Create() {
    Create(std::make_unique<LocalBilling>());
}

void InAppPurchase::Create(std::unique_ptr<Billing> store) {
    // The earlier node is destroyed first, and its component with it, so that two components do
    // not serve the run side by side.
    if (const auto earlier = GetPurchasingInstance()) earlier->GetNode().Destroy();
    Node& node = Node::Create("InAppPurchase");
    // The component belongs to this node, so without this a change of scene would end it together
    // with any purchase under way.
    node.KeepAcrossScenes();
    Service<Instance>().purchasing = node.Add<InAppPurchasing>(std::move(store));
}

// Empty until Create has run. The static calls in the header use the handle without testing it.
Handle<InAppPurchasing> InAppPurchase::GetPurchasingInstance() {
    return Service<Instance>().purchasing;
}

} // namespace orvane::kernel
