/*
 * Drives coroutines owned by components through frames of the world and reads their progress from
 * a shared string. Spell leaves a letter per stretch and Await puts brackets around a wait, so the
 * trace tells in which order routines ran and where they ended: an opening bracket without its
 * partner means that the code after the wait was not reached. The tests start routines, step the
 * world and compare the trace, with owners, errors and nested routines coming in between.
 */
#include "engine/base/Clock.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// Writes one letter for each stretch of its routines.
class Actor : public Component {
public:
    explicit Actor(std::string& trace) : trace(trace) {}

    // Waits after the last letter too, so the routine is still running when its trace is already
    // complete.
    Routine Spell(std::string letters) {
        for (const char letter : letters) {
            trace += letter;
            co_await NextFrame();
        }
    }
    template <class Awaited> Routine Await(Awaited awaited) {
        trace += '(';
        co_await awaited;
        trace += ')';
    }
    Task<int> SlowAnswer() {
        co_await NextFrame();
        co_return 7;
    }
    Routine WriteAnswerOf(Handle<Actor> other) { trace += std::to_string(co_await other->SlowAnswer()); }
    Routine Fail() {
        co_await NextFrame();
        throw std::runtime_error("broken row");
    }
    // The routine uses trace after its node is destroyed, so the component has to live until the
    // next wait. The condition there is true already; only the loss of the owner keeps the last
    // line from running.
    Routine DestroyOwnNode() {
        GetNode().Destroy();
        trace += "still";
        co_await Until([] { return true; });
        trace += "never";
    }
    Routine GiveUp() { co_await Abandon(); }

private:
    std::string& trace;
};

class RoutineTest : public testing::Test {
protected:
    Actor& NewActor() { return World::Current().Scene().AddChild("Actor").Add<Actor>(trace); }

    // Declared before actor, whose initialiser passes a reference to it.
    std::string trace;
    Actor& actor = NewActor();
};

TEST_F(RoutineTest, RunsAtOnceAndThenOnceAFrameInStartOrder) {
    Actor& second = NewActor();
    // Started first although actor is the older of the two, so the small letter leads in each
    // frame.
    second.Start(second.Spell("abc"));
    actor.Start(actor.Spell("ABC"));
    EXPECT_EQ(trace, "aA");
    Step(2);
    EXPECT_EQ(trace, "aAbBcC");
}

TEST_F(RoutineTest, AWaitDoesNotEndInTheFrameInWhichItBegan) {
    // InputDue fires within a step, so the routine begins in mid-frame, and even a wait of zero
    // seconds has to last beyond that frame.
    World::Current().InputDue.Connect(&actor, [&] { actor.Start(actor.Await(Seconds(0))); });
    Step();
    EXPECT_EQ(trace, "(");
}

TEST_F(RoutineTest, EndOfFrameComesBeforeThePictureOfTheSameFrame) {
    World::Current().InputDue.Connect(&actor, [&] { actor.Start(actor.Await(EndOfFrame())); });
    World::Current().Step([&] { trace += "draw"; });
    EXPECT_EQ(trace, "()draw");
}

TEST_F(RoutineTest, SecondsFollowTheTimeScaleAndRealSecondsDoNot) {
    actor.Start(actor.Await(Seconds(0.5f)));
    // The counts fit frames of a thirtieth of a second: 14 of them are 0.467 s, just short of 0.5.
    // The three frames at scale 0 add nothing to that but make up the 0.1 real seconds, and one
    // more frame at scale 1 ends the first wait.
    Step(14);
    Clock::SetTimeScale(0);
    actor.Start(actor.Await(RealSeconds(0.1)));
    Step(3);
    EXPECT_EQ(trace, "(()");
    Clock::SetTimeScale(1);
    Step();
    EXPECT_EQ(trace, "(())");
}

TEST_F(RoutineTest, AConditionIsTestedAtOnceAndAPendingValueKeepsTheFirst) {
    actor.Start(actor.Await(Until([] { return true; })));
    EXPECT_EQ(trace, "()");

    struct Listener : Owner {
        Routine Listen(Pending<int> pending) { heard = co_await pending; }
        int heard = 0;
    } listener;
    const Pending<int> pending;
    // Listen takes its Pending by value, yet resolving the test's own object reaches it, so copies
    // share one result. An Owner without any node is enough to start a routine.
    listener.Start(listener.Listen(pending));
    pending.Resolve(1);
    pending.Resolve(2);
    Step();
    EXPECT_EQ(listener.heard, 1);
}

TEST_F(RoutineTest, DisablingLetsRoutinesGoOnAndDeactivatingEndsThem) {
    const test::ExpectedError refused("cannot start on an inactive node");
    actor.Start(actor.Spell("abcd"));
    actor.SetEnabled(false);
    Step();
    // Ends the spelling for good: activating the node again does not revive it, so "c" is never
    // written.
    actor.GetNode().SetActive(false);
    EXPECT_FALSE(actor.Start(actor.Spell("x")).IsRunning());
    actor.GetNode().SetActive(true);
    Step(3);
    EXPECT_EQ(trace, "ab");
}

TEST_F(RoutineTest, CanBeStoppedSinglyAndAwaited) {
    RunningRoutine spelling = actor.Start(actor.Spell("abcd"));
    actor.Start(actor.Await(spelling));
    Step();
    // To the routine awaiting it, a stopped one counts as finished, so the bracket is closed.
    spelling.Stop();
    Step(2);
    EXPECT_EQ(trace, "a(b)");
}

TEST_F(RoutineTest, OneThatDestroysItsOwnerRunsOnToItsNextWait) {
    actor.Start(actor.DestroyOwnNode());
    Step(2);
    EXPECT_EQ(trace, "still");
}

TEST_F(RoutineTest, AnErrorPassesToTheAwaitingRoutineAndEndsOnlyThatOne) {
    const ExpectedError error("Scene/Actor (test::Actor): broken row");
    // The exception comes out at the co_await inside Await and skips the closing bracket. It is
    // logged once for the whole chain, under the path of the owner.
    actor.Start(actor.Await(actor.Fail()));
    actor.Start(actor.Spell("abc"));
    Step(3);
    EXPECT_EQ(trace, "(abc");
    EXPECT_EQ(error.Count(), 1);
}

TEST_F(RoutineTest, AwaitingAnotherOwnersRoutineSurvivesThatOwner) {
    actor.Start(actor.WriteAnswerOf(NewActor()));
    Step();
    EXPECT_EQ(trace, "7");

    Actor& doomed = NewActor();
    actor.Start(actor.Await(doomed.Spell("abc")));
    actor.Start(actor.WriteAnswerOf(doomed));
    // Await needs no value and goes on once doomed is gone. WriteAnswerOf needs an int that can no
    // longer come, so it ends with the expected error and writes nothing.
    doomed.GetNode().Destroy();
    const ExpectedError error("before it had a result");
    Step(3);
    EXPECT_EQ(trace, "7(a)");
}

TEST_F(RoutineTest, AConditionThatEndsItsOwnOwnerEndsTheRoutine) {
    for (const int asked : {1, 2}) { // At once, and in the next frame.
        trace.clear();
        Actor& doomed = NewActor();
        // Destroys doomed from within the condition and then reports true. The inner routine must
        // not go on in spite of that, while the outer one belongs to actor and does: two opening
        // brackets, one closing.
        const Until end([&doomed, asked, times = 0] mutable {
            if (++times == asked) doomed.GetNode().Destroy();
            return times == asked;
        });
        actor.Start(actor.Await(doomed.Await(end)));
        Step(3);
        EXPECT_EQ(trace, "(()");
    }
}

TEST_F(RoutineTest, AbandonEndsTheWholeChainQuietly) {
    // The awaiting routine ends together with GiveUp before Start returns. Had GiveUp merely
    // finished, the bracket would have been closed.
    EXPECT_FALSE(actor.Start(actor.Await(actor.GiveUp())).IsRunning());
    Step(2);
    EXPECT_EQ(trace, "(");
}

TEST_F(RoutineTest, ASteppedRoutineMovesOnlyWhenItsHolderSaysSo) {
    SteppedRoutine spelling(actor.Spell("abc"));
    // Construction runs nothing; this first step writes "a". RunToEnd later passes the remaining
    // waits without any frame.
    EXPECT_TRUE(spelling.Step());
    Step(2);
    EXPECT_EQ(trace, "a");
    spelling.RunToEnd();
    EXPECT_EQ(trace, "abc");
    EXPECT_FALSE(spelling.Step());
}

} // namespace
} // namespace orvane::test
