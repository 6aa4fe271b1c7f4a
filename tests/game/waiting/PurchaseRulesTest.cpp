/*
 * Checks which birth dates are accepted and how age and the month's payments decide whether a
 * purchase is allowed. Both tests build their dates from the current local day, so their cases
 * move with the calendar.
 */
#include "engine/base/DateTime.h"
#include "game/waiting/quartz/QuartzPurchaseInfo.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane {
namespace {

DateTime Today() {
    return DateTime::UtcNow().ToLocalTime();
}

BirthDate DaysAgo(int days) {
    const DateTime day = Today() - std::chrono::days(days);
    return {day.Year(), day.Month(), day.Day()};
}

TEST(PurchaseRules, OnlyAMonthFrom1900UntilNowIsABirthDate) {
    const auto isValid = [](int year, int month) {
        return BirthDate::FromInput(std::to_string(year), std::to_string(month)).has_value();
    };
    EXPECT_TRUE(isValid(1900, 1) && isValid(Today().Year(), Today().Month()));
    // In December the last pair has month 13, which is just as invalid as a month still to come.
    for (const auto& [year, month] :
         {std::pair{1899, 12}, {2000, 0}, {2000, 13}, {Today().Year(), Today().Month() + 1}})
        EXPECT_FALSE(isValid(year, month)) << year << "/" << month;
    EXPECT_FALSE(BirthDate::FromInput("", "1") || BirthDate::Parse("2001-02") || BirthDate::Parse("2001-x-03"));
    EXPECT_EQ(BirthDate::Parse("2001-2-3").value().ToString(), "2001-02-03");
}

TEST(PurchaseRules, TheMonthsSpendingStaysBelowTheLimitOfTheAge) {
    struct Case {
        int daysOld, monthsAgo, price;
        bool isAllowed;
    };
    // Ages are counted in years of 365 days, so a birth exactly 16 * 365 days ago already falls
    // into the second row.
    constexpr int sixteen = 16 * 365, twenty = 20 * 365;
    for (const Case& one : {Case{sixteen - 1, 0, 980, true},
                            {sixteen - 1, 0, 1000, false},
                            {sixteen - 1, 1, 1000, true},
                            {sixteen, 0, 1000, true},
                            {twenty - 1, 0, 16'000, false},
                            {twenty, 0, 900'000, true}}) {
        // The sum must stay below the limit: 4000 + 980 passes under 5000, but 4000 + 1000 does
        // not. A payment of another month is not counted, and in January the month 0 still differs
        // from the current one. From 20 on no row applies, so 900'000 passes.
        const QuartzPurchaseInfo info{
            .ageLimitList = {{.age_limit_max = 16, .amount_limit = 5000},
                             {.age_limit_min = 16, .age_limit_max = 20, .amount_limit = 20'000}},
            .monthTotalPayment = {.amount = 4000, .month = Today().Month() - one.monthsAgo},
            .birth = DaysAgo(one.daysOld)};
        EXPECT_EQ(info.CanPurchase({.price = one.price}), one.isAllowed) << one.daysOld << " " << one.price;
    }
}

} // namespace
} // namespace orvane
