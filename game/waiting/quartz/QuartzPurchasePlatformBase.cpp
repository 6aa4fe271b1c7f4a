/*
 * Turns a store purchase that reports through callbacks into one result that Run can await. Run
 * shows the question and then waits on outcome. Cancelling, a failed start and the store's answer
 * all meet in End, which resolves outcome and removes the question.
 */
#include "game/waiting/quartz/QuartzPurchasePlatformBase.h"

#include "game/framework/purchase/InAppPurchase.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogs.h"

namespace orvane {

using kernel::InAppPurchase;

void QuartzPurchasePlatformBase::SetProductForEditor(const std::vector<api::CurrencyProduct>& products) {
    StoreProductList list;
    for (const api::CurrencyProduct& one : products) list.all.push_back({.definition = {.id = one.product_id}});
    InAppPurchase::GetPurchasingInstance()->SetProduct(std::move(list));
}

Task<QuartzPurchasePlatformBase::PurchaseResult> QuartzPurchasePlatformBase::Run() {
    if (!InAppPurchase::HasProduct()) co_return PurchaseResult{.description = "商品リストがありませんでした"};

    question = ShowQuestion(
        {.title = "テスト購入", .text = product.name + "を購入します。", .yes = "購入", .no = "キャンセル"});
    const Callback<> cancel{this, [this] { End({.state = PurchaseState::Cancel}); }};
    question->SetOnButtonClickCallBack(cancel, nullptr, cancel);
    // Yes gets a click handler of its own instead of a closing callback, so the question remains
    // while the store works.
    question->GetButton(DialogAnswer::Yes).SetOnClickEvent(this, [this] { StartPurchase(); });
    co_return co_await outcome;
}

void QuartzPurchasePlatformBase::StartPurchase() {
    if (!question->IsRun()) return;
    // A second tap must not start a second purchase for the same transaction.
    question->ChangeYesButtonInteractable(false);
    const auto hear = [this](bool succeeded, const Product& data, const std::string& description) {
        End({succeeded ? PurchaseState::Ok : PurchaseState::Error, data, description});
    };
    if (!InAppPurchase::StartPurchase({this, hear}, product.product_id, transactionId))
        End({.description = "指定した商品がありませんでした"});
}

void QuartzPurchasePlatformBase::End(PurchaseResult result) {
    outcome.Resolve(std::move(result));
    if (question) question->Remove();
}

} // namespace orvane
