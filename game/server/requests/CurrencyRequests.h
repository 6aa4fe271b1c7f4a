/*
 * Defines the messages for a purchase, which takes three calls in order. The first lists the
 * products with the age limits and the month's total, the second turns a chosen product into a
 * transaction id, and the third hands that id back with the payment data. The month's total comes
 * with both the first and the last reply, so it can be refreshed after a purchase without another
 * fetch.
 */
#pragma once

#include "game/server/records/CommonRecords.h"
#include "game/server/records/CurrencyRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Buying the paid currency.
namespace orvane::api {

struct CurrencyGetRequest {
    static constexpr std::string_view path = "currency/get";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<CurrencyProduct> currency_product_list;
        std::vector<Currency> currency_list;
        std::vector<PurchaseAgeLimit> purchase_age_limit_list;
        MonthTotalPayment month_total_payment;
        std::string birthday;
    };
    RequestParam param;
};

struct CurrencyIssueTransactionRequest {
    static constexpr std::string_view path = "currency/issue_transaction";
    struct RequestParam {
        int currency_product_id = 0;
        // An unset optional is different from an empty string: it says that no date is given with
        // this transaction.
        std::optional<std::string> birthday; // as 2001-02-03, once
    };
    struct ResponseParam {
        UpdateUser update_user;
        std::string transaction_id;
    };
    RequestParam param;
};

struct CurrencyBuyRequest {
    static constexpr std::string_view path = "currency/buy";
    struct RequestParam {
        // The id received from CurrencyIssueTransactionRequest; that call has to succeed first.
        std::string transaction_id;
        std::string payment_data;
    };
    struct ResponseParam {
        UpdateUser update_user;
        CurrencyBuyResult currency_buy_result;
        MonthTotalPayment month_total_payment;
    };
    RequestParam param;
};

} // namespace orvane::api
