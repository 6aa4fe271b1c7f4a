#include "game/screens/arena/top/ResultPopups.h"

#include "game/data/app/HandOver.h"
#include "game/screens/arena/top/ArenaStanding.h"
#include "game/screens/arena/top/PvpTopDefenseResultDialog.h"
#include "game/screens/arena/top/PvpTopRankingResultDialog.h"

namespace orvane {
namespace {

using CommonConstant::YELL_TYPE;

struct LastShown {
    std::pair<std::int64_t, std::int64_t> rankAndEnd;
    DefenseResultData report;
};

bool TakeIfNew(const api::RankingResult& result) {
    const std::pair shown{result.rank, result.end_time};
    return result.rank > 0 && std::exchange(HandOver<LastShown>().rankAndEnd, shown) != shown;
}

// There is a report only after a defence that held and a yell.
std::optional<DefenseResultData> TakeIfNew(const api::PvpNotify& notify) {
    // Once the server has withdrawn a report, the next is news even if its numbers are the same, as they often are.
    if (notify.defense_count < 1) HandOver<LastShown>().report = {};
    if (notify.defense_count < 1 || notify.yell_point_list.empty()) return std::nullopt;
    const int firstType = notify.yell_point_list.front().yell_type;
    if (firstType != YELL_TYPE::NICE && firstType != YELL_TYPE::STRONG) return std::nullopt;

    DefenseResultData report{notify.defense_count, notify.get_grade_point};
    for (const api::YellPoint& yell : notify.yell_point_list) {
        if (yell.yell_type == YELL_TYPE::NICE) report.niceYells = yell.point;
        if (yell.yell_type == YELL_TYPE::STRONG) report.strongYells = yell.point;
    }
    if (std::exchange(HandOver<LastShown>().report, report) == report) return std::nullopt;
    return report;
}

} // namespace

Task<> ShowResultPopups(Shared<ArenaStanding> standing) {
    if (TakeIfNew(standing->top.ranking_result))
        co_await PvpTopRankingResultDialog::Open(standing->top.ranking_result).Answer();
    if (const std::optional<DefenseResultData> report = TakeIfNew(standing->top.pvp_notify))
        co_await PvpTopDefenseResultDialog::Open(*report, standing->IsLegend()).Answer();
}

} // namespace orvane
