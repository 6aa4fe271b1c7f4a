/*
 * Counts, sends and delivers the yells that follow an attack. SendYell checks what is left of the
 * day, then finds the defender of the last attack, passes the yell on and counts it last. The log
 * ties a yell to one attack, and is renewed after use so that the attack can't be cheered twice.
 */
#include "sample/server/arena/Yells.h"

#include "engine/data/Record.h"
#include "sample/server/JapanTime.h"
#include "sample/server/Neighbours.h"
#include "sample/server/arena/ArenaRewards.h"
#include "sample/server/arena/AttackRecord.h"
#include "sample/server/arena/Standing.h"
#include "sample/server/rewards/Deeds.h"

ORVANE_RECORD(orvane::sample::YellLog);

namespace orvane::sample {
namespace {

using api::YellPoint;
using CommonConstant::YELL_TYPE;

constexpr int nicePerDay = 3;
constexpr int strongPerDay = CommonConstant::SEND_YELL_POINT_PER_DAY_MAX - nicePerDay;

std::array<int, 2> SentToday(const Call& call) {
    const YellLog& log = call.player.Area<YellLog>();
    // Counts of another day are read as zeros, so nothing has to reset them at midnight.
    return log.day == StartOfDay(call.now) ? log.sent : std::array<int, 2>{};
}

} // namespace

std::vector<YellPoint> YellsLeft(Call& call) {
    const auto [nice, strong] = SentToday(call);
    return {{.yell_type = YELL_TYPE::NICE, .point = nicePerDay - nice, .point_max = nicePerDay},
            {.yell_type = YELL_TYPE::STRONG, .point = strongPerDay - strong, .point_max = strongPerDay}};
}

api::YellResult SendYell(Call& call, int yellType) {
    const std::vector<YellPoint> left = YellsLeft(call);
    // Only the two listed types have a row, which the index into the counts further down depends
    // on.
    Require(RequireRow(left, &YellPoint::yell_type, yellType).point > 0, ERROR_CODE::SHORT_YELL_POINT,
            "今日はもうこのエールを送れません。");
    YellLog& log = call.player.Area<YellLog>();
    const std::vector<AttackSummary>& attacks = call.player.Area<AttackHistory>().attacks;
    // The log must name the newest attack in the history; a yell for an older one is refused.
    const bool hasAttacked = !attacks.empty() && attacks.front().id == log.recordId;
    auto defender = hasAttacked ? call.accounts.Find(attacks.front().defender.userId) : std::nullopt;
    Require(defender.has_value(), ERROR_CODE::FAILED, "エールを送る相手がいません。");

    (log.wasFought ? DeliverYell : FileYell)(call, log.recordId, yellType, call.player, *defender);
    call.accounts.Save(*defender);
    // This also empties the record id, which uses up the yell, so it must come after the delivery
    // that still reads it. The old counts are read before the log is overwritten.
    log = {.day = StartOfDay(call.now), .sent = SentToday(call)};
    ++log.sent[yellType - YELL_TYPE::NICE];
    NoteDeed(call, {CHALLENGE_TYPE::YELL_COUNT});

    api::YellResult result{.yell_point_list = YellsLeft(call)};
    // The total must match exactly, so a further yell on the same day brings no second reward.
    if (log.sent[0] + log.sent[1] == CommonConstant::SEND_YELL_BONUS_COUNT_PER_DAY_MAX)
        result.reward_list = Present(call, call.player, ArenaReward::YellSent, 0, "エールを送った報酬です。");
    return result;
}

void DeliverYell(Call& call, const std::string& recordId, int yellType, Player& attacker, Player& defender) {
    FileYell(call, recordId, yellType, attacker, defender);
    if (IsNeighbour(call.tables, defender.id)) return; // They never open their presents.

    std::vector<YellPoint>& received = defender.Area<Standing>().report.yell_point_list;
    YellPoint* count = FindRow(received, &YellPoint::yell_type, yellType);
    // The first yell of a type opens an entry, and later ones raise it.
    ++(count ? *count : received.emplace_back(yellType)).point;
    Present(call, defender, ArenaReward::YellReceived, 0, attacker.name + "さんからのエールです。");
}

} // namespace orvane::sample
