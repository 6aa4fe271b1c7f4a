#include "sample/server/arena/ArenaNews.h"

#include "engine/data/Record.h"
#include "sample/server/Rows.h"
#include "sample/server/arena/LegendRanking.h"

ORVANE_RECORD(orvane::sample::ArenaNews);

namespace orvane::sample {

const ArenaNews& GatherNews(Call& call) {
    const api::RankingResult closed = ClosePeriods(call);
    const api::PvpNotify latest = std::exchange(call.player.Area<Standing>().report, {});

    ArenaNews& news = call.player.Area<ArenaNews>();
    news.isSent = true;
    if (closed.rank > 0) news.periodResult = closed;
    news.defences.defense_count += latest.defense_count;
    news.defences.get_grade_point += latest.get_grade_point;
    std::vector<api::YellPoint>& yells = news.defences.yell_point_list;
    for (const api::YellPoint& yell : latest.yell_point_list) {
        api::YellPoint* count = FindRow(yells, &api::YellPoint::yell_type, yell.yell_type);
        (count ? *count : yells.emplace_back(yell.yell_type)).point += yell.point;
    }
    return news;
}

void DropToldNews(Call& call) {
    call.player.Area<ArenaNews>() = {};
}

void DropSentNews(Call& call) {
    if (call.player.Area<ArenaNews>().isSent) DropToldNews(call);
}

} // namespace orvane::sample
