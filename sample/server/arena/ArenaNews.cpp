#include "sample/server/arena/ArenaNews.h"

#include "engine/data/Record.h"
#include "sample/server/arena/LegendRanking.h"

namespace orvane::sample {

struct SentNews {
    static constexpr std::string_view area = "arenaNews";

    api::PvpNotify defences; // As the last answer had them.
};

// A client tells defences only together with a yell, and takes a report that is like the last one for a repetition.
// Until it will listen, they wait and add up.
ArenaNews TakeNews(Call& call) {
    Standing& standing = call.player.Area<Standing>();
    standing.LeaveTheFuture(Period::At(call.now));

    api::PvpNotify &latest = standing.report, &sent = call.player.Area<SentNews>().defences;
    const bool isHeard = latest.defense_count > 0 && !latest.yell_point_list.empty() && ToJson(latest) != ToJson(sent);
    sent = isHeard ? std::exchange(latest, {}) : api::PvpNotify();
    return {.periodResult = ClosePeriods(call), .defences = sent};
}

void ForgetSentNews(Call& call) {
    call.player.Area<SentNews>() = {};
}

} // namespace orvane::sample
