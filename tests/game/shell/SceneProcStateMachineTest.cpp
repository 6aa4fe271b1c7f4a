/*
 * Checks in which order a state machine starts, updates and ends its states. Three diary states
 * write into one string, so a comparison shows the order across states; Update clears it, runs one
 * step of the machine and returns what was written. A state reports by SetResult in one of its own
 * calls, or a test reports from outside, and the registered transitions choose the successor.
 */
#include "game/shell/flow/SceneProcStateMachine.h"

#include "game/shell/flow/CommonSceneStates.h"
#include "game/shell/flow/SceneBaseController.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

struct IdleController : SceneBaseController {
    void SceneStart() override {}
};

// Writes its calls into a diary, and reports where it is told to.
struct DiaryState : SceneProcState {
    DiaryState(std::string name, std::string& diary) : name(std::move(name)), diary(diary) {}

    std::string Name() const override { return name; }
    void OnStart() override { Note("start"); }
    void OnUpdate() override { Note("update"); }
    void OnFinished() override { Note("end"); }
    void Note(std::string call) {
        // The space closes each entry, so expected diaries end with one too.
        diary += fmt::format("{}.{} ", name, call);
        // "Next" is the event that the transitions made by Chain wait for.
        if (call == reportsIn) SetResult("Next");
    }
    // The wait stands in the loop's step, so the first note comes before any frame has passed.
    Routine NoteEveryFrame() {
        for (;; co_await NextFrame()) Note("routine");
    }

    std::string name;
    std::string& diary;
    std::string reportsIn;
};

class SceneProcStateMachineTest : public testing::Test {
protected:
    std::string Update() {
        diary.clear();
        machine.Update();
        return diary;
    }

    // Declared before the controller, whose states refer to it, so it is destroyed after them.
    std::string diary;
    IdleController controller;
    SceneProcStateMachine& machine = controller.StateMachine();
    DiaryState& a = machine.Add<DiaryState>("a", diary);
    DiaryState& b = machine.Add<DiaryState>("b", diary);
    DiaryState& c = machine.Add<DiaryState>("c", diary);
};

TEST_F(SceneProcStateMachineTest, AStateEnteredAfterAReportBetweenFramesIsUpdatedAtOnce) {
    auto& start = machine.Add<CommonSceneEmptyState>();
    machine.Chain({&start, &a});
    // The empty state reports as soon as it is started here, between frames, so the first update
    // can enter a and still update it.
    machine.SetDefaultState(start);
    EXPECT_EQ(start.Name(), "CommonSceneEmptyState");
    EXPECT_EQ(Update(), "a.start a.update ");
}

TEST_F(SceneProcStateMachineTest, StatesThatReportWhileStartingArePassedInOneStep) {
    a.reportsIn = "update";
    b.reportsIn = "start";
    machine.Chain({&a, &b, &c});
    machine.SetDefaultState(a);
    // Here a reports during the update itself: b is passed through and c is started in the same
    // step, but c is updated only in the next.
    EXPECT_EQ(Update(), "a.update a.end b.start b.end c.start ");
    EXPECT_EQ(Update(), "c.update ");
}

TEST_F(SceneProcStateMachineTest, TheLastRegistrationAndTheLastReportCount) {
    machine.Register(a, {{"Skip", b}});
    // This replaces the first registration as a whole, so Skip leads nowhere from now on. Of two
    // entries for one event the later one holds, here c.
    machine.Register(a, {{"Next", b}, {"Next", c}});
    machine.SetDefaultState(a);
    machine.Report("Skip");
    // The later report displaces the one before, so Skip is not looked up here.
    machine.Report("Next");
    EXPECT_EQ(Update(), "a.end c.start c.update ");

    const ExpectedError deadEnd("The state a has no transition for its event Skip");
    machine.SetDefaultState(a);
    machine.Report("Skip");
    // The state is ended before the dead end shows, so the machine is left without a state and
    // later updates do nothing.
    EXPECT_EQ(Update(), "a.end ");
    EXPECT_EQ(machine.CurrentState(), nullptr);
    EXPECT_EQ(Update(), "");
}

TEST_F(SceneProcStateMachineTest, TwoStatesOfOneNameAreAnError) {
    const ExpectedError namesakes("Two states are named a");
    machine.Chain({&a, &machine.Add<DiaryState>("a", diary), &c});
}

TEST_F(SceneProcStateMachineTest, AStateEnteredAgainStartsAfresh) {
    Signal<> signal;
    machine.Register(a, {{"Reload", a}});
    machine.SetDefaultState(a);
    // The routine and the connection below belong to this stay in the state. Entering a again
    // drops both, so the diary shows neither "routine" nor "heard".
    a.Start(a.NoteEveryFrame());
    signal.Connect(&a, [this] { a.Note("heard"); });

    machine.Report("Reload");
    Update();
    signal.Fire();
    Step();
    EXPECT_EQ(diary, "a.end a.start a.update ");
    // The report of the earlier stay is cleared, or it would end the new one at once.
    EXPECT_EQ(a.Result(), "");
}

} // namespace
} // namespace orvane::test
