#pragma once

#include "engine/ui/ScrollArea.h"
#include "game/ui/dialog/CommonDialogBase.h"
#include "game/waiting/quartz/PaidReceipt.h"
#include "game/waiting/quartz/QuartzPurchaseInfo.h"

namespace orvane {

struct Refusal;

// Sells Quartz for money: the age check, the monthly limit, a transaction of the server, the store, the booking of the
// receipt. What was paid for earlier and never booked is sent first. It makes way for the dialogs of the age and of
// the outcome, which bring it back.
class QuartzProductDialog : public CommonDialogBase {
public:
    // Loads what it needs, and opens it.
    static Task<> BeginVisit();
    // Goes on with a visit.
    static void Reopen(Shared<QuartzPurchaseInfo> info);

    explicit QuartzProductDialog(Shared<QuartzPurchaseInfo> info) : info(std::move(info)) {}

    struct Parts {
        Part<Node> productPanel{"ProductPanel"};
        Part<Node> legalPanel{"LegalPanel"};
        Part<Text> legalText{"LegalText"};
        Part<Button> productButton{"ProductButton"};
        Part<Button> legalButton{"LegalButton"};
        Part<ScrollArea> scroll{"Scroll View"};
        Part<Node> content{"Scroll View/Content"};
    };

private:
    void Initialize() override;
    void ShowProductPanel();
    Routine Prepare();
    // Ends once the dialog has appeared. False without a list.
    Task<bool> ListProducts();
    Task<bool> RequestProductList();
    void AddRow(const api::CurrencyProduct& product);

    void OnProductChosen(const api::CurrencyProduct& product);
    Routine Purchase(api::CurrencyProduct product);
    Task<std::optional<std::string>> RequestIssueTransaction(int productId);
    Task<> RequestBuyProduct(PaidReceipt paid);
    std::string NameOf(const std::string& storeProductId) const;

    void MakeWayFor(std::function<void()> openNext);
    void Warn(const Refusal& refusal);

    Shared<QuartzPurchaseInfo> info;
    Parts parts;
};

} // namespace orvane
