/*
 * Derives the arena part of a profile from the player's standing, the counted deeds and, for a
 * legend, the ranking.
 */
#include "sample/server/arena/Career.h"

#include "sample/server/arena/Attack.h"
#include "sample/server/arena/LegendRanking.h"
#include "sample/server/rewards/Deeds.h"

namespace orvane::sample {

void DescribeCareer(const Call& call, const Player& player, api::PlayerInformation& profile) {
    const Standing standing = StandingOf(call.tables, player);
    profile.pvp_grade = standing.grade;
    profile.pvp_win_count = CountDeeds(player, CHALLENGE_TYPE::PVP_WIN, 0);
    const bool isAttacking = player.Area<OpenAttack>().record.has_value(); // An attack counts from its start.
    // Starts and wins are counted, defeats are not: 10 begun, 6 won and one still open leave 3
    // lost.
    profile.pvp_lose_count = CountDeeds(player, CHALLENGE_TYPE::PVP_COUNT, 0) - profile.pvp_win_count - isAttacking;
    if (!standing.IsLegend()) return;
    // LegendRanking places the player of the call it is given, so it gets one with the profile's
    // owner in that role.
    Call theirs = call;
    theirs.player = player;
    profile.pvp_rank = LegendRanking(theirs, Period::At(call.now)).CallersPlace();
}

} // namespace orvane::sample
