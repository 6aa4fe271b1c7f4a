#include "bench/Steps.h"
#include "bench/Target.h"
#include "engine/draw/Renderer.h"
#include "game/map/CommonMapCameraController.h"
#include "game/ui/layers/LayerController.h"
#include "tests/support/MapPlay.h"

namespace orvane::bench {
namespace {

constexpr int largestQuest = 204;

// Keeps the camera gliding to and fro over the middle of the map, where the most stages are in view.
class Wanderer : public Component {
public:
    void OnUpdate() override {
        const Handle<CommonMapCameraController> camera = GetNode().GetBelow<CommonMapCameraController>();
        camera->SetCamera({1024 + 200 * std::sin(angle += 0.05f), -860 + 60 * std::cos(angle)});
    }

private:
    float angle = 0;
};

void StepOnMap(benchmark::State& state) {
    const test::Journey journey(test::OnMap(largestQuest));
    test::SendOutParty();
    World::Current().Scene().Add<Wanderer>();
    for (auto _ : state) World::Current().Step();
    TargetMilliseconds(state, 0.5);
}
BENCHMARK(StepOnMap);

void DrawMap(benchmark::State& state) {
    const test::Journey journey(test::OnMap(largestQuest));
    test::SendOutParty();
    World::Current().Scene().Add<Wanderer>();
    Batch batch;
    TimeDrawnSteps(state, batch);
    TargetMilliseconds(state, 16);
}
BENCHMARK(DrawMap)->UseRealTime();

// Until the cover opens on that scene, and its first picture, which decodes its sprites, is laid out.
void OpenScene(const char* scene) {
    test::RunUntil(test::Scene(scene));
    test::RunUntil({"the cover opens", [] { return !LayerController::IsCovered(); }});
    Batch batch;
    Renderer::Paint(batch);
}

// Goes to a battle and escapes from it, again and again, and times one of the two ways.
void Commute(benchmark::State& state, bool timesTheWayThere) {
    const test::Journey journey(test::OnMap(largestQuest));
    test::SendOutParty();
    const auto timeIf = [&](bool isTimed, const auto& way) {
        if (isTimed) state.ResumeTiming();
        way();
        if (isTimed) state.PauseTiming();
    };
    for (auto _ : state) {
        state.PauseTiming();
        test::TapStage(1);
        test::TapStage(2);
        test::StepSeconds(0.5);
        timeIf(timesTheWayThere, [] {
            test::Tap("BattleStartConfirm/YesButton");
            OpenScene("QuestBattleScene");
        });
        LayerController::SceneFadeOut(true);
        timeIf(!timesTheWayThere, [] {
            test::SettleBattle(test::Outcome::Escape);
            OpenScene("QuestMapScene");
        });
        state.ResumeTiming();
    }
    TargetMilliseconds(state, 150);
}

void MapToBattle(benchmark::State& state) {
    Commute(state, true);
}
BENCHMARK(MapToBattle)->Iterations(4);

void BattleToMap(benchmark::State& state) {
    Commute(state, false);
}
BENCHMARK(BattleToMap)->Iterations(4);

} // namespace
} // namespace orvane::bench
