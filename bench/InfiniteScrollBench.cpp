#include "bench/Target.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Renderer.h"
#include "game/ui/list/InfiniteScroll.h"
#include "game/ui/list/WindowListItemBase.h"
#include "tests/support/Content.h"
#include "tests/support/TestWorld.h"

namespace orvane::bench {
namespace {

// One frame, up to the filled batch, of a list that runs up and down its whole length at 40 units a frame.
void ScrollList(benchmark::State& state, int rows) {
    test::RestartWorld();
    test::MountBuiltinArchives();
    Node& content = *test::Build(R"(<Template name="T" as="ScrollArea" size="1060 560"><Clip/>
        <Object name="Content" at="top" size="1060 0"><InfiniteScroll row="Row"/>
          <Use template="WindowListItemBase" name="Row" at="top"/></Object></Template>)")
                         .Find("Content");
    const auto fill = [](int index, Node& row) {
        row.GetOrAdd<WindowListItemBase>().SetIcon(Sprite::Named("common_etc_coin"));
        row.Find<Text>("NameTextArea/Text")->SetText(fmt::format("クエストを{:03}回クリアしよう", index));
    };
    content.Get<InfiniteScroll>()->OnInitializeCell(rows, {&content, fill});

    Batch batch;
    const float end = content.Size().y - content.Parent()->Size().y;
    float speed = 40;
    for (auto _ : state) {
        const float offset = content.Position().y;
        if (offset + speed < 0 || offset + speed > end) speed = -speed;
        content.SetPosition({0, offset + speed});
        World::Current().Step([&] {
            batch.Reset(1);
            Renderer::Paint(batch);
        });
    }
}

void ScrollListOf50(benchmark::State& state) {
    ScrollList(state, 50);
}

void ScrollListOf1000(benchmark::State& state) {
    ScrollList(state, 1000);
    TargetRelativeTo(state, "ScrollListOf50", 1.1);
}

BENCHMARK(ScrollListOf50);
BENCHMARK(ScrollListOf1000);

} // namespace
} // namespace orvane::bench
