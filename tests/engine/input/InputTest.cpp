/*
 * Feeds raw mouse, finger, wheel and key events and checks what Input reports in the frames that
 * follow. Events only queue up until a step, and NextFrameTouches takes that step itself, so
 * successive calls look at successive frames. Reading Input::Touches() directly shows the same
 * frame again.
 */
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::IsEmpty;

using enum TouchPhase;
using Seen = std::vector<std::pair<int, TouchPhase>>;

Seen NextFrameTouches() {
    Step();
    Seen seen;
    for (const Touch& touch : Input::Touches()) seen.emplace_back(touch.fingerId, touch.phase);
    return seen;
}

// Needs two touches, as it reads both without looking at their number.
float Spread() {
    return (Input::Touches()[0].position - Input::Touches()[1].position).Length();
}

TEST(Input, TheMouseIsFingerZeroWhileItsButtonIsDown) {
    InputFeed::MouseMove({5, 5});
    EXPECT_THAT(NextFrameTouches(), IsEmpty());
    InputFeed::MouseDown({5, 5});
    EXPECT_EQ(NextFrameTouches(), (Seen{{0, Began}}));
    EXPECT_EQ(NextFrameTouches(), (Seen{{0, Stationary}}));
    InputFeed::MouseMove({8, 9});
    EXPECT_EQ(NextFrameTouches(), (Seen{{0, Moved}}));
    // From {5, 5} to {8, 9}.
    EXPECT_EQ(Input::Touches()[0].delta, (Vec2{3, 4}));
    InputFeed::MouseUp({8, 9});
    // Lifted where it already was, the finger skips Moved.
    EXPECT_EQ(NextFrameTouches(), (Seen{{0, Ended}}));
    EXPECT_THAT(NextFrameTouches(), IsEmpty());
}

TEST(Input, ATapAndASwipeWithinOneFrameAreBothSeenWhole) {
    Input::SetMultiTouchEnabled(false);
    InputFeed::FingerDown(7, {});
    InputFeed::FingerUp(7, {});
    InputFeed::FingerDown(8, {});
    InputFeed::FingerUp(8, {100, 0});
    // Four events between two steps spread over five frames, as no frame may swallow a phase.
    // Finger 8 goes up 100 away from where it went down, which adds Moved before its Ended. It is
    // 0 again, since 7 is gone by then.
    for (const TouchPhase phase : {Began, Ended, Began, Moved, Ended})
        EXPECT_EQ(NextFrameTouches(), (Seen{{0, phase}}));
}

TEST(Input, ASecondFingerCountsOnlyWithMultiTouch) {
    InputFeed::FingerDown(40, {});
    InputFeed::FingerDown(41, {});
    // The system's numbers 40 and 41 become the lowest free ones.
    EXPECT_EQ(NextFrameTouches(), (Seen{{0, Began}, {1, Began}}));
    InputFeed::CancelAll();
    EXPECT_EQ(NextFrameTouches(), (Seen{{0, Canceled}, {1, Canceled}}));

    Input::SetMultiTouchEnabled(false);
    InputFeed::FingerDown(40, {});
    InputFeed::FingerDown(41, {});
    // Lifting the ignored finger must not end the touch of the first.
    InputFeed::FingerUp(41, {});
    EXPECT_EQ(NextFrameTouches(), (Seen{{0, Began}}));
    EXPECT_EQ(NextFrameTouches(), (Seen{{0, Stationary}}));
}

TEST(Input, TheWheelAndADragWithControlPinch) {
    InputFeed::Wheel({0, 2});
    // Asserted, because Spread reads both touches.
    ASSERT_EQ(NextFrameTouches(), (Seen{{0, Began}, {1, Began}}));
    const float atFirst = Spread();
    Step();
    EXPECT_GT(Spread(), atFirst);
    // No event ends the wheel's pinch; it has to run out by itself.
    EXPECT_TRUE(StepUntil([] { return Input::Touches().empty(); }, 1));

    InputFeed::KeyDown(Key::Control);
    Press(Vec2{});
    MoveTo({-30, 0});
    // The second finger mirrors the first, so moving by 30 takes 60 off the distance.
    EXPECT_EQ(Spread(), atFirst - 60);
    Release();
    EXPECT_THAT(NextFrameTouches(), IsEmpty());
}

TEST(Input, ARepeatingKeyTypesAgainButIsPressedOnce) {
    InputFeed::KeyDown(Key::Backspace);
    Step();
    EXPECT_TRUE(Input::WasKeyPressed(Key::Backspace));
    // Without a KeyUp in between this is a repeat: it types, but is no new press.
    InputFeed::KeyDown(Key::Backspace);
    Step();
    EXPECT_FALSE(Input::WasKeyPressed(Key::Backspace));
    EXPECT_TRUE(Input::IsKeyHeld(Key::Backspace));
    EXPECT_EQ(Input::Keystrokes().size(), 1u);
}

} // namespace
} // namespace orvane::test
