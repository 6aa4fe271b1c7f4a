/*
 * Drives a scroll area by finger, wheel, bar and code, and checks where its content comes to rest.
 * Content.Position().y runs from 0 at the top to 800 at the end, as 1000 of content pass through a
 * view of 200. The normalized position runs the other way, from 1 at the top to 0.
 */
#include "engine/ui/ScrollArea.h"
#include "engine/ui/ScrollBar.h"
#include "tests/support/Near.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;

class Scrolling : public testing::Test {
protected:
    // A view of 200 on a content of 1000.
    Node& root = Build(R"(<Template name="T"><ScrollArea size="300 200">
          <Object name="Viewport"><Clip/><Object name="Content" at="top" size="300 1000"/></Object>
          <ScrollBar name="Bar" at="right" size="20 200"><Object name="Handle"/></ScrollBar>
        </ScrollArea></Template>)");
    ScrollArea& area = *root.GetBelow<ScrollArea>();
    Node& content = *area.Content();
};

TEST_F(Scrolling, FollowsTheFingerOnItsAxisAndCoastsToRest) {
    // The finger goes 50 up and 30 aside; just the vertical part may count, and the speed at
    // release carries the content on.
    Drag(Vec2{0, -50}, {30, 0});
    EXPECT_EQ(content.Position().x, 0);
    EXPECT_GT(content.Position().y, 50);
    ASSERT_TRUE(StepUntil([&] { return area.Velocity() == Vec2{}; }, 5));
    EXPECT_GT(content.Position().y, 150);
}

TEST_F(Scrolling, AFingerThatRestsOrLandsStopsIt) {
    Press(Vec2{0, -50});
    MoveTo({0, 50});
    // Half a second at rest uses up the speed, so the content stays at the 100 that the finger
    // moved.
    StepSeconds(0.5);
    Release();
    Step(10);
    EXPECT_THAT(content.Position(), Near(0, 100));

    Drag(Vec2{0, -50}, {0, 0});
    Press(Vec2{});
    EXPECT_EQ(area.Velocity(), Vec2{});
}

TEST_F(Scrolling, AnElasticEdgeYieldsAndSpringsBackAndAClampedOneHolds) {
    // The finger pulls 390 down at the top edge, and the content follows by less than 200.
    Drag(Vec2{0, 90}, {0, -300});
    EXPECT_LT(content.Position().y, -50);
    EXPECT_GT(content.Position().y, -200);
    StepSeconds(1);
    EXPECT_THAT(content.Position(), Near(0, 0));

    area.SetMovement(ScrollArea::Movement::Clamped);
    Drag(Vec2{0, 90}, {0, -300});
    EXPECT_THAT(content.Position(), Near(0, 0));
}

TEST_F(Scrolling, ReportsMovesByCodeOnceAndIsSilentAtRest) {
    // Lets the area settle before anyone listens, so that just the move by code is heard. At 0.25
    // the content stands at 800 * 0.75 = 600.
    Step();
    std::vector<float> heard;
    area.Scrolled.Connect(&root, [&](Vec2 position) { heard.push_back(position.y); });
    area.SetVerticalPosition(0.25f);
    EXPECT_THAT(content.Position(), Near(0, 600));
    Step(5);
    EXPECT_THAT(heard, ElementsAre(0.25f));
}

TEST_F(Scrolling, ContentThatShrinksToFitReturnsToTheTopAndHidesTheBar) {
    area.SetVerticalPosition(0);
    Step();
    EXPECT_EQ(root.Find("Bar")->Opacity(), 1);
    content.SetSize({300, 120});
    StepSeconds(1);
    EXPECT_THAT(content.Position(), Near(0, 0));
    EXPECT_EQ(area.NormalizedPosition().y, 1);
    EXPECT_EQ(root.Find("Bar")->Opacity(), 0);
}

TEST_F(Scrolling, TheWheelAndTheBarMoveItWithinItsEnds) {
    TurnWheel(area.GetNode(), -1);
    EXPECT_GT(content.Position().y, 0);
    TurnWheel(area.GetNode(), 5);
    EXPECT_THAT(content.Position(), Near(0, 0));

    // The handle is 40 long, a fifth of the bar, which leaves it a way of 160. Half of that, 80,
    // moves the content by half of 800.
    Drag(*root.Find("Handle"), {0, -80});
    EXPECT_THAT(content.Position(), Near(0, 400));
    EXPECT_THAT(root.Find("Handle")->WorldPosition(), Near(140, 0));
    Tap(Vec2{140, -95});
    EXPECT_EQ(area.Bar()->Value(), 0);
}

TEST_F(Scrolling, SwitchedOffDuringADragItLetsGo) {
    Press(Vec2{0, -50});
    MoveTo({0, 0});
    // The 50 moved so far stay. Switching on again does not take the same press up, so the last
    // move has no effect.
    area.SetEnabled(false);
    MoveTo({0, 40});
    area.SetEnabled(true);
    MoveTo({0, 80});
    Release();
    EXPECT_THAT(content.Position(), Near(0, 50));
}

} // namespace
} // namespace orvane::test
