#include "bench/Steps.h"
#include "bench/Target.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/screens/arena/top/PvpRankingList.h"
#include "tests/support/Journey.h"

#include <benchmark/benchmark.h>

namespace orvane::bench {
namespace {

// From the answer's rows to the filled batch: the panel is made, and turns to the player in the middle of the list.
void OpenRanking100(benchmark::State& state) {
    test::Journey journey(test::Start{.scene = "PvpScene"});
    const auto standing = MakeShared<ArenaStanding>(ArenaStanding{.grade = {.user_id = 50}});
    std::vector<api::UserRanking> rows;
    for (int place = 1; place <= 100; ++place)
        rows.push_back({.user_id = place,
                        .user_name = fmt::format("時計師{}", place),
                        .level = 40,
                        .character_id = 1011 + place % 6 * 10,
                        .grade_point = 9000 - place * 80,
                        .ranking_rank = place});

    Node& canvas = *World::Current().FindActive("Canvas");
    Batch batch;
    for (auto _ : state) {
        canvas.DestroyChildren();
        Instantiate("Ranking", canvas).Add<PvpRankingList>(standing).SetRankingList(rows);
        StepToBatch(batch);
    }
    TargetMilliseconds(state, 50);
}

BENCHMARK(OpenRanking100);

} // namespace
} // namespace orvane::bench
