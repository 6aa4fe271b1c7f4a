#pragma once

#include "game/server/records/CommonRecords.h"

#include <cstdint>
#include <string>
#include <vector>

// Buying the paid currency.
namespace orvane::api {

struct CurrencyProductBonus {
    std::string bonus_text;
    std::vector<RewardArray> reward_list;
};

struct CurrencyProduct {
    int currency_product_id = 0;
    int sort_order = 0;
    std::string name;
    std::string description;
    int pay_number = 0;     // paid units granted
    int free_number = 0;    // free units granted
    std::string product_id; // the store's product id
    std::string currency_code;
    int price = 0;
    int limit_week = 0;
    int limit_account = 0;
    CurrencyProductBonus currency_product_bonus;
    std::string resource_path;
    std::int64_t start_time = 0;
    std::int64_t end_time = 0;
};

struct CurrencyBuyResult {
    std::vector<Currency> currency_list;
};

struct MonthTotalPayment {
    std::string currenc_code; // spelt so by the server
    int amount = 0;
    int month = 0;
};

struct PurchaseAgeLimit {
    int age_limit_min = 0;
    int age_limit_max = 0;
    std::string currenc_code; // spelt so by the server
    int amount_limit = 0;
};

} // namespace orvane::api
