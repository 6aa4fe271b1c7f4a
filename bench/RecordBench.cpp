/*
 * Times the reopening of a battle record's map until one stage's log is laid out. Each pass hides
 * the dialogs and fades out off the clock, then changes the scene, waits for the cover to open,
 * creates the log dialog and steps once more.
 */
#include "bench/Target.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Renderer.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/screens/arena/history/PvpLogMapDialogs.h"
#include "game/screens/arena/history/PvpRecordMapShareData.h"
#include "game/ui/layers/LayerController.h"
#include "tests/support/History.h"

namespace orvane::bench {
namespace {

constexpr int bossStage = 6;

test::Start OnLongRecord() {
    return {.scene = "PvpLogMapScene",
            .handOver = [] { PvpRecordMapShareData::SetRecordMap(test::MadeUpRecord(20), "long", true); }};
}

// The batch is filled but goes to no render target, so the filling of pixels is not in the time.
void StepAndLayOut() {
    Batch batch;
    World::Current().Step([&] { Renderer::Paint(batch); });
}

// From the change of scene to the first picture of the stage's log. It reopens one record, so its files are warm.
void OpenRecordOf20Battles(benchmark::State& state) {
    const test::Journey journey(OnLongRecord());
    for (auto _ : state) {
        state.PauseTiming();
        LayerController::HideAllDialog();
        LayerController::SceneFadeOut(true);
        // Watches the old map's node. The wait below needs this handle to be empty, or it could
        // end at once on the scene that is being replaced.
        const Handle<Node> before = World::Current().FindActive("Stages");
        state.ResumeTiming();
        SceneSwitcher::ChangeScene("PvpLogMapScene");
        test::RunUntil({"the cover opens on a new map",
                        [&] { return !before && test::Shown("PvpLog") && !LayerController::IsCovered(); }});
        PvpLogMapBattleLogDialog::Create(*PvpRecordMapShareData::GetBattleLog(bossStage));
        StepAndLayOut();
    }
    TargetMilliseconds(state, 50);
}
BENCHMARK(OpenRecordOf20Battles);

} // namespace
} // namespace orvane::bench
