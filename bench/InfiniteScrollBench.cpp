/*
 * Scrolls the same list with 50 and with 1,000 rows. The long one may take at most 1.1 times as
 * long as the short one, so work that grows with the number of rows shows up.
 */
#include "bench/Steps.h"
#include "bench/Target.h"
#include "game/ui/list/InfiniteScroll.h"
#include "game/ui/list/WindowListItemBase.h"
#include "tests/support/Content.h"
#include "tests/support/TestWorld.h"

namespace orvane::bench {
namespace {

void ScrollList(benchmark::State& state, int rows) {
    test::RestartWorld();
    test::MountBuiltinArchives();
    Node& content = *test::Build(R"(<Template name="T" as="ScrollArea" size="1060 560"><Clip/>
        <Object name="Content" at="top" size="1060 0"><InfiniteScroll row="Row"/>
          <Use template="WindowListItemBase" name="Row" at="top"/></Object></Template>)")
                         .Find("Content");
    // GetOrAdd lets a row be filled again for another index without gaining a second component.
    const auto fill = [](int index, Node& row) {
        row.GetOrAdd<WindowListItemBase>().SetIcon(Sprite::Named("common_etc_coin"));
        row.Find<Text>("NameTextArea/Text")->SetText(fmt::format("クエストを{:03}回クリアしよう", index));
    };
    content.Get<InfiniteScroll>()->OnInitializeCell(rows, {&content, fill});
    TimeScrolling(state, content);
}

void ScrollListOf50(benchmark::State& state) {
    ScrollList(state, 50);
}

void ScrollListOf1000(benchmark::State& state) {
    ScrollList(state, 1000);
    TargetRelativeTo(state, "ScrollListOf50", 1.1);
}

// Registered first and so run first, since the longer list is measured against it by this name.
BENCHMARK(ScrollListOf50);
BENCHMARK(ScrollListOf1000);

} // namespace
} // namespace orvane::bench
