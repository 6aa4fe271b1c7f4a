/*
 * Checks where layouts place children and how they size their own node. The first test runs a
 * table of layouts over the same three visible items, and the second changes a nested pair and
 * reads sizes straight away, without a step in between. Corners reduces a node to the places of
 * its active children, which makes the results easy to compare.
 */
#include "engine/ui/Layout.h"
#include "tests/support/Near.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

// Of each active child's upper left corner, from that of the parent.
std::vector<Vec2> Corners(const Node& parent) {
    // Y grows upward, so a child below the parent's top edge has a negative y.
    std::vector<Vec2> corners;
    for (const Node* child : parent.Children())
        if (child->IsActive()) corners.push_back(child->WorldRect().At({0, 1}) - parent.WorldRect().At({0, 1}));
    return corners;
}

TEST(Layout, PlacesThreeItems) {
    const struct {
        const char* layout;
        std::vector<Vec2> corners;
        Vec2 size;
    } cases[] = {
        {R"(VerticalLayout spacing="10" padding="1 2 3 4" fitContent="true")",
         {{1, -2}, {1, -52}, {1, -82}},
         {300, 126}},
        {R"(VerticalLayout align="right bottom")", {{200, -100}, {250, -140}, {200, -160}}, {300, 200}},
        {R"(HorizontalLayout spacing="5" align="center middle")", {{20, -80}, {125, -90}, {180, -80}}, {300, 200}},
        {R"(HorizontalLayout fitContent="true" stretch="true" align="bottom")",
         {{0, 0}, {100, 0}, {150, 0}},
         {250, 200}},
        {R"(GridLayout cell="145 50" spacing="10 4" fitContent="true")", {{0, 0}, {155, 0}, {0, -54}}, {300, 104}},
        {R"(GridLayout cell="60 50" rows="2" fitContent="true")", {{0, 0}, {0, -50}, {60, 0}}, {120, 200}},
        {R"(GridLayout cell="60 50" columns="2" align="center")", {{90, 0}, {150, 0}, {90, -50}}, {300, 200}},
    };
    // The inactive child must leave no gap, and the anchor and pivot of the other two must not
    // shift them.
    for (const auto& [layout, corners, size] : cases) {
        const Node& root = Build(fmt::format(R"(<Template name="T" size="300 200"><{}/>
            <Object size="100 40"/><Object size="9 9" active="false"/>
            <Object size="50 20" at="bottom-right"/><Object size="100 40" pivot="0 0"/></Template>)",
                                             layout));
        EXPECT_EQ(Corners(root), corners) << layout;
        EXPECT_EQ(root.Size(), size) << layout;
    }
}

TEST(Layout, NestedOnesAreUpToDateInTheNextLine) {
    Node& root = Build(R"(<Template name="T" size="200 0"><VerticalLayout fitContent="true" stretch="true"/>
        <Object name="Grid" size="10 0"><GridLayout cell="100 50" fitContent="true"/>
          <Object name="Cell"/><Object/>
        </Object>
        <Object name="Footer" size="10 30"/>
        <Object size="10 999"><IgnoreLayout/></Object></Template>)");
    // The stretch widens the grid from 10 to 200, which makes room for two cells of 100 in a row.
    // Its 50 and the footer's 30 give 80, and the ignored 999 does not count.
    EXPECT_THAT(root.Size(), Near(200, 80));
    Node& added = root.Find("Cell")->Copy();
    // A third cell opens a second row: 100 + 30. The footer, second among the corners, moves down
    // to -100.
    EXPECT_THAT(root.Size(), Near(200, 130));
    EXPECT_THAT(Corners(root)[1], Near(0, -100));
    added.Destroy();
    root.Find("Footer")->SetActive(false);
    // Back to one row of cells, with no footer.
    EXPECT_THAT(root.Size(), Near(200, 50));
}

} // namespace
} // namespace orvane::test
