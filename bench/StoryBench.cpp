#include "bench/Steps.h"
#include "bench/Target.h"
#include "engine/base/Utf8.h"
#include "game/screens/story/reader/NovelViewerController.h"
#include "tests/support/Road.h"

#include <benchmark/benchmark.h>

namespace orvane::bench {

namespace {

// 20,000 characters, with every kind of mark and 1,500 different kanji.
std::string LongStory() {
    std::u32string text;
    for (int kanji = 0; text.size() < 20'000;) {
        for (const char32_t character :
             std::u32string_view(U"「＊＊は12＊に＊った！？」と、＊＊＊がメーターを＊る……。\n"))
            text += character == U'＊' ? U'一' + kanji++ % 1500 * 13 : character;
    }
    return utf8::Encode(text.substr(0, 20'000));
}

void Paginate20000(benchmark::State& state) {
    const std::string story = LongStory();
    for (auto _ : state) benchmark::DoNotOptimize(Paginate(StoryText(story), {}));
    TargetMilliseconds(state, 5);
}

// The step in which the page turns, up to the filled batch, after a second on the page before.
void TurnStoryPage(benchmark::State& state) {
    test::Journey journey{test::Start{.scene = "NovelSelectScene"}};
    for (const auto button : {"FirstPassage", "OkButton", "SkipArea"}) test::Tap(button);
    auto& viewer = *World::Current().Scene().GetBelow<NovelViewerController>();
    viewer.SetViewText(LongStory(), {});

    Batch batch;
    for (auto _ : state) {
        state.PauseTiming();
        for (int frame = 0; frame < 30; ++frame) StepToBatch(batch);
        state.ResumeTiming();
        viewer.MovePage(viewer.PageNow() + 1);
        StepToBatch(batch);
    }
    TargetMilliseconds(state, 2);
}

BENCHMARK(Paginate20000);
BENCHMARK(TurnStoryPage)->Iterations(40);

} // namespace

} // namespace orvane::bench
