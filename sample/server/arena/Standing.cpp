#include "sample/server/arena/Standing.h"

#include "engine/data/Record.h"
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

constexpr std::int64_t hour = 60 * 60;
constexpr std::int64_t week = 7 * 24 * hour;
constexpr std::int64_t firstMonday = (4 * 24 + 4 - 9) * hour; // 1970 began on a Thursday.
constexpr std::size_t periodsKept = 8;

void AddLegendPoints(Standing& standing, Period period, int points) {
    std::vector<Standing::Score>& scores = standing.scores;
    if (scores.empty() || scores.back().period != period.number) scores.push_back({period.number});
    if (scores.size() > periodsKept) scores.erase(scores.begin());
    scores.back().points = std::max(scores.back().points + points, 0);
}

void AddGradePoints(Standing& standing, const api::MasterPack& master, int points) {
    const std::vector<CacheMasterGradePvp>& grades = master.master_grade_pvp;
    int step = StepOf(master, standing.grade);
    standing.points += points;
    if (step + 1 < std::ssize(grades) && standing.points >= grades[step + 1].grade_point)
        ++step;
    else if (standing.grade >= GRADE_PVP::GOLD_B && standing.points < grades[step].grade_point)
        --step;
    standing.grade = grades[step].grade;
    standing.points = std::max(standing.points, static_cast<int>(grades[step].grade_point));
}

} // namespace

Period Period::At(std::int64_t time) {
    return {static_cast<int>((time - firstMonday) / week)};
}

std::int64_t Period::Start() const {
    return firstMonday + number * week;
}

int Standing::ShownPoints(Period period) const {
    if (!IsLegend()) return points;
    const Score* score = FindRow(scores, &Score::period, period.number);
    return score ? score->points : 0;
}

Standing StandingOf(const Tables& tables, const Player& player) {
    const auto* row = FindRow(tables[arenaNeighbours], &ArenaNeighbourRow::user_id, player.id);
    if (!row) return player.Area<Standing>();
    Standing standing{.points = row->grade_point};
    for (const CacheMasterGradePvp& grade : tables.master.master_grade_pvp)
        if (grade.grade_point <= standing.points) standing.grade = grade.grade;
    return standing;
}

int StepOf(const api::MasterPack& master, int grade) {
    const auto& row = RequireRow(master.master_grade_pvp, &CacheMasterGradePvp::grade, grade);
    return static_cast<int>(&row - master.master_grade_pvp.data());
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

    const Standing before = standing;
    AddGradePoints(standing, call.master, points);
    if (standing.grade > standing.bestGrade) {
        standing.bestGrade = standing.grade;
        Present(call, player, ArenaReward::Grade, standing.grade, "遠征戦の階級報酬です。");
    }
    if (standing.IsLegend()) AddLegendPoints(standing, period, 0);
    return {standing.grade, standing.points, before.grade, before.points};
}

} // namespace orvane::sample
