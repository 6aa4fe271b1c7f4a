/*
 * Answers the arena's calls: its top screen, the grade, opponents, challenge points, yells and the
 * legend ranking. The handlers mostly join the player's Standing with helpers that work on the
 * call, and pick the Period that points and rankings refer to. Being a legend decides what is
 * shown: a place in the ranking and the rewards of its zones, or else rank 0 and the rewards of
 * the grades.
 */
#include "game/server/requests/PvpRequests.h"
#include "sample/server/arena/ArenaNews.h"
#include "sample/server/arena/ArenaRewards.h"
#include "sample/server/arena/ChallengePoints.h"
#include "sample/server/arena/LegendRanking.h"
#include "sample/server/arena/Matching.h"
#include "sample/server/arena/NeighbourAttacks.h"
#include "sample/server/arena/Yells.h"
#include "sample/server/defence/DefendedMap.h"

namespace orvane::sample {
namespace {

using namespace api;

Reply<PvpTopRequest> GetArenaTop(Call& call, const PvpTopRequest&) {
    // Attacks are caught up on before the news is taken and the standing is copied into the
    // answer, so that this answer already shows their outcome.
    CatchUpOnAttacks(call);
    const ArenaNews news = TakeNews(call);
    const Standing& standing = call.player.Area<Standing>();
    const Period period = Period::At(call.now);
    const bool isLegend = standing.IsLegend();
    PvpTop top{.grade = standing.grade,
               .grade_point = standing.ShownPoints(period),
               .rank = isLegend ? LegendRanking(call, period).CallersPlace() : 0,
               .pvp_map_id = DefenceMapIdOf(call.tables, call.player),
               .ranking_result = news.periodResult,
               .pvp_point = ChallengePoints(call).Describe(),
               .pvp_grade_reward = {ListRewards(call, isLegend ? ArenaReward::RankingZone : ArenaReward::Grade)},
               .pvp_notify = news.defences};
    // Copied from the finished top, so that the one entry of the list cannot differ from the
    // figures around it.
    top.pvp_match_list = {{.pvp_type = CommonConstant::PVP_TYPE::NORMAL,
                           .grade = top.grade,
                           .grade_point = top.grade_point,
                           .rank = top.rank,
                           .ranking_result = top.ranking_result,
                           .pvp_map_id = top.pvp_map_id}};
    return {.pvp_top = std::move(top)};
}

Reply<PvpGetGradeRequest> GetGrade(Call& call, const PvpGetGradeRequest&) {
    const Standing& standing = call.player.Area<Standing>();
    const auto& grades = call.master.master_grade_pvp;
    // Here grade_point is the stored number, while the top screen gives the points as shown for
    // the period. Those appear here as legend_point, which is 0 for anyone below legend.
    return {.user_grade_pvp = {.user_grade_pvp_id =
                                   RowAtLevel(grades, &CacheMasterGradePvp::grade, standing.grade).grade_pvp_id,
                               .user_id = call.player.id,
                               .grade = standing.grade,
                               .grade_point = standing.points,
                               .legend_point = standing.IsLegend() ? standing.ShownPoints(Period::At(call.now)) : 0},
            .master_grade_pvp = Abridged{grades}};
}

Reply<PvpGetMatchingRequest> GetMatching(Call& call, const PvpGetMatchingRequest&) {
    return {.pvp_matching_list = OfferOpponents(call), .pvp_point = ChallengePoints(call).Describe()};
}

Reply<PvpBuyPointRequest> BuyPoints(Call& call, const PvpBuyPointRequest&) {
    ChallengePoints points(call);
    points.Refill();
    // Both are read after Refill, so the client sees its points and quartz as the purchase has
    // left them.
    return {.pvp_point = points.Describe(), .currency_list = call.Owned().QuartzBalances()};
}

Reply<PvpSendYellRequest> Yell(Call& call, const PvpSendYellRequest& request) {
    // The size is tested first, so front() is not reached for an empty list.
    RequireSense(request.param.yell_list.size() == 1 && request.param.yell_list.front().point == 1);
    return {.yell_result = SendYell(call, request.param.yell_list.front().yell_type)};
}

LegendRanking RankingOf(Call& call, int periodsAgo) {
    // 0 is the running period and 1 the one before: in period 12 they give 12 and 11. Without this
    // check, -1 would ask for period 13.
    RequireSense(periodsAgo == 0 || periodsAgo == 1);
    return {call, {Period::At(call.now).number - periodsAgo}};
}

Reply<RankingGetPvpTopRequest> GetTopRanking(Call& call, const RankingGetPvpTopRequest& request) {
    return {.ranking_list = RankingOf(call, request.param.ranking_num).Top()};
}

Reply<RankingGetPvpOwnRequest> GetOwnRanking(Call& call, const RankingGetPvpOwnRequest& request) {
    return {.ranking_list = RankingOf(call, request.param.ranking_num).AroundCaller()};
}

const Routes arenaRoutes{GetArenaTop, Reads(GetGrade),      GetMatching,         BuyPoints,
                         Yell,        Reads(GetTopRanking), Reads(GetOwnRanking)};

} // namespace
} // namespace orvane::sample
