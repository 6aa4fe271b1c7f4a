#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/server/records/CurrencyRecords.h"
#include "game/waiting/quartz/BirthDate.h"

#include <set>

namespace orvane {

// What the dialogs of one visit to the Quartz store hand to each other, as each closes and opens the next.
struct QuartzPurchaseInfo {
    // The first bracket that ends above that age has the limit; nothing where there is none.
    std::optional<int> MonthlyLimitAt(int age) const;
    // The month's spending must stay below the limit. False while the birth date is unknown.
    bool CanPurchase(const api::CurrencyProduct& product) const;

    LoadedAssets assets;
    std::optional<std::vector<api::CurrencyProduct>> productList; // Until the server has been asked, none.
    std::vector<api::PurchaseAgeLimit> ageLimitList;
    api::MonthTotalPayment monthTotalPayment;
    std::optional<BirthDate> birth;
    bool isFirstInputBirth = false; // The server does not know it yet.
    float listPosition = 1;
    std::set<std::string> resentReceipts; // Each once a visit, or a refused one would bar the way to the list.
};

} // namespace orvane
