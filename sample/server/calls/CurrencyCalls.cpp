#include "engine/data/Record.h"
#include "engine/platform/LocalBilling.h"
#include "game/server/requests/CurrencyRequests.h"
#include "sample/server/Amount.h"
#include "sample/server/Call.h"
#include "sample/server/JapanTime.h"
#include "sample/server/Secrets.h"

namespace orvane::sample {

struct PurchaseLog {
    static constexpr std::string_view area = "purchases";

    // From its issue on the player may pay it, perhaps days later, and then gets what it is for.
    struct Transaction {
        std::string id;
        int productId = 0;
        int price = 0;
        PastTime bookedTime; // 0 until its receipt has come.
        PastTime issuedTime;
        std::string orderId; // The store's number of the payment; empty for those that earlier builds have booked.
        std::optional<api::CurrencyProduct> product; // As it was offered, until it is booked.
    };

    std::string birthday;
    std::vector<Transaction> transactions;
};

namespace {

using namespace api;
using Transaction = PurchaseLog::Transaction;

constexpr std::int64_t secondsToPay = 60 * 60; // After that the player has most likely turned back at the till.

const Table<CurrencyProduct> products("currency_product");
const Table<PurchaseAgeLimit> ageLimits("purchase_age_limit");

MonthTotalPayment MonthTotal(const Call& call) {
    MonthTotalPayment total{.currenc_code = "JPY", .month = JapanTime(call.now).Month()};
    for (const Transaction& transaction : call.player.Area<PurchaseLog>().transactions)
        if (transaction.bookedTime >= StartOfMonth(call.now)) AddTo(total.amount, transaction.price);
    return total;
}

// Counted as the client does: every 365 days are a year.
std::int64_t RequireAge(const Call& call) {
    const auto birth = DateTime::Parse(call.player.Area<PurchaseLog>().birthday, "yyyy-MM-dd");
    const DateTime today = JapanTime(call.now);
    Require(birth && *birth <= today, ERROR_CODE::INPUT_BIRTHDAY, "生年月が正しくありません。");
    return (today - *birth) / std::chrono::days(365);
}

// What is being paid counts as if it were booked, or several purchases at once would pass the limit together.
void RequireWithinAgeLimit(const Call& call, const CurrencyProduct& product) {
    std::int64_t total = std::int64_t{MonthTotal(call).amount} + product.price;
    for (const Transaction& other : call.player.Area<PurchaseLog>().transactions)
        if (other.bookedTime == 0 && other.productId != product.currency_product_id &&
            other.issuedTime > call.now - secondsToPay)
            total += other.price;

    const std::int64_t age = RequireAge(call);
    for (const PurchaseAgeLimit& bracket : call.tables[ageLimits])
        if (age < bracket.age_limit_max)
            return Require(total < bracket.amount_limit, ERROR_CODE::OVER_MONTH_AMOUNT_LIMIT,
                           "今月の課金上限に達しています。");
}

void RequireBelowItsLimits(const Call& call, const CurrencyProduct& product) {
    const auto isBelow = [&](int limit, std::int64_t since) {
        const auto counts = [&](const Transaction& one) {
            return one.productId == product.currency_product_id && one.bookedTime > since;
        };
        return limit < 1 || std::ranges::count_if(call.player.Area<PurchaseLog>().transactions, counts) < limit;
    };
    Require(isBelow(product.limit_account, 0) && isBelow(product.limit_week, call.now - weekSeconds),
            ERROR_CODE::FAILED, "この商品は購入回数の上限に達しています。");
}

Reply<CurrencyGetRequest> GetProducts(Call& call, const CurrencyGetRequest&) {
    return {.currency_product_list = call.tables[products],
            .currency_list = call.Owned().QuartzBalances(),
            .purchase_age_limit_list = call.tables[ageLimits],
            .month_total_payment = MonthTotal(call),
            .birthday = call.player.Area<PurchaseLog>().birthday};
}

// The first birthday stands, also when the purchase is refused: nobody grows older by asking again.
void TakeBirthday(Call& call, const std::string& birthday) {
    std::string& kept = call.player.Area<PurchaseLog>().birthday;
    if (!kept.empty()) return;
    kept = birthday;
    RequireAge(call);
    call.evenIfRefused = [&call, birthday] {
        Player player = call.accounts.Find(call.player.id).value();
        player.Area<PurchaseLog>().birthday = birthday;
        call.accounts.Save(player);
    };
}

// Here is the only place to say no: what has been paid must be booked. A player has one open transaction for a product,
// and gets it again after turning back at the till. So nobody can gather several, to pay them all in the end.
Reply<CurrencyIssueTransactionRequest> Issue(Call& call, const CurrencyIssueTransactionRequest& request) {
    const auto& product =
        RequireRow(call.tables[products], &CurrencyProduct::currency_product_id, request.param.currency_product_id);
    TakeBirthday(call, request.param.birthday.value_or(""));
    Require(product.start_time <= call.now && call.now <= product.end_time, ERROR_CODE::FAILED, "販売期間外です。");
    RequireBelowItsLimits(call, product);
    RequireWithinAgeLimit(call, product);

    std::vector<Transaction>& transactions = call.player.Area<PurchaseLog>().transactions;
    auto open = std::ranges::find_if(transactions, [&](const Transaction& one) {
        return one.productId == product.currency_product_id && one.bookedTime == 0;
    });
    if (open == transactions.end())
        open = transactions.insert(open, {.id = "order-" + RandomText(20), .productId = product.currency_product_id});
    open->price = product.price;
    open->issuedTime = call.now;
    open->product = product;
    return {.transaction_id = open->id};
}

// A payment counts once, on one account: the key of its document is unique. True when this player has had it before.
bool IsBooked(Call& call, const std::string& orderId) {
    const std::string key = "store_order/" + orderId;
    Documents& documents = call.accounts.SharedDocuments();
    if (const auto payer = documents.Find(key)) {
        Require(*payer == std::to_string(call.player.id), ERROR_CODE::FAILED, "購入を確認できませんでした。");
        return true;
    }
    documents.Keep(key, std::to_string(call.player.id));
    return false;
}

// What has been paid for is booked also when it has left the shop since.
CurrencyProduct ProductOf(const Call& call, const Transaction& transaction) {
    const auto* row = FindRow(call.tables[products], &CurrencyProduct::currency_product_id, transaction.productId);
    Require(row || transaction.product, ERROR_CODE::FAILED, "この商品は販売を終了しました。");
    return row ? *row : *transaction.product;
}

// A receipt names its transaction, so it cannot be booked under another; a repeat is answered as the first was.
Reply<CurrencyBuyRequest> Book(Call& call, const CurrencyBuyRequest& request) {
    std::vector<Transaction>& transactions = call.player.Area<PurchaseLog>().transactions;
    auto transaction = std::ranges::find(transactions, request.param.transaction_id, &Transaction::id);
    Require(transaction != transactions.end(), ERROR_CODE::FAILED, "購入手続きが見つかりません。");
    const CurrencyProduct product = ProductOf(call, *transaction);
    const auto receipt = LocalBilling::Verify(request.param.payment_data, ORVANE_STORE_KEY);
    Require(receipt && receipt->developerPayload == transaction->id && receipt->productId == product.product_id,
            ERROR_CODE::FAILED, "購入を確認できませんでした。");

    const bool isOfAnEarlierBuild = transaction->bookedTime != 0 && transaction->orderId.empty();
    if (!IsBooked(call, receipt->orderId) && !isOfAnEarlierBuild) {
        const bool isPaidTwice = transaction->bookedTime != 0;
        if (isPaidTwice) { // What the limits forbid stays unconsumed, for the store to refund.
            RequireBelowItsLimits(call, product);
            RequireWithinAgeLimit(call, product);
            transaction = transactions.insert(transactions.end(), Transaction(*transaction));
        }
        transaction->bookedTime = call.now;
        transaction->orderId = receipt->orderId;
        transaction->product.reset();
        AddTo(call.player.paidQuartz, product.pay_number);
        AddTo(call.player.freeQuartz, product.free_number);
    }
    return {.currency_buy_result = {call.Owned().QuartzBalances()}, .month_total_payment = MonthTotal(call)};
}

const Routes currencyRoutes{Reads(GetProducts), Issue, Book};

} // namespace
} // namespace orvane::sample
