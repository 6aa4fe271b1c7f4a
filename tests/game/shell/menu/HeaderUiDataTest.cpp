/*
 * Checks the stamina arithmetic alone, without a scene, by setting the time at which values were
 * applied and the present time. Only ticks that end between the two add points, the sum stops at
 * the maximum, and a clock put back takes nothing away.
 */
#include "game/shell/menu/HeaderUiData.h"

#include "game/server/AppTime.h"

#include <gtest/gtest.h>

namespace orvane::test {

// In the first row the tick at 1300 falls between 1250 and 1330, so 10 becomes 11, and 1600 - 1330
// leaves 270 seconds. With 1950 applied, three ticks are already in the points: 10 stays, and the
// next is due at 2200.
TEST(HeaderUiData, CountsTheTicksThatEndedSinceTheValuesWereApplied) {
    const struct {
        const char* what;
        api::Stamina stamina; // The points, their maximum, since when, and the seconds that each takes.
        std::int64_t applied, now;
        int points, toNext, toFull;
    } cases[] = {
        {"one tick later", {10, 12, 1000, 300}, 1250, 1330, 11, 270, 270},
        {"just before a tick", {10, 12, 1000, 300}, 1250, 1299, 10, 1, 301},
        {"right on a tick", {10, 13, 1000, 300}, 1250, 1300, 11, 300, 600},
        {"earlier ticks are in the stored points", {10, 12, 1000, 300}, 1950, 1958, 10, 242, 542},
        {"never applied", {10, 14, 1000, 300}, 0, 1950, 13, 250, 250},
        {"before the base time", {10, 11, 1000, 300}, 100, 350, 10, 300, 300},
        {"the clock was put back", {10, 12, 1000, 300}, 9000, 1100, 10, 200, 500},
        {"long away", {10, 50, 1000, 1}, 1000, 9'000'000'000, 50, 1, 0},
        {"stored above the maximum", {70, 50, 1000, 300}, 1000, 1000, 50, 300, 0},
        {"no tick", {10, 50, 1000, 0}, 1000, 9000, 10, 0, 0},
        {"no stamina at all", {}, 1000, 9000, 0, 0, 0},
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(row.what);
        api::HeaderUi record{.stamina = row.stamina};
        HeaderUiData data(record);
        data.criterionTime = row.applied;
        AppTime::SetServerTime(row.now);
        EXPECT_EQ(data.StaminaNum(), row.points);
        EXPECT_EQ(data.GetNextStaminaRecoveryTimeSpan().count(), row.toNext);
        EXPECT_EQ(data.GetFullRecoveryTimeSpan().count(), row.toFull);
    }
}

} // namespace orvane::test
