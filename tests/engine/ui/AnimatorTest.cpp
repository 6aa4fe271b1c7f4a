/*
 * Checks the playing of states: how tweens share a value, how flags and ends lead from state to
 * state, and what events are reported. Show builds a node with the given states and collects its
 * events and ended states in heard, in the order they arrive. The tests then move time with Step,
 * where 30 steps are a second, and compare the node's values with that list.
 */
#include "engine/ui/Animator.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Near.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;

class States : public testing::Test {
protected:
    // Replaces root and returns its animator. It connects after the build, so heard holds what is
    // reported from then on.
    Animator& Show(std::string_view states) {
        root = Build("<Template name='T' size='10 10'>" + std::string(states) + "</Template>");
        Animator& animator = *root->Get<Animator>();
        animator.EventReached.Connect(root.Get(), [this](const std::string& name) { heard.push_back(name); });
        animator.StateEnded.Connect(root.Get(), [this](const std::string& name) { heard.push_back(name + " ended"); });
        return animator;
    }

    Handle<Node> root;
    std::vector<std::string> heard;
};

constexpr const char* opening = R"(
    <State name="Wait" loop="true" time="1"><Event name="beat" at="0"/></State>
    <State name="Leave" when="isTap" from="Wait" next="Gone">
      <Tween kind="alpha" to="0" time="1"/><Event name="half" at="0.5"/>
    </State>
    <State name="Gone"/>)";

TEST_F(States, TweensOnOneValueFollowEachOther) {
    const Animator& animator = Show(R"(<State name="Hop">
        <Tween kind="rect" to="30 60" delay="2" time="1" loop="pingpong"/>
        <Tween kind="rect" from="-30 0" to="30 0" delay="0.5" time="1"/></State>)");
    // Sampled every 15 steps, which is 0.5 s. The second tween holds its from value during its
    // delay and runs from 0.5 to 1.5 s. The first has no from, so at 2 s it starts at the (30, 0)
    // where the other ended, rises to y 60 at 3 s and is back at 4 s.
    for (const Vec2 expected :
         {Vec2{-30, 0}, {-30, 0}, {0, 0}, {30, 0}, {30, 0}, {30, 30}, {30, 60}, {30, 30}, {30, 0}}) {
        EXPECT_THAT(root->Position(), Near(expected.x, expected.y));
        Step(15);
    }
    // The way back of the pingpong counts into the length of 4 s, and past it the time stays at 1.
    EXPECT_EQ(animator.NormalizedTime(), 1);
    EXPECT_THAT(heard, ElementsAre("Hop ended"));
}

TEST_F(States, AFlagLeadsOutOfALoopAndOnToTheNextState) {
    Animator& animator = Show(opening);
    // Taken while Wait still plays, so it has to last through Leave until Gone itself ends.
    Until gone = animator.Ended("Gone");
    Step(45);
    // In a loop the time counts on past 1: one and a half rounds, with a beat at the start of
    // both.
    EXPECT_NEAR(animator.NormalizedTime(), 1.5f, 1e-4);
    animator.SetFlag("isTap", true);
    Step(30);
    EXPECT_EQ(animator.StateName(), "Gone");
    EXPECT_FALSE(gone.IsOver());
    Step(10);
    EXPECT_TRUE(gone.IsOver());
    EXPECT_THAT(heard, ElementsAre("beat", "beat", "half", "Leave ended", "Gone ended"));
}

TEST_F(States, ShownAgainItStartsOverWithTheValuesItFound) {
    Animator& animator = Show(opening);
    animator.Play("Leave", 0.75f);
    // Playing from 0.75 sets the values at once, without a step: 1 - 0.75 = 0.25.
    EXPECT_EQ(root->Opacity(), 0.25f);
    root->SetActive(false);
    root->SetActive(true);
    EXPECT_EQ(animator.StateName(), "Wait");
    // Wait has no tween on alpha, so the 1 has to come from the value the animator found at first.
    EXPECT_EQ(root->Opacity(), 1);
}

TEST_F(States, SpeedZeroPausesAndAJumpStillReportsWhatItSkipped) {
    Animator& animator = Show(opening);
    animator.Play("Leave");
    animator.SetSpeed(0);
    Step(60);
    EXPECT_EQ(root->Opacity(), 1);
    animator.JumpToEnd();
    // The jump works in spite of speed 0 and sets the end value without a step. The event at 0.5
    // that was jumped over is still heard, before the end.
    EXPECT_EQ(root->Opacity(), 0);
    Step();
    EXPECT_THAT(heard, ElementsAre("half", "Leave ended"));
}

TEST_F(States, APressFlagTurnsBackFromWhereItIs) {
    Animator& animator = Show(R"(<State name="Up" when="!IsPress"><Tween kind="scale" to="1" time="1"/></State>
                                 <State name="Down" when="IsPress"><Tween kind="scale" to="0" time="1"/></State>)");
    animator.SetFlag("IsPress", true);
    Step(15);
    animator.SetFlag("IsPress", false);
    Step(15);
    // Half a second down leads from 1 to 0.5. Without a from, Up starts there, and half of its way
    // to 1 gives 0.75.
    EXPECT_THAT(root->Scale(), Near(0.75f, 0.75f));
}

TEST_F(States, NobodyWaitsForAStateThatDoesNotExist) {
    Animator& animator = Show(opening);
    const ExpectedError error("has no state Typo");
    animator.Play("Typo");
    // Counts as over, since a routine waiting for this end would otherwise wait for ever.
    EXPECT_TRUE(animator.Ended("Typo").IsOver());
}

} // namespace
} // namespace orvane::test
