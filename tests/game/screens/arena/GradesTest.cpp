/*
 * Runs a table of grade changes through GradeOutcome::Of and compares its three badges and its
 * popup flag, then checks how digits are grouped.
 */
#include "game/screens/arena/result/GradeOutcome.h"

#include <gtest/gtest.h>

namespace orvane {
namespace {

using enum RankBadge;

TEST(GradeOutcome, ChoosesBadgesAndPopupByTheChange) {
    // In the fourth row grade 56 with 1200 points becomes 60, so there is a popup and the badge
    // goes from PlatinumA to Legend. With 0 old points, in the row after it, there is no popup and
    // first is Legend at once.
    const struct {
        api::GradeChange change; // The grade and its points, then both as they were.
        bool hasPopup;
        RankBadge before, first, after;
    } cases[] = {
        {{35, 1500, 34, 1450}, true, SilverC, SilverB, SilverB},
        {{44, 3580, 45, 3600}, true, GoldB, GoldB, GoldC},
        {{25, 580, 26, 600}, true, BronzeA, BronzeB, BronzeB},
        {{60, 9100, 56, 1200}, true, PlatinumA, PlatinumA, Legend},
        {{60, 9100, 56, 0}, false, PlatinumA, Legend, Legend},
        {{60, 90, 60, 10}, true, Legend, Legend, Legend},
        {{60, 90, 60, 0}, false, Legend, Legend, Legend},
        {{46, 4600, 46, 4500}, false, GoldA, GoldA, GoldA},
        {{99, 0, 99, 0}, false, Rookie, Rookie, Rookie},
        {{}, false, Rookie, SilverA, SilverA}, // The ranking's grade stands in.
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(&expected - cases);
        // The ranking's 36 is passed in with each row, yet grade 99 gives Rookie, so a change that
        // names such a grade does not fall back on it.
        const auto outcome = GradeOutcome::Of({.user_ranking = {.grade = 36}, .grade_change = expected.change});
        EXPECT_EQ(outcome.hasPopup, expected.hasPopup);
        EXPECT_EQ(outcome.before, expected.before);
        EXPECT_EQ(outcome.first, expected.first);
        EXPECT_EQ(outcome.after, expected.after);
    }
}

TEST(Grades, NumbersAreGroupedInThousands) {
    EXPECT_EQ(WithSeparators(999), "999");
    // The sign must not count as a digit, or this would read -,120.
    EXPECT_EQ(WithSeparators(-120), "-120");
    EXPECT_EQ(WithSeparators(-1'234'567), "-1,234,567");
}

} // namespace
} // namespace orvane
