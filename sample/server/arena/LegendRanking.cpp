/*
 * Builds the ranking of one period anew each time, out of the caller, the other players who are
 * legends and the distant legends of a table. The constructor collects the rows, sorts them and
 * gives out places, and the remaining methods read from that. Other players are found through the
 * two traits, which spare it from loading their accounts; names are looked up later for the rows
 * that are shown. ClosePeriods uses a ranking of each ended period to hand out its rewards.
 */
#include "sample/server/arena/LegendRanking.h"

#include "engine/data/Record.h"
#include "sample/server/arena/ArenaRewards.h"

#include <span>

namespace orvane::sample {

struct LegendRow {
    std::string name;
    int rank = 0;
    int character_id = 0;
    int legend_point = 0; // At the end of a usual period.
};

namespace {

using api::UserRanking;
using CommonConstant::GRADE_PVP;

const Table<LegendRow> distantLegends("arena_legend");

constexpr std::int64_t firstDistantId = 900'000'000;
constexpr std::ptrdiff_t listLength = 100;
constexpr std::array zoneEnds{1, 10, 20, 30, 40, 50, 75, 100}; // Percent of the ranking.

const Trait legends("legends", [](const Player& player) {
    return player.Area<Standing>().IsLegend() ? Trait::Values{0} : Trait::Values();
});

// The scores of one period follow one another, by their points.
constexpr std::int64_t ScoreValue(int period, std::int64_t points) {
    // Period 2 with 500 points gives 2 * 4,294,967,296 + 500 = 8,589,935,092. Points have to stay
    // below 2^32, or they would run into the next period.
    return (std::int64_t{period} << 32) + points;
}

// One value for each period with a score. Whoever is no legend bears none, even if scores are
// still stored.
const Trait legendScores("legend_scores", [](const Player& player) {
    Trait::Values values;
    const Standing& standing = player.Area<Standing>();
    for (const Standing::Score& score : standing.scores)
        if (standing.IsLegend()) values.push_back(ScoreValue(score.period, score.points));
    return values;
});

// From 80 to 120 percent, the same for one legend throughout one period.
int FormOf(std::int64_t id, Period period) {
    // Id 900,000,001 in period 10 leaves a remainder of 34, which makes 114 percent. Nothing is
    // stored, so changing the formula also changes the rankings of past periods.
    return 80 + static_cast<int>((id * 7919 + period.number * (id % 97 + 13)) % 41);
}

} // namespace

LegendRanking::LegendRanking(Call& call, Period period) : call(call), period(period) {
    AddCaller();
    AddOtherPlayers();
    AddDistantLegends();

    // Equal points keep the order of entry, so the caller, who was added first, stands before
    // others with the same score.
    std::ranges::stable_sort(rows, std::greater(), &UserRanking::grade_point);
    for (std::size_t index = 0; index < rows.size(); ++index) {
        // Ties share a place and the next one is skipped: 500, 400, 400, 300 become 1, 2, 2, 4.
        const bool isTied = index > 0 && rows[index].grade_point == rows[index - 1].grade_point;
        rows[index].ranking_rank = isTied ? rows[index - 1].ranking_rank : static_cast<std::int64_t>(index) + 1;
    }
}

// Every legend is in the running period; in an earlier one, those who had a score.
void LegendRanking::AddCaller() {
    const Player& player = call.player;
    const Standing& standing = player.Area<Standing>();
    const bool takesPart = call.now < period.End() || FindRow(standing.scores, &Standing::Score::period, period.number);
    if (standing.IsLegend() && takesPart)
        rows.push_back({.user_id = player.id,
                        .user_name = player.name,
                        .level = player.rank,
                        .character_id = player.favoriteCharacterId,
                        .grade = standing.grade,
                        .grade_point = standing.ShownPoints(period)});
}

void LegendRanking::AddOtherPlayers() {
    // Keyed by player, so a legend entered with 0 here gets the actual score below instead of a
    // second row.
    std::map<std::int64_t, std::int64_t> points;
    if (call.now < period.End())
        for (const Bearer& legend : call.accounts.Traits().Lowest(legends)) points[legend.playerId] = 0;
    // The bounds enclose the values of this period alone, and taking the lower one off again gives
    // back the points.
    const std::int64_t none = ScoreValue(period.number, 0), beyond = ScoreValue(period.number + 1, 0);
    for (const Bearer& scorer : call.accounts.Traits().Lowest(legendScores, {none, beyond - 1}))
        points[scorer.playerId] = scorer.value - none;
    // The caller already has a row, made from the call's own data.
    points.erase(call.player.id);
    for (const auto [id, score] : points)
        rows.push_back({.user_id = id, .grade = GRADE_PVP::LEGEND, .grade_point = score});
}

void LegendRanking::AddDistantLegends() {
    const std::int64_t length = period.End() - period.Start();
    // The points grow evenly over the period. They start at a twentieth of it, so the list is not
    // all zeros on the first day, and stop at its end.
    const std::int64_t passed = std::clamp(call.now - period.Start(), length / 20, length);
    std::int64_t id = firstDistantId;
    for (const LegendRow& row : call.tables[distantLegends]) {
        // With 10,000 points at 114 percent, the middle of the period shows 5,700. The 64-bit
        // product is divided as it goes.
        const std::int64_t points = std::int64_t{row.legend_point} * FormOf(++id, period) / 100 * passed / length;
        rows.push_back({.user_id = id,
                        .user_name = row.name,
                        .level = row.rank,
                        .character_id = row.character_id,
                        .grade = GRADE_PVP::LEGEND,
                        .grade_point = points});
    }
}

std::vector<UserRanking> LegendRanking::Top() const {
    return From(0);
}

std::vector<UserRanking> LegendRanking::AroundCaller() const {
    const UserRanking* own = FindRow(rows, &UserRanking::user_id, call.player.id);
    // Puts the caller in the middle; From corrects the start at either end. Of 300 rows, index 120
    // starts at 70, index 10 at 0 and index 290 at 200. A caller without a row sees the top.
    return From(own ? own - rows.data() - listLength / 2 : 0);
}

std::vector<UserRanking> LegendRanking::From(std::ptrdiff_t first) const {
    const std::ptrdiff_t count = std::min(listLength, std::ssize(rows));
    std::vector<UserRanking> shown;
    for (UserRanking row :
         std::span(rows).subspan(std::clamp<std::ptrdiff_t>(first, 0, std::ssize(rows) - count), count)) {
        if (row.user_name.empty()) {
            const auto card = call.accounts.FindCard(row.user_id);
            // A player without a card is left out, so the list can be shorter than its limit.
            if (!card) continue;
            row.user_name = card->name;
            row.level = card->rank;
            row.character_id = card->favoriteCharacterId;
        }
        shown.push_back(std::move(row));
    }
    return shown;
}

int LegendRanking::CallersPlace() const {
    const UserRanking* own = FindRow(rows, &UserRanking::user_id, call.player.id);
    // 0 stands for a caller who is not in the ranking.
    return own ? static_cast<int>(own->ranking_rank) : 0;
}

int LegendRanking::CallersZone() const {
    // Counts the zone ends that the place lies beyond: place 30 of 200 is past 1 and 10 percent,
    // which gives zone 2. The first place is always in zone 0, even in a ranking so short that one
    // place is more than a percent.
    const auto isBeyond = [&](int end) { return CallersPlace() > 1 && CallersPlace() * 100 > end * std::ssize(rows); };
    return static_cast<int>(std::ranges::count_if(zoneEnds, isBeyond));
}

// Rewards each ended period that is still open, but returns just the last one handled. With
// nothing to close, the result keeps its default values.
api::RankingResult ClosePeriods(Call& call) {
    api::RankingResult last;
    for (Standing::Score& score : call.player.Area<Standing>().scores) {
        const Period period{score.period};
        if (score.isRewarded || call.now < period.End()) continue;
        // Marks the period so that a later call passes over it. The score itself stays, as
        // AddCaller looks for it to rank the caller in an ended period.
        score.isRewarded = true;
        const LegendRanking ranking(call, period);
        Present(call, call.player, ArenaReward::RankingZone, ranking.CallersZone(), "遠征戦のランキング報酬です。");
        last = {.start_time = period.Start(), .end_time = period.End(), .rank = ranking.CallersPlace()};
    }
    return last;
}

} // namespace orvane::sample
