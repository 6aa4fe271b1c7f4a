/*
 * Measures drawing at two depths: the mere sorting and batching of 2,000 quads, without a step of
 * the world, and whole frames of a busy screen built from a template. Both begin with a fresh
 * world and the built-in archives.
 */
#include "bench/Steps.h"
#include "bench/Target.h"
#include "engine/data/Files.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "tests/support/Content.h"
#include "tests/support/TestWorld.h"

namespace orvane::bench {
namespace {

// From the tree to the vertices. The depths are shuffled, so the sort has all its work to do.
void SortAndBatchQuads(benchmark::State& state) {
    constexpr int quadCount = 2000;
    constexpr const char* sprites[] = {"coin", "quartz", "star_on", "element_fire"};
    test::RestartWorld();
    test::MountBuiltinArchives();
    // 2000 / 20 makes 100 groups, laid out in ten columns and ten rows: group 37 stands at x =
    // 200, y = -120.
    for (int group = 0; group < quadCount / 20; ++group) {
        Node& parent = World::Current().Scene().AddChild("Group");
        parent.SetPosition({group % 10 * 100.f - 500, group / 10 * 60.f - 300});
        for (int index = 0; index < 20; ++index) {
            Node& node = parent.AddChild("Quad");
            // Depths run from 0 to 49: in group 2, quad 3 gets (62 + 51) % 50 = 13.
            node.SetPlacement(
                {.position = {index * 4.f, 0}, .sizeDelta = {48, 48}, .z = float((group * 31 + index * 17) % 50)});
            node.Add<Image>().SetSprite(sprites[index % 4]);
        }
    }

    Batch batch;
    for (auto _ : state) {
        batch.Reset(1);
        Renderer::Paint(batch);
    }
    if (batch.Quads().size() != quadCount) state.SkipWithError("not every quad was batched");
    TargetMilliseconds(state, 0.5);
}
BENCHMARK(SortAndBatchQuads);

void DrawBusyScreen(benchmark::State& state) {
    test::RestartWorld();
    test::MountBuiltinArchives();
    // The template must be mounted before Instantiate can find it by name.
    test::MountFiles({{"BusyScreen.xml", Files::Read(ORVANE_SOURCE_DIR "/bench/BusyScreen.xml").value()}});
    Instantiate("BusyScreen", World::Current().Scene());

    Batch batch;
    TimeDrawnSteps(state, batch);
    TargetMilliseconds(state, 30);
}
// Judged by the wall clock, not by the processor time of this thread.
BENCHMARK(DrawBusyScreen)->UseRealTime();

} // namespace
} // namespace orvane::bench
