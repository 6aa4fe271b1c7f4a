/*
 * Tries the pinch view with a mouse alone: wheel, drag with and without Control, slider, and a
 * dialog on top. It is one chain in which each step starts from the scale and position that the
 * last one left.
 */
#include "game/ui/dialog/Ask.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// The client starts with multi-touch off, and a mouse has only one finger.
TEST(PinchJourney, AMouseZoomsAndDragsThePicture) {
    Journey journey;
    journey.WarmDevice();
    PlayThroughFirstLoad();
    JumpTo("NoticeScene");
    Node& view = Build(R"(<Template name="T"><PinchInOutSceneController sprite="dial"/></Template>)");
    Step(2);
    const Node& frame = *view.Find("Frame");
    const Node& picture = *view.Find("Picture");
    RunUntil({"the cover has gone", [&] { return IsWithinReach(frame); }});
    const auto turnWheel = [&](float notches) {
        TurnWheel(frame, notches);
        StepSeconds(0.5);
    };

    turnWheel(5);
    EXPECT_FLOAT_EQ(picture.Scale().x, 2);
    // One notch back takes off 0.2, a fifth of what five notches may add.
    turnWheel(-1);
    EXPECT_FLOAT_EQ(picture.Scale().x, 1.8f);

    // While Control is held, a drag zooms: 50 to the right adds 1, from 1.8 to 2.8.
    InputFeed::KeyDown(Key::Control);
    Drag(frame, {50, 0});
    InputFeed::KeyUp(Key::Control);
    EXPECT_NEAR(picture.Scale().x, 2.8f, 0.001);
    Drag(frame, {0, 40});
    EXPECT_NEAR(picture.Position().y, 40, 0.001);

    const Vec2 onSlider = MiddleOf(*view.Find("ScaleSlider")) + Vec2{150, 0};
    Drag(onSlider, onSlider + Vec2{100, 30});
    EXPECT_EQ(picture.Scale().x, 3);
    EXPECT_NEAR(picture.Position().y, 40, 0.001) << "the hand on the slider has dragged the picture";

    ShowNotice({});
    // Had the wheel reached the view, the scale would have left 3.
    turnWheel(-5);
    Drag(frame, {0, 40});
    EXPECT_EQ(picture.Scale().x, 3) << "zoomed through a dialog";
    EXPECT_NEAR(picture.Position().y, 40, 0.001);

    view.Destroy();
    EXPECT_FALSE(Input::IsMultiTouchEnabled());
}

} // namespace
} // namespace orvane::test
