/*
 * Covers sliding panels, a sheet that fits its rows, and the list that reuses a few row nodes for
 * many entries. The panel cases read the reports of finished slides from heard. The list cases
 * build a scroll area, move its content by hand, step once so that the rows are rearranged, and
 * compare the texts and places of the active rows with the entries that should be in view.
 */
#include "engine/ui/ScrollArea.h"
#include "game/ui/SlidingPanel.h"
#include "game/ui/list/InfiniteScroll.h"
#include "tests/game/ui/UiTest.h"

namespace orvane::test {
namespace {

using Panels = UiTest;
using Proc = SlidingPanel::Proc;

TEST_F(Panels, WithoutTweensEachStepIsDoneAtOnce) {
    Node& node = Build(R"(<Template name="T"><Object name="Base"/></Template>)");
    SlidingPanel& panel = node.Add<SlidingPanel>();
    panel.FadedIn.Connect(Note("in"));
    panel.FadedOut.Connect(Note("out"));
    // A panel that isn't open has nothing to close: the call returns false and reports no "out".
    EXPECT_FALSE(panel.Close());
    // There are no tweens to wait for, so Open has finished when it returns and Close can follow
    // in the same step.
    EXPECT_TRUE(panel.Open() && panel.Close());
    EXPECT_EQ(heard, "in out");
    EXPECT_FALSE(Shows(node, "Base"));
}

TEST_F(Panels, AnInterruptedSlideNeverReportsItsEnd) {
    Node& node =
        Build(R"(<Template name="T"><Tween name="Begin" kind="scale" from="0" to="1" time="0.2"/></Template>)");
    SlidingPanel& panel = node.Add<SlidingPanel>();
    panel.FadedIn.Connect(Note("in"));
    panel.Open();
    // Two steps are less than the 0.2 seconds of the tween, so the slide is cut off midway. Its
    // report must not turn up later; the single "in" comes from the second opening.
    Step(2);
    panel.HideAtOnce();
    StepSeconds(1);
    EXPECT_EQ(panel.State(), Proc::None);
    panel.Open();
    StepSeconds(1);
    EXPECT_EQ(heard, "in");
}

TEST_F(Panels, ASheetIsNoHigherThanItsRowsNeed) {
    Node& node = Build(R"(<Template name="T" at="top" size="400 500"><ScrollArea fit="parent" margin="20">
        <Object name="Viewport" fit="parent"><FitSheet empty="200"/>
          <Object name="Content" at="top" size="360 0"><VerticalLayout fitContent="true"/></Object></Object>
        </ScrollArea></Template>)");
    Node& content = *node.Find("Content");
    // Rows are only added, never removed, so calls have to go from few rows to many. The step lets
    // the layout settle before the height is read.
    const auto heightWith = [&](int rows) {
        while (int(content.ChildCount()) < rows) content.AddChild("Row").SetSize({360, 150});
        Step();
        return node.Size().y;
    };
    // The margins of 20 above and below make 40. An empty list counts as 200 and one row as 150,
    // while four rows would need 640 and are held to the sheet's 500.
    EXPECT_EQ(heightWith(0), 40 + 200);
    EXPECT_EQ(heightWith(1), 40 + 150);
    EXPECT_EQ(heightWith(4), 500);
}

class Lists : public UiTest {
protected:
    void Make(int count) {
        // The scroll area is built once, so a second call refills the existing list, as a rebuild
        // in the game would.
        if (!content)
            content = Build(R"(<Template name="T" as="ScrollArea" size="400 350" movement="unrestricted">
                <Object name="Content" at="top" size="400 0"><InfiniteScroll row="Row"/>
                  <Text name="Row" at="top" size="400 100"/></Object></Template>)")
                          .Find("Content");
        content->Get<InfiniteScroll>()->OnInitializeCell(count, {&owner, [this](int index, Node& row) {
                                                                     row.Get<Text>()->SetText(std::to_string(index));
                                                                     ++fills;
                                                                 }});
        Step();
    }

    void ScrollTo(float offset) {
        content->SetPosition({0, offset});
        Step();
    }

    // What the rows read from top to bottom; each must lie where its entry belongs.
    std::string Rows() const {
        // Keyed by the distance from the top, so the map puts the rows in reading order whatever
        // order their reused nodes have.
        std::map<float, std::string> rows;
        for (const auto& text : content->GetAllBelow<Text>(Search::ActiveOnly)) {
            EXPECT_EQ(text->GetNode().Position().y, -100 * std::stoi(text->GetText()));
            rows[-text->GetNode().Position().y] = text->GetText();
        }
        return fmt::to_string(fmt::join(rows | std::views::values, " "));
    }

    Handle<Node> content;
    int fills = 0;
};

TEST_F(Lists, RowsFollowTheViewAndStayWithinTheEntries) {
    Make(1000);
    EXPECT_EQ(content->Size().y, 100'000);
    // The view is 350 high and rows are 100, so five rows cover any offset. At 99 row 0 is still
    // partly visible; at 150 the first is 1. Offsets beyond either end keep the first or last five
    // entries.
    const std::pair<float, const char*> cases[] = {{99, "0 1 2 3 4"},
                                                   {150, "1 2 3 4 5"},
                                                   {420, "4 5 6 7 8"},
                                                   {50'000, "500 501 502 503 504"},
                                                   {200'000, "995 996 997 998 999"},
                                                   {99'350, "993 994 995 996 997"},
                                                   {-300, "0 1 2 3 4"}};
    for (const auto& [offset, rows] : cases) {
        fills = 0;
        ScrollTo(offset);
        EXPECT_EQ(Rows(), rows);
        // Even a jump across hundreds of entries refills each of the five rows at most once.
        EXPECT_LE(fills, 5);
    }
}

TEST_F(Lists, ASidewaysListTellsItsSetupOfEachRowMadeAndItsListenersOfEachMove) {
    struct Setup : Component, IInfiniteScrollSetup {
        // The count is told before each row is filled, hence "9:" in front of each index, and
        // "done" follows the last row. Three rows are one more than the 200 wide view holds.
        void SetCellMax(int count) override { calls += fmt::format("{}:", count); }
        void OnUpdateCell(int index, Node&) override { calls += fmt::format("{} ", index); }
        void OnPostSetupCells() override { calls += "done"; }

        std::string calls;
    };
    content = Build(R"(<Template name="T" as="ScrollArea" size="200 50" movement="unrestricted">
        <Object name="Content" at="left" size="0 50"><InfiniteScroll row="Row" direction="horizontal"/>
          <Text name="Row" at="left" size="100 50"/></Object></Template>)")
                  .Find("Content");
    const Setup& setup = content->Add<Setup>();
    Make(9);
    EXPECT_EQ(setup.calls, "9:0 9:1 9:2 done");
    EXPECT_EQ(content->Size().x, 900);

    // Connected after the list was made, so it hears only rows that move.
    content->Get<InfiniteScroll>()->UpdateItem.Connect(
        &owner, [&](int index, Node& row) { heard += fmt::format("{}@{} ", index, row.Position().x); });
    // At -250 the view starts in entry 2, so the rows of 0 and 1 become 3 and 4. Back at -150
    // entry 1 is needed again and the row of 4 takes it.
    for (const float x : {-250, -150}) {
        content->SetPosition({x, 0});
        Step();
    }
    EXPECT_EQ(heard, "3@300 4@400 1@100 ");
}

TEST_F(Lists, ARebuildBeginsAtTheTop) {
    Make(20);
    ScrollTo(900);
    // Fewer entries than row nodes: the surplus rows must be inactive, and the old offset of 900
    // must not remain.
    Make(2);
    EXPECT_EQ(content->Position().y, 0);
    EXPECT_EQ(Rows(), "0 1");
    Make(0);
    // Scrolling an empty list must not bring any row back.
    ScrollTo(500);
    EXPECT_EQ(Rows(), "");
}

} // namespace
} // namespace orvane::test
