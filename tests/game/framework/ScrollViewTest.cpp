/*
 * Drives a scrolling list that shows a long series of items through a few recycled rows. SetItems
 * fills the data with ascending numbers and refreshes the list, ScrollTo moves the content by hand
 * and lets one step pass, and Shown then reads the active rows and checks their places. Numbers
 * also records the last page the list reported, so that the range and direction of a scroll can be
 * compared.
 */
#include "game/framework/list/ScrollView.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

#include <numeric>

namespace orvane::test {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Row : ScrollCell<int> {
    void Initialize(Node&) override {}
    void UpdateContent(const int& item) override { shown = item; }

    int shown = -1;
};

struct Numbers : ScrollView<int> {
    Node& CreateCellObject() override { return Node::Create("Row").Add<Row>().GetNode(); }
    float GetScrollCellHeightAtIndex(int) const override { return 100; }
    void RefreshPage(int first, int last, int direction) override { page = {first, last, direction}; }

    std::array<int, 3> page{};
};

class RecyclingList : public testing::Test {
protected:
    RecyclingList() { list.Initialize(root); }

    void SetItems(int count) {
        list.scrollCellDataList.resize(count);
        std::iota(list.scrollCellDataList.begin(), list.scrollCellDataList.end(), 0);
        list.UpdateContents();
    }
    void ScrollTo(float y) {
        content.SetPosition({0, y});
        Step();
    }
    // The items of the visible rows, each of which must be in its place.
    std::vector<int> Shown() const {
        std::vector<int> items;
        for (const auto& cell : list.Cells()) {
            if (!cell->GetNode().IsActive()) continue;
            items.push_back(dynamic_cast<Row&>(*cell).shown);
            // Rows are 100 high with a gap of 4, so item i belongs 104 * i below the top padding.
            // An item's value equals its index, which lets the shown value predict the place.
            EXPECT_EQ(cell->GetNode().WorldRect().max.y - content.WorldRect().max.y,
                      -list.padding.top - 104 * items.back());
        }
        return items;
    }

    Node& root = Build(R"(<Template name="T" as="ScrollArea" size="300 450" movement="unrestricted">
        <Object name="Viewport"><Object name="Content" at="top" size="300 0"/></Object></Template>)");
    Node& content = *root.Find("Content");
    Numbers& list = root.Add<Numbers>();
};

TEST_F(RecyclingList, IsAsHighAsItsItemsGapsAndPadding) {
    list.padding = {.top = 10, .bottom = 10};
    SetItems(0);
    EXPECT_EQ(content.Size().y, 20);
    EXPECT_THAT(Shown(), IsEmpty());
    SetItems(3);
    // Three rows, two gaps and both paddings: 3 * 100 + 2 * 4 + 10 + 10 = 328.
    EXPECT_EQ(content.Size().y, 328);
    EXPECT_THAT(Shown(), ElementsAre(0, 1, 2));
}

TEST_F(RecyclingList, ReusesItsRowsInBothDirections) {
    SetItems(100);
    EXPECT_THAT(Shown(), ElementsAre(0, 1, 2, 3, 4));
    // The view now spans 120 to 570. Row 0 ended at 100, row 1 reaches down to 204 and row 5
    // starts at 520, so five rows are still enough.
    ScrollTo(120);
    EXPECT_THAT(Shown(), ElementsAre(1, 2, 3, 4, 5));
    EXPECT_THAT(list.page, ElementsAre(1, 5, 1));
    ScrollTo(10100);
    EXPECT_THAT(Shown(), ElementsAre(97, 98, 99));
    ScrollTo(-80);
    EXPECT_THAT(Shown(), ElementsAre(0, 1, 2, 3, 4));
    EXPECT_THAT(list.page, ElementsAre(0, 4, -1));
    EXPECT_EQ(content.ChildCount(), 5);
}

TEST_F(RecyclingList, HidesRowsBeyondAShrunkenListAndRebuildsWhereItStands) {
    SetItems(10);
    SetItems(2);
    EXPECT_THAT(Shown(), ElementsAre(0, 1));
    list.RemoveAllCell();
    EXPECT_EQ(content.ChildCount(), 0);
    // No row exists at this moment. The next refresh must start from 540 / 104, rounded down to
    // item 5, and not from the top.
    ScrollTo(540);
    SetItems(20);
    EXPECT_THAT(Shown(), ElementsAre(5, 6, 7, 8, 9));
}

TEST_F(RecyclingList, GetsItsFirstRowsBackAfterAPullPastTheEndAndAfterShrinking) {
    SetItems(6);
    for (const float y : {220, 200, 0}) ScrollTo(y);
    EXPECT_THAT(Shown(), ElementsAre(0, 1, 2, 3, 4, 5));

    SetItems(20);
    ScrollTo(540);
    SetItems(3);
    ScrollTo(0);
    EXPECT_THAT(Shown(), ElementsAre(0, 1, 2));
}

} // namespace
} // namespace orvane::test
