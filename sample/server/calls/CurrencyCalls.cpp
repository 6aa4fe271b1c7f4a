#include "engine/data/Record.h"
#include "engine/platform/LocalBilling.h"
#include "game/server/requests/CurrencyRequests.h"
#include "sample/server/Call.h"
#include "sample/server/JapanTime.h"

#include <fmt/format.h>

namespace orvane::sample {

struct PurchaseLog {
    static constexpr std::string_view area = "purchases";

    struct Transaction {
        std::string id;
        int productId = 0;
        int price = 0;
        std::int64_t bookedTime = 0; // 0 until its receipt has come, which may be days later.
    };

    std::string birthday;
    std::vector<Transaction> transactions;
};

namespace {

using namespace api;
using Transaction = PurchaseLog::Transaction;

constexpr std::int64_t weekSeconds = 7 * 24 * 60 * 60;

const Table<CurrencyProduct> products("currency_product");
const Table<PurchaseAgeLimit> ageLimits("purchase_age_limit");

MonthTotalPayment MonthTotal(const Call& call) {
    const DateTime today = JapanTime(call.now);
    MonthTotalPayment total{.currenc_code = "JPY", .month = today.Month()};
    for (const Transaction& transaction : call.player.Area<PurchaseLog>().transactions)
        if (JapanTime(transaction.bookedTime) >= DateTime(today.Year(), today.Month(), 1))
            total.amount += transaction.price;
    return total;
}

// Counted as the client does: every 365 days are a year.
std::int64_t RequireAge(const Call& call) {
    const auto birth = DateTime::Parse(call.player.Area<PurchaseLog>().birthday, "yyyy-MM-dd");
    const DateTime today = JapanTime(call.now);
    Require(birth && *birth <= today, ERROR_CODE::INPUT_BIRTHDAY, "生年月が正しくありません。");
    return (today - *birth) / std::chrono::days(365);
}

void RequireWithinAgeLimit(const Call& call, int price) {
    const std::int64_t age = RequireAge(call);
    for (const PurchaseAgeLimit& bracket : call.tables[ageLimits])
        if (age < bracket.age_limit_max)
            return Require(MonthTotal(call).amount + price < bracket.amount_limit, ERROR_CODE::OVER_MONTH_AMOUNT_LIMIT,
                           "今月の課金上限に達しています。");
}

void RequireOnSale(const Call& call, const CurrencyProduct& product) {
    const auto isBelow = [&](int limit, std::int64_t since) {
        const auto counts = [&](const Transaction& one) {
            return one.productId == product.currency_product_id && one.bookedTime > since;
        };
        return limit < 1 || std::ranges::count_if(call.player.Area<PurchaseLog>().transactions, counts) < limit;
    };
    Require(product.start_time <= call.now && call.now <= product.end_time, ERROR_CODE::FAILED, "販売期間外です。");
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

// The first birthday stands: nobody grows older by asking again.
Reply<CurrencyIssueTransactionRequest> Issue(Call& call, const CurrencyIssueTransactionRequest& request) {
    PurchaseLog& log = call.player.Area<PurchaseLog>();
    const auto& product =
        RowWith(call.tables[products], &CurrencyProduct::currency_product_id, request.param.currency_product_id);
    if (log.birthday.empty()) log.birthday = request.param.birthday;
    RequireOnSale(call, product);
    RequireWithinAgeLimit(call, product.price);
    log.transactions.push_back(
        {fmt::format("order-{}", call.player.NewId()), product.currency_product_id, product.price});
    return {.transaction_id = log.transactions.back().id};
}

// A receipt names its transaction, so it cannot be booked under another; a repeat is answered as the first was.
Reply<CurrencyBuyRequest> Book(Call& call, const CurrencyBuyRequest& request) {
    auto& transactions = call.player.Area<PurchaseLog>().transactions;
    const auto transaction = std::ranges::find(transactions, request.param.transaction_id, &Transaction::id);
    Require(transaction != transactions.end(), ERROR_CODE::FAILED, "購入手続きが見つかりません。");
    const auto& product = RowWith(call.tables[products], &CurrencyProduct::currency_product_id, transaction->productId);
    const auto receipt = LocalBilling::Verify(request.param.payment_data, ORVANE_STORE_KEY);
    Require(receipt && receipt->developerPayload == transaction->id && receipt->productId == product.product_id,
            ERROR_CODE::FAILED, "購入を確認できませんでした。");

    if (transaction->bookedTime == 0) {
        RequireWithinAgeLimit(call, transaction->price); // Others may have been booked since it was issued.
        transaction->bookedTime = call.now;
        call.player.paidQuartz += product.pay_number;
        call.player.freeQuartz += product.free_number;
    }
    return {.currency_buy_result = {call.Owned().QuartzBalances()}, .month_total_payment = MonthTotal(call)};
}

const Routes routes{GetProducts, Issue, Book};

} // namespace
} // namespace orvane::sample
