/*
 * Plays Lua scripts whose commands may spread over several frames. Play runs the script until a
 * continuous command has to wait, and returns true once the script has ended, also after a
 * failure. The test commands count frames, wait for a named lock or record their own calls, which
 * makes the order of Start, Execute and Finish visible.
 */
#include "game/framework/script/Scenario.h"

#include "tests/support/ExpectedError.h"

#include <gtest/gtest.h>

namespace orvane {
namespace {

using kernel::ScriptValue;

// Waits for that many frames and returns 5.
class WaitFrames : public ScenarioContinuousCommand {
public:
    explicit WaitFrames(const ScriptValue& argument) : frames(argument.ToInteger()) {}
    void Execute() override {
        // Tests before counting down: with 3 the first three calls wait and the fourth ends the
        // command, while 0 ends it in the first call.
        if (frames-- == 0) EndOfCommand(5);
    }

private:
    int frames;
};

class WaitForUnlock : public ScenarioContinuousCommand {
public:
    explicit WaitForUnlock(const ScriptValue& argument) : name(argument["name"].ToString()) {}
    // Registers this command under the name; it stays unfinished until Unlock is called with that
    // name.
    void Start() override { scenario->Lock(name, *this); }

private:
    std::string name;
};

// Returns what was called on it, and never says that it is finished.
class Trace : public ScenarioCommand {
public:
    explicit Trace(const ScriptValue&) {}
    void Start() override { Note("start "); }
    void Execute() override { Note("execute "); }
    void Finish() override { Note("finish"); }
    bool IsFinished() const override { return false; }

private:
    void Note(const char* call) { SetResult(Result().ToString() + call); }
};

struct ScenarioTest : testing::Test {
    ScenarioTest() {
        scenario.AddCommand<WaitFrames>("Common", "WaitFrames");
        scenario.AddCommand<Trace>("Common", "Trace");
        scenario.AddCommand<WaitForUnlock>("Battle", "Wait");
    }

    Scenario scenario;
};

TEST_F(ScenarioTest, OnlyAWaitingCommandThatIsNotFinishedCostsFrames) {
    EXPECT_TRUE(scenario.IsFinished());
    scenario.Load("calls = Common.Trace() Common.WaitFrames(0) result = Common.WaitFrames(3) Log(result)");
    // Trace and WaitFrames(0) cost no frame, so WaitFrames(3) accounts for these three, and the
    // fourth Play also runs the rest of the script.
    for (int frame = 0; frame < 3; ++frame) EXPECT_FALSE(scenario.Play());
    EXPECT_TRUE(scenario.Play());
    EXPECT_EQ(scenario.VM()["calls"].ToString(), "start execute finish");
    EXPECT_EQ(scenario.VM()["result"].ToInteger(), 5);
}

TEST_F(ScenarioTest, UnlockEndsTheCommandThatTookTheNameLast) {
    scenario.Load("Battle.Wait{name = 'tap'} Common.WaitFrames(1) Battle.Wait{name = 'tap'}");
    scenario.Play();
    scenario.Unlock("other");
    EXPECT_FALSE(scenario.Play());
    scenario.Unlock("tap");
    scenario.Play();
    scenario.Unlock("tap"); // Its command is gone by now.

    // The name outlives its first command, so taking it again is reported as a duplicate. The
    // second command takes it over all the same, and the next Unlock ends that one.
    const test::ExpectedError twice("lockNameが重複");
    EXPECT_FALSE(scenario.Play());
    scenario.Unlock("tap");
    EXPECT_TRUE(scenario.Play());
}

TEST_F(ScenarioTest, AFailureCanBeToldFromTheEnd) {
    scenario.Load("intro", "Common.WaitFrames(1)\nCommon.Misspelt()");
    scenario.Play();
    const test::ExpectedError error("intro:2:");
    EXPECT_THROW(scenario.Play(), kernel::ScriptError);
    // After the exception the scenario counts as finished, so HasFailed is needed to tell this
    // from a normal end.
    EXPECT_TRUE(scenario.Play());
    EXPECT_TRUE(scenario.HasFailed());
}

} // namespace
} // namespace orvane
