#pragma once

#include "engine/base/Handle.h"
#include "engine/base/Routine.h"
#include "game/framework/purchase/BillingInAppWrapper.h"
#include "game/server/records/CurrencyRecords.h"

namespace orvane {

class CommonDialogYesNo;

// One purchase in the store: it has the player confirm, starts it, and waits for its end. The question stays open
// meanwhile, so that the player can give up on a store that does not answer.
class QuartzPurchasePlatformBase : public Owner {
public:
    enum class PurchaseState { Error, Ok, Cancel };

    struct PurchaseResult {
        PurchaseState state = PurchaseState::Error;
        Product data{};
        std::string description{}; // "UserCancelled" for an error that is the player's change of mind in the store.
    };

    // Lets a purchase be tried where the store lists no products.
    static void SetProductForEditor(const std::vector<api::CurrencyProduct>& products);

    QuartzPurchasePlatformBase(api::CurrencyProduct product, std::string transactionId)
        : product(std::move(product)), transactionId(std::move(transactionId)) {}

    Task<PurchaseResult> Run();

private:
    void StartPurchase();
    void End(PurchaseResult result);

    api::CurrencyProduct product;
    std::string transactionId;
    Handle<CommonDialogYesNo> question;
    Pending<PurchaseResult> outcome;
};

} // namespace orvane
