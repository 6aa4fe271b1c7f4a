/*
 * Turns the server's result of an attack into the values that the result's panels and popup show.
 * Of works out the direction, the popup and the new badge, and FirstBadge then derives from them
 * the badge to show until the popup.
 */
#include "game/screens/arena/result/GradeOutcome.h"

#include "engine/base/Numbers.h"
#include "game/data/master/MasterContainer.h"

namespace orvane {
namespace {

// A new legend is first seen as Platinum A, and whoever has fallen among the upper grades with the badge that they had.
RankBadge FirstBadge(const GradeOutcome& outcome) {
    using enum GradeOutcome::Direction;
    if (outcome.after == RankBadge::Legend)
        return outcome.direction == Up && outcome.hasPopup ? RankBadge::PlatinumA : RankBadge::Legend;
    // One value up is the badge one step higher: a fall to GoldC shows GoldB first. A fall to a
    // grade outside this range shows the new badge at once.
    const bool isUpper = outcome.after >= RankBadge::GoldC && outcome.after <= RankBadge::PlatinumB;
    return outcome.direction == Down && isUpper ? RankBadge(std::to_underlying(outcome.after) + 1) : outcome.after;
}

} // namespace

GradeOutcome GradeOutcome::Of(const api::PvpResult& result) {
    const api::GradeChange& change = result.grade_change;
    // Where the change carries grade 0, the ranking's grade stands in.
    const RankBadge after = GetRankBadge(change.grade != 0 ? change.grade : result.user_ranking.grade);
    const int span = ClampToInt(result.grade_point.grade_point_next);
    // A legend's popup depends on having had at least 1 point before, not on a changed grade, so
    // it can come up with direction Level. The next threshold is the grade's own need plus the
    // span: 1000 + 200 gives 1200.
    GradeOutcome outcome{
        .direction = change.grade > change.grade_before   ? Direction::Up
                     : change.grade < change.grade_before ? Direction::Down
                                                          : Direction::Level,
        .hasPopup = after == RankBadge::Legend ? change.grade_before_point >= 1 : change.grade != change.grade_before,
        .before = GetRankBadge(change.grade_before),
        .after = after,
        .gained = result.reward_grade_point_list.empty() ? 0 : result.reward_grade_point_list.front().grade_point,
        .points = ClampToInt(result.grade_point.grade_point),
        .span = span,
        .nextThreshold = MasterContainer::GetNeedPointData(result.user_ranking.grade) + span,
        .legendRank = result.user_ranking.ranking_rank};
    // Comes last, since FirstBadge reads direction, hasPopup and after.
    outcome.first = FirstBadge(outcome);
    return outcome;
}

} // namespace orvane
