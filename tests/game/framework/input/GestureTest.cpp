/*
 * Sends simulated touches to a Gesture and checks which events reach the listeners of the scene's
 * objects and of the screen as a whole. Listen registers callbacks that write down a line for each
 * event, and Heard returns these lines and empties the list, so each check sees only what is new.
 * The scene has two overlapping colliders, a blocking collider, a widget and a picture, and the
 * named points aim at these or at nothing.
 */
#include "game/framework/input/Gesture.h"
#include "engine/ui/TapArea.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using enum GestureEvent;

class Gestures : public testing::Test {
protected:
    // Writes down "<label> <event>"; an empty part is the screen.
    void Listen(const std::string& part, std::initializer_list<GestureEvent> events) {
        // Indexed by the number of the event, so the order must match that of GestureEvent.
        static constexpr const char* names[] = {"click", "over", "out",    "move", "down",
                                                "up",    "tap",  "double", "hold", "flick"};
        for (const GestureEvent event : events) {
            const std::string line = (part.empty() ? "" : part + " ") + names[std::to_underlying(event)];
            gesture.AddEventListener(root.Find(part).Get(), event,
                                     {&root, [this, line](const TouchStatus&) { heard.push_back(line); }});
        }
    }
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }

    // A has its collider on a child, so hits there must count for A. B's box reaches from x = 0 to
    // 200 and overlaps A at the point onA, where A is nearer because B stands at z = 5.
    Node& root = Build(R"(<Template name="T">
        <Object name="A" at="0 0"><Object size="100 100"><Collider/></Object></Object>
        <Object name="B" at="0 0" z="5"><Collider center="100 0" box="200 100"/></Object>
        <Object at="0 200" size="100 100"><Collider blocks="true"/></Object>
        <TapArea at="0 -200" size="100 100"/>
        <Image at="0 0" size="100 100"/></Template>)");
    Gesture& gesture = Node::Create("Gesture").Add<Gesture>();
    std::vector<std::string> heard;
    static constexpr Vec2 onA{20, 0}, onB{150, 0}, onNothing{-300, 0}, onBlocker{0, 200}, onWidget{0, -200};
};

TEST_F(Gestures, AStillPressOnTheNearestColliderHoldsOnceAndClicks) {
    Listen("A", {OnClick, OnOver, OnOut, OnMove, OnDown, OnUp, OnTap, OnDoubleTap, OnHold, OnFlick});
    Listen("B", {OnDown});
    Press(onA);
    StepSeconds(1.4);
    // The tap is reported on pressing, not on release, and 1.4 seconds are too short for a hold. B
    // lies under the same point and hears nothing.
    EXPECT_THAT(Heard(), ElementsAre("A down", "A tap", "A over"));
    StepSeconds(4);
    Release();
    EXPECT_THAT(Heard(), ElementsAre("A hold", "A up", "A click", "A out"));
}

TEST_F(Gestures, OverNothingTheScreenHearsAClickButNoHold) {
    Listen("", {OnClick, OnHold});
    Press(onNothing);
    StepSeconds(2);
    Release();
    EXPECT_THAT(Heard(), ElementsAre("click"));
}

TEST_F(Gestures, AReleaseIsAClickAFlickOrNeither) {
    Listen("", {OnClick, OnFlick});
    Listen("A", {OnFlick});
    // A distance of 20 still counts as a click.
    Drag(onA, onA + Vec2{20, 0});
    EXPECT_THAT(Heard(), ElementsAre("click"));
    Drag(onA, onNothing);
    EXPECT_THAT(Heard(), ElementsAre("flick", "A flick"));
    // Spread over 20 steps, two thirds of a second, the same way is too slow for a flick and too
    // long for a click. With a flick time of one second it would count, as the last drag shows.
    Drag(onA, onNothing, 20);
    EXPECT_THAT(Heard(), IsEmpty());
    Gesture::SetFlickTime(1);
    Drag(onNothing, onA, 20);
    // A flick belongs to the object where the touch began, so A does not hear one that merely ends
    // on it.
    EXPECT_THAT(Heard(), ElementsAre("flick"));
}

TEST_F(Gestures, ADoubleTapIsSoonAndNear) {
    Listen("", {OnDoubleTap});
    const struct {
        double pause;
        float distance;
        std::size_t doubles;
    } cases[] = {{0.4, 0, 1}, {0.5, 0, 0}, {0.1, 5, 1}, {0.1, 5.1f, 0}};
    for (const auto& [pause, distance, doubles] : cases) {
        Tap(Vec2{});
        StepSeconds(pause);
        Tap(Vec2{distance, 0});
        EXPECT_EQ(Heard().size(), doubles) << pause << " s, " << distance;
        // Keeps the second tap of this case from forming a pair with the first tap of the next.
        StepSeconds(1);
    }
}

TEST_F(Gestures, AMoveEntersAndLeavesTargets) {
    for (const char* part : {"", "A", "B"}) Listen(part, {OnOver, OnOut, OnMove});
    Press(onA);
    // Throws away what the press caused, so that the next check sees only the move.
    Heard();
    MoveTo(onB);
    // The entered object hears "over" first, and the one being left still gets this move before
    // its "out".
    EXPECT_THAT(Heard(), ElementsAre("B over", "move", "A move", "B move", "A out"));
    MoveTo(onNothing);
    EXPECT_THAT(Heard(), ElementsAre("B out", "move"));
}

TEST_F(Gestures, TouchesThatBeginOnTheInterfaceAreIgnoredAndOneThatEndsThereSpoilsNothing) {
    Listen("", {OnDown, OnMove, OnClick, OnFlick});
    Drag(onBlocker, onA, 1);
    Drag(onWidget, onA, 1);
    EXPECT_THAT(Heard(), IsEmpty());

    Drag(onA, onBlocker, 1);
    Tap(onA);
    // The first "down" belongs to the drag that ended on the blocker, which gives neither move,
    // click nor flick. The tap after it works as usual.
    EXPECT_THAT(Heard(), ElementsAre("down", "down", "click"));

    gesture.yieldsToWidgets = false;
    Drag(onWidget, onA, 1);
    EXPECT_THAT(Heard(), ElementsAre("down", "move", "flick"));
}

TEST_F(Gestures, ATouchThatBeganWhileItWasOffIsNotTakenForAnEarlierOne) {
    Listen("A", {OnClick});
    const std::function<void(bool)> switches[] = {[&](bool on) { gesture.SetActive(on); },
                                                  [&](bool on) { gesture.GetNode().SetActive(on); }};
    for (const auto& setOn : switches) {
        Press(onA);
        setOn(false);
        Release();
        Press(onA);
        // The finger now down is not the one that Gesture saw before it was switched off. Its
        // release must therefore not complete the earlier press as a click.
        setOn(true);
        Release();
        EXPECT_THAT(Heard(), IsEmpty());
    }

    Press(onA);
    gesture.SetActive(false);
    Step();
    gesture.SetActive(true);
    Release();
    EXPECT_THAT(Heard(), ElementsAre("A click")) << "the same touch goes on";
}

TEST_F(Gestures, AQuickSecondTapIsNotForTheSceneBeneathAWidgetThatHasGone) {
    Listen("", {OnTap});
    Listen("A", {OnTap});
    Node& closing = root.AddChild("Closing");
    closing.SetSize({100, 100});
    closing.Add<TapArea>().Clicked.Connect(&root, [&] { closing.SetActive(false); });
    // The first tap makes the widget vanish, so the next two land on A. Coming so quickly, they
    // are still withheld from the scene; after a pause of 0.4 seconds taps are heard again.
    for (int tap = 0; tap < 3; ++tap) Tap(onA);
    EXPECT_THAT(Heard(), IsEmpty());
    StepSeconds(0.4);
    Tap(onA);
    Tap(onA);
    EXPECT_THAT(Heard(), ElementsAre("tap", "A tap", "tap", "A tap"));
}

TEST_F(Gestures, TheHistoryHoldsTheLatestFiftySamples) {
    gesture.IsRecHistory = true;
    Drag(onNothing, onB, 60);
    // The drag takes more steps than the history can hold, so the oldest samples are dropped while
    // the end point stays.
    ASSERT_EQ(gesture.History().size(), 50u);
    EXPECT_EQ(gesture.History().back().position, onB);
}

TEST_F(Gestures, APictureAmongTheOverlaysShieldsTheSceneButNotAGestureOfItsOwn) {
    Listen("A", {OnClick});
    // The picture has covered A all along without effect. It shields the scene only from here on,
    // until the gesture's own node is kept across scenes as well.
    root.Find("Image")->KeepAcrossScenes();
    Tap(onA);
    EXPECT_THAT(Heard(), IsEmpty());
    gesture.GetNode().KeepAcrossScenes();
    Tap(onA);
    EXPECT_THAT(Heard(), ElementsAre("A click"));
}

TEST_F(Gestures, KeepsTheFirstListenerAndLetsOneRemoveItself) {
    const Node* target = root.Find("A").Get();
    gesture.AddEventListener(target, OnTap, {&root, [&](const TouchStatus& status) {
                                                 heard.push_back(fmt::format("at {}", status.startPosition.x));
                                                 gesture.RemoveEventListener(target, OnTap);
                                             }});
    const ExpectedError error("already has a listener");
    Listen("A", {OnTap});
    gesture.SetActive(false);
    // This point lies on A too, so a tap heard while inactive would add "at 0" and use up the
    // listener, which removes itself on its first call.
    Tap(Vec2{});
    gesture.SetActive(true);
    Tap(onA);
    Tap(onA);
    EXPECT_THAT(Heard(), ElementsAre("at 20"));
}

TEST_F(Gestures, AFlickHasTheSpeedOfItsLastHeldFrame) {
    Vec2 move;
    gesture.AddEventListener(nullptr, OnFlick, {&root, [&](const TouchStatus& status) { move = status.move; }});
    Drag(onNothing, onNothing + Vec2{120, 0}, 4);
    // A way of 120 in 4 steps is 30 per step. The flick must report this last movement, not the
    // zero movement of the release.
    EXPECT_EQ(move, (Vec2{30, 0}));
}

} // namespace
} // namespace orvane::test
