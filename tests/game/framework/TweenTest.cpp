/*
 * Plays tweens declared in templates, created from code or started by name, and compares the
 * values they show step by step. Time advances only through Step, and one step is a thirtieth of a
 * second, so a tween of 0.1 seconds shows three values. Show builds the node that carries the
 * tweens, and Count supplies a callback that raises the fixture's finishes, which tells whether
 * and when a tween reported its end.
 */
#include "game/framework/tween/NamedTweens.h"
#include "game/framework/tween/QuickTween.h"
#include "game/framework/tween/TweenKinds.h"
#include "game/framework/tween/TweenTransformPath.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Near.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;

class Tweens : public testing::Test {
protected:
    Node& Show(std::string_view content) {
        return Build("<Template name='T' size='10 10'>" + std::string(content) + "</Template>");
    }
    Callback<> Count() {
        return {&World::Current().Root(), [this] { ++finishes; }};
    }

    int finishes = 0;
};

TEST_F(Tweens, RunTheirPassesAndFinishAFrameAfterTheLastValue) {
    // Each case lists the x position after each step and the number of finishes by then. The first
    // two differ by one step: the end value appears in the third, the finish is reported in the
    // fourth. With EaseInQuad, a third of the time gives 90 / 9 = 10 and two thirds give 40. A
    // repeat of 0 goes on without end, and a loop of "none" never leaves the start.
    const struct {
        const char* attributes;
        std::vector<float> shown;
        int finishes;
    } cases[] = {
        {R"(time="0.1")", {30, 60, 90, 90}, 1},
        {R"(time="0.1")", {30, 60, 90}, 0},
        {R"(time="0")", {90, 90}, 1},
        {R"(time="0.1" delay="0.1")", {0, 0, 0, 30, 60, 90, 90}, 1},
        {R"(time="0.1" repeat="2")", {30, 60, 90, 30, 60, 90, 90}, 1},
        {R"(time="0.1" loop="pingpong" ease="EaseInQuad")", {10, 40, 90, 40, 10, 0, 0}, 1},
        {R"(time="0.1" repeat="0")", {30, 60, 90, 30, 60, 90, 30}, 0},
        {R"(time="0.1" loop="none")", {0, 0, 0, 0, 0}, 0},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.attributes);
        Node& node = Show(fmt::format(R"(<Tween name="Go" kind="rect" from="0 0" to="90 0" {}/>)", each.attributes));
        finishes = 0;
        node.Get<TweenValue>()->Finished.Connect(Count());
        node.Get<TweenValue>()->StartTween();
        for (const float x : each.shown) {
            Step();
            EXPECT_THAT(node.Position(), Near(x, 0));
        }
        EXPECT_EQ(finishes, each.finishes);
        node.Destroy();
    }
}

TEST_F(Tweens, TimeThatPassesWhilePausedDisabledOrHiddenIsNotCounted) {
    // Only 10 + 5 steps count, which is half a second, so the angle is 350 - 300 / 2 = 200. The
    // rotation runs through the plain numbers; the short way across 360 would give 20 here.
    Node& node = Show(R"(<Tween name="Go" kind="rotate" from="350" to="50" time="1"/>)");
    TweenValue& tween = *node.Get<TweenValue>();
    const std::function<void(bool)> switches[] = {[&](bool on) { on ? tween.Resume() : tween.Pause(); },
                                                  [&](bool on) { tween.SetEnabled(on); },
                                                  [&](bool on) { node.SetActive(on); }};
    for (const auto& turn : switches) {
        tween.StartTween();
        Step(10);
        turn(false);
        Step(100);
        turn(true);
        Step(5);
        EXPECT_NEAR(node.Rotation().z, 200, 0.01);
    }
}

TEST_F(Tweens, AStarterRunsByItselfFromTheCurrentValueAndRemovesItself) {
    Node& node = Show(R"(<Image color="#FF0000"/>)");
    Image& image = *node.GetBelow<Image>();
    const Handle<TweenImage> tween =
        Tween::CreateImageAlphaTo(image, 0, {.delayTime = 0, .tweenTime = 1, .finishedCallback = Count()});
    // Taken while the tween exists, because the tween removes itself at the end and its handle
    // then turns false, whereas this object can still be asked.
    Until ended = tween->Ended();
    EXPECT_FALSE(ended.IsOver());
    // A tween created from code shows its start value in the first step, so half of one second is
    // reached after 1 + 15 steps.
    Step(16);
    EXPECT_NEAR(image.Alpha(), 0.5f, 1e-4);
    EXPECT_TRUE(StepUntil([&] { return ended.IsOver(); }, 1));
    EXPECT_EQ(image.GetColor(), (Color{1, 0, 0, 0}));
    EXPECT_EQ(finishes, 1);
    EXPECT_FALSE(tween);
}

TEST_F(Tweens, ANamedOneShowsItsStartAndWaitsWhileAnUnnamedOneRuns) {
    Node& node = Show(R"(<Tween name="Begin" kind="scale" from="0.5" to="1" time="0.1"/>
                         <Tween kind="vector" from="0" to="1 2 3 4" time="0.1"/>)");
    Step(10);
    EXPECT_THAT(node.Scale(), Near(0.5f, 0.5f));
    EXPECT_EQ(node.Get<TweenVector4>()->GetResult(), (Vec4{1, 2, 3, 4}));
    // The reversed run shows its own start, the scale 1, at once and without a step.
    node.Get<TweenTransformScale>()->StartReverseTween();
    EXPECT_THAT(node.Scale(), Near(1, 1));
    Step(10);
    EXPECT_THAT(node.Scale(), Near(0.5f, 0.5f));
}

TEST_F(Tweens, FadesLeaveTheirTargetsAloneDuringTheDelay) {
    Node& node = Show(R"(<Image color="#FFFFFF80"/>
        <Tween name="Go" kind="alpha" from="0" to="1" delay="1" time="1"/>
        <Tween name="Go" kind="spriteAlpha" from="1" to="0" delay="1" time="1"/>)");
    PlayNamed(node, "Go");
    // These 30 steps use up the delay of one second. The opacity must still be 1, although the
    // fade will start from 0.
    Step(30);
    EXPECT_EQ(node.Opacity(), 1);
    Step(15);
    EXPECT_NEAR(node.Opacity(), 0.5f, 1e-4);
    // The sprite fade multiplies the alpha that the image had: 0x80 is about 0.5, and half of the
    // way from 1 to 0 makes that 0.25.
    EXPECT_NEAR(node.GetBelow<Image>()->Alpha(), 0.25f, 0.01);
}

TEST_F(Tweens, AnImageTweenColoursWhatWasActiveUnderItsObject) {
    Node& node = Show(R"(<Image name="A"/><Text name="B"/><Image name="Late" active="false"/>
        <Tween kind="image" object="." inChildren="true" from="#FFFFFF" to="#00FF00" time="0.1"/>)");
    Step();
    // The first step has already fixed the set of targets, so an image that is activated now keeps
    // its colour.
    node.Find("Late")->SetActive(true);
    Step(5);
    EXPECT_EQ(node.Find<Image>("A")->GetColor(), (Color{0, 1, 0}));
    EXPECT_EQ(node.Find<Text>("B")->GetColor(), (Color{0, 1, 0}));
    EXPECT_EQ(node.Find<Image>("Late")->GetColor(), Color{});
}

TEST_F(Tweens, ARelativeMoveStartedAgainReturnsToItsOrigin) {
    Node& node = Show(R"(<Tween name="Go" kind="position" relative="true" from="0 0" to="0 50 -5" time="0.1"/>)");
    node.SetPosition({100, 0});
    // The origin is where the node stands when the tween first plays, here x = 100. The second run
    // must start from that same origin; adding to the place where the first one ended would lead
    // to y = 100.
    for (int run = 0; run < 2; ++run) {
        PlayNamed(node, "Go");
        Step(5);
        EXPECT_THAT(node.Position(), Near(100, 50));
        EXPECT_EQ(node.Z(), -5);
    }
}

TEST_F(Tweens, OneWhoseTargetIsGoneStillFinishes) {
    Node& node =
        Show(R"(<Object name="Part"/><Tween name="Go" kind="rect" target="Part" from="0" to="9" time="0.1"/>)");
    PlayNamed(node, "Go", Count());
    node.DestroyChildren();
    // Three steps for the running time and one more for the finish leave one to spare.
    Step(5);
    EXPECT_EQ(finishes, 1);
}

TEST_F(Tweens, PlayingByNameSilencesRivalsAndWaitsForTheLongestFiniteOne) {
    Node& node = Show(R"(<Tween name="Begin" kind="scale" from="0" to="1" time="5"/>
        <Tween name="End" kind="scale" from="1" to="0" time="0.1"/>
        <Tween name="End" kind="rotate" from="0" to="9" time="9" repeat="0"/>
        <Object><Tween name="End" kind="alpha" from="1" to="0" time="0.5" loop="pingpong"/></Object>)");
    TweensEnded begun = PlayNamed(node, "Begin");
    TweensEnded ended = PlayNamed(node, "End", Count());
    EXPECT_TRUE(begun.IsOver());
    // The there-and-back fade in the child takes 2 * 0.5 seconds, or 30 steps, and its finish
    // comes one step later. The endless rotation is not waited for, as it would keep the callback
    // from ever running.
    Step(30);
    EXPECT_FALSE(ended.IsOver());
    EXPECT_EQ(finishes, 0);
    Step();
    EXPECT_TRUE(ended.IsOver());
    EXPECT_EQ(finishes, 1);
    EXPECT_THAT(node.Scale(), Near(0, 0));

    // With nothing to play, the wait is over at once and the callback has run before PlayNamed
    // returns.
    EXPECT_TRUE(PlayNamed(node, "Absent", Count()).IsOver());
    EXPECT_EQ(finishes, 2);
}

TEST_F(Tweens, OneStoppedDuringItsDelayWaitsTheWholeDelayNextTime) {
    Node& node = Show(R"(<Tween name="Go" kind="rect" from="0 0" to="90 0" delay="1" time="1"/>)");
    PlayNamed(node, "Go");
    Step(5);
    StopNamed(node, "Go");
    StepSeconds(5);

    PlayNamed(node, "Go");
    // One second of delay and half a second of movement lead to x = 45. If the five steps before
    // the stop still counted, x would be 60.
    Step(45);
    EXPECT_THAT(node.Position(), Near(45, 0));
}

TEST_F(Tweens, ARefreshedPathKeepsItsProgressAndItsNodeFacesTheTarget) {
    Node& node = Show(R"(<TweenPath name="Line" points="0 0 0  100 0 0"/>)");
    Node& watched = Node::Create("Watched");
    watched.SetPosition({-100, 50});
    TweenTransformPath& tween = Tween::CreateTransformPath(node, true, "Line", {.delayTime = 0, .tweenTime = 1},
                                                           Tween::DirType::LookAtTarget, watched);
    Step(16);
    EXPECT_THAT(node.WorldPosition(), Near(50, 0));

    node.Add<TweenPath>("Line", std::vector<Vec3>{{0, 0, 0}, {0, 100, 0}});
    // The newer path of the same name replaces the old one. The node keeps its progress of one
    // half and jumps to the middle of the new line without waiting for a step.
    tween.RefreshPath();
    EXPECT_THAT(node.WorldPosition(), Near(0, 50));
    // The watched node lies straight to the left at the same height. Both 180 and -180 describe
    // that direction, hence the absolute value.
    EXPECT_NEAR(std::abs(node.Rotation().z), 180, 0.1);
}

TEST_F(Tweens, APathLeadsFromTheNodeThroughItsPointsAndTurnsIt) {
    Node& node = Show(R"(<TweenPath name="Arc" points="100 100 0  100 200 -8"/>)");
    Tween::CreateTransformPath(node, false, "Arc", {.delayTime = 0, .tweenTime = 1, .finishedCallback = Count()},
                               Tween::DirType::Orient);
    // The path consists of the node's own place and two points, so half of the time ends at the
    // first of these points.
    Step(16);
    EXPECT_THAT(node.WorldPosition(), Near(100, 100));
    Step(16);
    EXPECT_THAT(node.WorldPosition(), Near(100, 200));
    EXPECT_EQ(node.Z(), -8);
    EXPECT_NEAR(node.Rotation().z, 90, 5);
    EXPECT_EQ(finishes, 1);
}

TEST_F(Tweens, AClosedPathIsSmoothAtItsSeamAndCanBeDrivenFromOutside) {
    Node& node = Show(R"(<TweenPath name="Ring" points="100 0 0  0 100 0  -100 0 0  0 -100 0  100 0 0"/>
                         <Tween kind="path" path="Ring" fromBegin="true"/>)");
    TweenTransformPath& tween = *node.Get<TweenTransformPath>();
    StepSeconds(3); // It has finished by the clock.
    tween.SetUseTimeUpdate(false);
    // The ring has four segments, so 0.001 of the whole is 0.004 of the first one. Rising by 0.4
    // while x stays at 100 means that the curve leaves the seam straight upward, without a corner.
    tween.updateExternalParam = 0.001f;
    Step();
    EXPECT_THAT(node.WorldPosition(), Near(100, 0.4f));
    tween.updateExternalParam = 1.5f;
    Step();
    EXPECT_THAT(node.WorldPosition(), Near(100, 0));
    // A value beyond the end is limited to 1, and the limited value is written back to the field.
    EXPECT_EQ(tween.updateExternalParam, 1);
}

TEST_F(Tweens, ABadElementIsReportedWithItsPlace) {
    // The second element causes two of these errors, one for its unknown ease and one for the
    // absent end value, so reading does not stop at the first.
    const ExpectedError kind("kind=\"zoom\"");
    const ExpectedError ease("names no curve");
    const ExpectedError end("to is missing");
    const ExpectedError target("needs a text");
    Show(R"(<Tween kind="zoom"/><Tween kind="scale" from="1" ease="Fast"/>
            <Tween kind="text" from="#000000" to="#FFFFFF"/>)");
}

TEST_F(Tweens, ACountUpLandsExactlyAndAStoppedOneDoesNotComplete) {
    Node& node = Show("");
    std::vector<double> shown;
    const Callback<double> show(&node, [&](double value) { shown.push_back(value); });
    QuickTween::ValueTo(node, {.to = 987654321, .time = 0.1f, .update = show, .complete = Count()});
    Step(3);
    ASSERT_EQ(shown.size(), 3u);
    // A float cannot hold this number, the nearest one being 987654336, so the value must travel
    // as a double. Unlike the tweens above, this one completes in the same step as its last value.
    EXPECT_EQ(shown.back(), 987654321);
    EXPECT_EQ(finishes, 1);

    shown.clear();
    QuickTween::ValueTo(node, {.from = 7, .to = 7, .update = show});
    const Handle<QuickTween> move = QuickTween::MoveTo(node, {100, 0}, 1, Ease::EaseInOutQuart, Count());
    // Half of the time is half of the way on this symmetrical curve. Destroying the tween there
    // leaves the node at 50 and must not call its completion.
    Step(15);
    move->Destroy();
    Step(30);
    EXPECT_THAT(shown, ElementsAre(7));
    EXPECT_THAT(node.Position(), Near(50, 0));
    EXPECT_EQ(finishes, 1);
}

} // namespace
} // namespace orvane::test
