/*
 * Runs one visit to the product list and takes a chosen product through to a booked receipt. Each
 * opening builds a new dialog around the same shared info, so the list, the birth date and the
 * scroll position outlast any single dialog. Initialize starts Prepare, which fills the list and
 * then sends at most one unbooked receipt. A tapped row leads through OnProductChosen to Purchase,
 * where the transaction must come before the store and the saved receipt before the booking
 * request. Outcomes that need another dialog go through MakeWayFor, and that dialog reopens this
 * one.
 */
#include "game/waiting/quartz/QuartzProductDialog.h"

#include "engine/platform/KeyValueStore.h"
#include "engine/scene/Template.h"
#include "game/data/app/AppInfo.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/CurrencyRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogWebView.h"
#include "game/ui/dialog/CommonDialogs.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/layers/WaitingIndicator.h"
#include "game/waiting/quartz/QuartzPurchaseAgeDialog.h"
#include "game/waiting/quartz/QuartzPurchasePlatformBase.h"

namespace orvane {
namespace {

constexpr char productTemplate[] = "QuartzPurchaseDialog";
constexpr char rowTemplateName[] = "QuartzPurchaseListItem";
constexpr int quartzResourceType = 2;

struct ProductParts {
    Part<Image> icon{"Icon/Image"};
    Part<Image> pack{"Pack"};
    Part<Text> name{"NameTextArea/Text"};
    Part<Text> description{"DescriptionTextArea/Text"};
    Part<Text> price{"PriceTextArea/Text"};
    Part<Node> footer{"Footer"};
    Part<Text> footerText{"Footer/Text"};
};

const auto quartzProductDialogChecks = {
    PartsCheck::Of<QuartzProductDialog::Parts>(Archives::quartzPurchase, productTemplate),
    PartsCheck::Of<ProductParts>(Archives::quartzPurchase, rowTemplateName)};

// The limit per account wins over the weekly one: with 1 and 3, only the account's text appears.
// With both at 0 the result is empty, and AddRow hides the footer.
Markup HowOftenItSells(const api::CurrencyProduct& product) {
    if (product.limit_account >= 1)
        return Format(Localization::GetText(Labels::KEY_QUARTZSHOP_05), product.limit_account);
    if (product.limit_week >= 1) return Format(Localization::GetText(Labels::KEY_QUARTZSHOP_04), product.limit_week);
    return {};
}

void ShowLegalPage() {
    const Markup& title = Localization::GetText(Labels::KEY_SUPPORT_04);
    CommonDialogWebView::Create(AppInfo::SpecifiedCommercialTransactionsUrl(), title).Show();
}

// Only an Error gets here. A player who gives up in our own question ends with Cancel, and
// Purchase then shows nothing.
void ShowStoreError(const std::string& description) {
    const char* text = description == "UserCancelled" ? "決済をキャンセルしました" : "決済に失敗しました";
    ShowQuestion({.title = "エラー", .text = text, .yes = "OK", .no = "閉じる", .mood = DialogMood::Hurt});
}

void ShowThanks(Shared<QuartzPurchaseInfo> info, const std::string& productName) {
    CommonDialogOk& thanks =
        ShowNotice({.title = Localization::GetText(Labels::KEY_QUARTZSHOP_21) + Markup("(テスト購入)"),
                    .text = Format(Localization::GetText(Labels::KEY_QUARTZSHOP_22), productName),
                    .ok = "ＯＫ"});
    // The callback belongs to the notice and holds its own share of info, because the product
    // dialog has already made way by then.
    const Callback<> goOn{&thanks, [info] { QuartzProductDialog::Reopen(info); }};
    thanks.SetOnButtonClickCallBack(goOn, goOn);
}

} // namespace

Task<> QuartzProductDialog::BeginVisit() {
    const auto info = MakeShared<QuartzPurchaseInfo>();
    // The archive has to be loaded before Reopen uses its template. Keeping it in info holds it
    // for the dialogs that follow.
    info->assets = co_await AppAssetManager::Load(Archives::quartzPurchase);
    Reopen(info);
}

void QuartzProductDialog::Reopen(Shared<QuartzPurchaseInfo> info) {
    OpenDialog<QuartzProductDialog>(productTemplate, DialogSizeType::LARGE, std::move(info));
}

void QuartzProductDialog::Initialize() {
    parts = BindParts<Parts>(Front());
    parts.legalText->SetText(Localization::GetText(Labels::KEY_QUARTZSHOP_03));
    SetButtonEvent(*parts.legalButton, {this, ShowLegalPage});
    SetButtonEvent(*parts.productButton, {this, [this] { ShowProductPanel(); }});
    ShowProductPanel();
    Start(Prepare());
}

void QuartzProductDialog::ShowProductPanel() {
    SetText(Localization::GetText(Labels::KEY_QUARTZSHOP_01));
    parts.productPanel.SetActive(true);
    parts.legalPanel.SetActive(false);
}

// The indicator keeps the player from a new purchase until the old ones are settled.
Routine QuartzProductDialog::Prepare() {
    if (!co_await ShowWaitingFor(ListProducts())) co_return void(Close());

    const std::vector<PaidReceipt> unbooked = PaidReceipt::Unbooked();
    // The insert succeeds only for a receipt not yet tried in this visit. One is sent per opening,
    // because its outcome closes this dialog and the next opening runs Prepare again. With A in
    // the settings and both A and B in the store, the first opening sends A, the second passes
    // over A and sends B, and the third sends nothing.
    for (const PaidReceipt& paid : unbooked)
        if (info->resentReceipts.insert(paid.receipt).second) co_return co_await RequestBuyProduct(paid);
}

Task<bool> QuartzProductDialog::ListProducts() {
    // A reopened dialog finds the list in info and asks the server only once per visit.
    const bool hasList = info->productList || co_await RequestProductList();
    if (hasList) {
        for (const api::CurrencyProduct& product : *info->productList) AddRow(product);
        // The position is relative to the content, so the rows must be there before it is
        // restored.
        parts.scroll->SetVerticalPosition(info->listPosition);
    }
    co_await Until([this] { return IsRun(); });
    co_return hasList;
}

Task<bool> QuartzProductDialog::RequestProductList() {
    const auto answer = co_await Send(api::CurrencyGetRequest{});
    // Nothing in info changes on a failure, so a set productList means that the fields below were
    // filled as well.
    if (!answer) co_return false;
    info->productList = answer->currency_product_list;
    info->ageLimitList = answer->purchase_age_limit_list;
    info->monthTotalPayment = answer->month_total_payment;
    info->birth = BirthDate::Parse(answer->birthday);
    // An empty birthday also leaves birth unset. The flag makes the next transaction request carry
    // the date that the player enters.
    info->isFirstInputBirth = answer->birthday.empty();
    GlobalMemoryData::Player().SetQuartz(answer->currency_list);
    co_return true;
}

void QuartzProductDialog::AddRow(const api::CurrencyProduct& product) {
    Node& row = Instantiate(rowTemplateName, *parts.content);
    row.SetName(std::to_string(product.currency_product_id));
    // The product is captured by value, so the button does not depend on the list's element
    // staying where it is.
    SetButtonEvent(*row.Get<Button>(), {this, [this, product] { OnProductChosen(product); }});

    const auto looks = BindParts<ProductParts>(row);
    ShowSprite(looks.icon, SpriteConstant::GetResourceTypeIconName(quartzResourceType, 0));
    // The template shows a pack without a picture of its own.
    if (const SpritePtr pack = AppAssetManager::GetAsset<Sprite>(product.resource_path)) looks.pack->SetSprite(pack);
    looks.name->SetText(product.name);
    looks.description->SetText(product.description);
    looks.price->SetText(Format(Localization::GetText(Labels::KEY_QUARTZSHOP_09_01), product.price));
    const Markup footer = HowOftenItSells(product);
    looks.footer.SetActive(!footer.IsEmpty());
    looks.footerText->SetText(footer);
}

// The birth date is checked first because CanPurchase is also false without one, and the player
// would then get the limit warning instead of the question about age.
void QuartzProductDialog::OnProductChosen(const api::CurrencyProduct& product) {
    if (!info->birth)
        MakeWayFor([this] { QuartzPurchaseAgeDialog::Open(info); });
    else if (!info->CanPurchase(product))
        MakeWayFor([this] { QuartzPurchaseAgeDialog::OpenLimitWarning(info); });
    else
        Start(Purchase(product));
}

// Takes the product by value, since the routine goes on after the caller's reference may have
// ended.
Routine QuartzProductDialog::Purchase(api::CurrencyProduct product) {
    const InputHold hold;
    const auto transactionId = co_await RequestIssueTransaction(product.currency_product_id);
    if (!transactionId) co_return;

    using PurchaseState = QuartzPurchasePlatformBase::PurchaseState;
    const auto store = std::make_unique<QuartzPurchasePlatformBase>(product, *transactionId);
    const auto result = co_await store->Run();
    if (result.state == PurchaseState::Error) ShowStoreError(result.description);
    // An Error has been shown by now and a Cancel needs no message. Neither leaves a receipt to
    // keep.
    if (result.state != PurchaseState::Ok) co_return;

    // A product that was still owned comes back with its old receipt, which belongs to the old transaction.
    const PaidReceipt paid{result.data.gameTransactionId, result.data.receipt};
    paid.Keep();
    // Waits until the settings are stored before anything is sent. If the app ends during the
    // request, the next visit finds the receipt through Unbooked and sends it again.
    co_await KeyValueStore::Saved();
    co_await RequestBuyProduct(paid);
}

// The birth date is set here, because OnProductChosen starts no purchase without it. It goes along
// only while the server lacks it, and the flag falls only after a good answer, so a refused
// request sends it again next time.
Task<std::optional<std::string>> QuartzProductDialog::RequestIssueTransaction(int productId) {
    const api::CurrencyIssueTransactionRequest request{
        {.currency_product_id = productId,
         .birthday = info->isFirstInputBirth ? std::optional(info->birth->ToString()) : std::nullopt}};
    const auto answer = co_await ShowWaitingFor(Send(request, {.handlesRefusals = true}));
    if (!answer) {
        Warn(answer.error());
        co_return std::nullopt;
    }
    info->isFirstInputBirth = false;
    co_return answer->transaction_id;
}

Task<> QuartzProductDialog::RequestBuyProduct(PaidReceipt paid) {
    // The name is looked up before Forget consumes the product, as the store's list of owned
    // products is what links a receipt to its product id.
    const std::string productName = NameOf(paid.StoreProductId());
    const api::CurrencyBuyRequest request{{paid.transactionId, paid.receipt}};
    const InputHold hold;
    const auto answer = co_await ShowWaitingFor(Send(request, {.handlesRefusals = true}));
    // A refused receipt is not forgotten. It stays in the settings and the store, and Unbooked
    // returns it again.
    if (!answer) co_return Warn(answer.error());

    paid.Forget();
    GlobalMemoryData::Player().SetQuartz(answer->currency_buy_result.currency_list);
    info->monthTotalPayment = answer->month_total_payment;
    MakeWayFor([this, productName] { ShowThanks(info, productName); });
}

// Needs a loaded list, which both ways into RequestBuyProduct have. The general word stands in for
// an id that is not on sale, including the empty one of a receipt that the store does not list.
std::string QuartzProductDialog::NameOf(const std::string& storeProductId) const {
    const auto found = std::ranges::find(*info->productList, storeProductId, &api::CurrencyProduct::product_id);
    return found == info->productList->end() ? "クォーツ" : found->name;
}

void QuartzProductDialog::MakeWayFor(std::function<void()> openNext) {
    // The next opening is a new dialog with a new scroll area, so the position has to be put into
    // info before this one goes.
    info->listPosition = parts.scroll->NormalizedPosition().y;
    FadeOut(DialogAnswer::Other, {this, std::move(openNext)});
}

// Going over the monthly limit gets the form with the table of limits, and any other refusal shows
// the server's own message.
void QuartzProductDialog::Warn(const Refusal& refusal) {
    if (refusal.Is(CommonConstant::ERROR_CODE::OVER_MONTH_AMOUNT_LIMIT))
        MakeWayFor([this] { QuartzPurchaseAgeDialog::OpenLimitWarning(info); });
    else
        MakeWayFor([this, refusal] { QuartzPurchaseAgeDialog::OpenError(info, refusal.message); });
}

} // namespace orvane
