/*
 * Decides whether a product's price fits the buyer's monthly limit, given the age, the brackets
 * and what was spent this month.
 */
#include "game/waiting/quartz/QuartzPurchaseInfo.h"

#include "engine/base/DateTime.h"

namespace orvane {

constexpr int unlimited = -1;

std::optional<int> QuartzPurchaseInfo::MonthlyLimitAt(int age) const {
    for (const api::PurchaseAgeLimit& bracket : ageLimitList)
        if (bracket.age_limit_max > age)
            return bracket.amount_limit == unlimited ? std::nullopt : std::optional(bracket.amount_limit);
    return std::nullopt;
}

bool QuartzPurchaseInfo::CanPurchase(const api::CurrencyProduct& product) const {
    if (!birth) return false;
    // A total from another month counts as 0.
    const bool isThisMonth = monthTotalPayment.month == DateTime::UtcNow().ToLocalTime().Month();
    const std::int64_t spent = isThisMonth ? monthTotalPayment.amount : 0;
    const std::optional<int> limit = MonthlyLimitAt(birth->Age());
    // With a limit of 5000 and 4000 spent, a price of 980 passes and 1000 does not.
    return !limit || spent + product.price < *limit;
}

} // namespace orvane
