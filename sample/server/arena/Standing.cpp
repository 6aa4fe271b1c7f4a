/*
 * Moves a player through the arena's grades and keeps a legend's points by period. AddPoints is
 * the way in: it changes grade points until the player is a legend, and from then on the score of
 * the present period. The grade functions share the step, an index into master_grade_pvp, so that
 * table must run from the lowest grade to the highest. Scores stay sorted by period, which the
 * search, the insertion and the removal of the oldest rely on.
 */
#include "sample/server/arena/Standing.h"

#include "engine/data/Record.h"
#include "sample/server/Neighbours.h"
#include "sample/server/arena/ArenaRewards.h"

ORVANE_RECORD(orvane::sample::Standing);

namespace orvane::sample {

struct ArenaNeighbourRow {
    std::int64_t user_id = 0;
    int grade_point = 0;
};

namespace {

using api::CacheMasterGradePvp;
using CommonConstant::GRADE_PVP;

const Table<ArenaNeighbourRow> arenaNeighbours("arena_neighbour");

constexpr std::size_t periodsKept = 8;

// An attack may be told in a later period than its own. A period that was paid before its end, by a clock that was
// ahead, takes no more: the points count for the next.
void AddLegendPoints(Standing& standing, Period period, int points) {
    std::vector<Standing::Score>& scores = standing.scores;
    // A forgotten period can't be opened again: if 10 was the last one dropped, points for 9 go to
    // 11.
    period.number = std::max(period.number, standing.forgottenUntil + 1);
    auto own = std::ranges::find_if(scores, [&](const auto& score) { return score.period >= period.number; });
    // If periods 20 and 21 are both paid, points for 20 end up in 22.
    for (; own != scores.end() && own->period == period.number && own->isRewarded; ++own) ++period.number;
    if (own == scores.end() || own->period != period.number) own = scores.insert(own, {period.number});
    // A loss can't take a score below 0. Adding 0 points merely makes sure that the period has an
    // entry.
    own->points = std::max(own->points + points, 0);
    // If the entry just changed is itself the oldest, nothing is dropped, or the points would be
    // lost at once; the list is then one longer for a while.
    if (scores.size() <= periodsKept || own == scores.begin()) return;
    standing.forgottenUntil = scores.front().period;
    scores.erase(scores.begin());
}

void AddGradePoints(Standing& standing, const api::MasterPack& master, int points) {
    const std::vector<CacheMasterGradePvp>& grades = master.master_grade_pvp;
    if (grades.empty()) return;
    // One call moves the grade by one step at most, however many points it brings. With thresholds
    // of 0, 100 and 300, a player in the first grade who reaches 340 gets to the second and keeps
    // the 340.
    int step = StepOf(master, standing.grade);
    standing.points += points;
    if (step + 1 < std::ssize(grades) && standing.points >= grades[step + 1].grade_point)
        ++step;
    else if (standing.grade >= GRADE_PVP::GOLD_B && standing.points < grades[step].grade_point)
        --step;
    standing.grade = grades[step].grade;
    // Whoever couldn't fall is lifted back to the grade's threshold. After a fall the threshold is
    // that of the lower grade, so the points usually stay as they are.
    standing.points = std::max(standing.points, static_cast<int>(grades[step].grade_point));
}

} // namespace

int Standing::ShownPoints(Period period) const {
    if (!IsLegend()) return points;
    const Score* score = FindRow(scores, &Score::period, period.number);
    return score ? score->points : 0;
}

std::int64_t Standing::RewardedUntil(Period present) const {
    std::int64_t end = 0;
    // The scores run from old to new, so the last match is the latest. A paid period that still
    // lies ahead is left out.
    for (const Score& score : scores)
        if (score.isRewarded && score.period <= present.number) end = Period{score.period}.End();
    return end;
}

void Standing::LeaveTheFuture(Period present) {
    // One that was paid stays, or it would be paid again when its time comes.
    const auto isAhead = [&](const Score& score) { return score.period > present.number && !score.isRewarded; };
    int points = 0;
    for (const Score& score : scores)
        if (isAhead(score)) points += score.points;
    // The points were summed before the entries go. Without the check, a player with nothing ahead
    // would get an empty score for the present period.
    if (std::erase_if(scores, isAhead) > 0) AddLegendPoints(*this, present, points);
}

Standing StandingOf(const Tables& tables, const Player& player) {
    const auto* row = FindRow(tables[arenaNeighbours], &ArenaNeighbourRow::user_id, player.id);
    if (!row || !IsNeighbour(tables, player.id)) return player.Area<Standing>();
    Standing standing{.points = row->grade_point};
    // Each row that is reached overwrites the one before, so the highest threshold within the
    // points wins.
    for (const CacheMasterGradePvp& grade : tables.master.master_grade_pvp)
        if (grade.grade_point <= standing.points) standing.grade = grade.grade;
    return standing;
}

int StepOf(const api::MasterPack& master, int grade) {
    const auto& grades = master.master_grade_pvp; // One may have left it.
    // A grade that is missing counts as the next lower one: with grades 1, 2 and 4 in the table,
    // grade 3 gives step 1. An empty table gives 0 too, so check for that before using the step as
    // an index.
    const auto upTo = std::ranges::count_if(grades, [&](const auto& row) { return row.grade <= grade; });
    return std::max(static_cast<int>(upTo) - 1, 0);
}

std::int64_t SpanOf(const api::MasterPack& master, int grade) {
    const std::vector<CacheMasterGradePvp>& grades = master.master_grade_pvp;
    const int step = StepOf(master, grade);
    return step + 1 < std::ssize(grades) ? grades[step + 1].grade_point - grades[step].grade_point : 0;
}

api::GradeChange AddPoints(const Call& call, Player& player, int points) {
    Standing& standing = player.Area<Standing>();
    const Period period = Period::At(call.now);
    if (standing.IsLegend()) {
        AddLegendPoints(standing, period, points);
        // Without points before: with them, the client would announce the legend once more.
        return {.grade = standing.grade, .grade_point = standing.ShownPoints(period), .grade_before = standing.grade};
    }

    // A copy, as the answer needs the old values after the standing has changed.
    const Standing before = standing;
    AddGradePoints(standing, call.master, points);
    // The best grade never goes down here, so a player who falls and climbs back gets no second
    // reward.
    if (standing.grade > standing.bestGrade) {
        standing.bestGrade = standing.grade;
        Present(call, player, ArenaReward::Grade, standing.grade, "遠征戦の階級報酬です。");
    }
    // A new legend starts the period with a score of 0; the grade points that led there don't
    // carry over.
    if (standing.IsLegend()) AddLegendPoints(standing, period, 0);
    return {.grade = standing.grade,
            .grade_point = standing.points,
            .grade_before = before.grade,
            .grade_before_point = before.points};
}

} // namespace orvane::sample
