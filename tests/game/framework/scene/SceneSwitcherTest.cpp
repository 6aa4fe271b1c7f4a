/*
 * Checks how scenes and small states follow one another. A transition table maps the result of the
 * current scene to the next one; SetResult records the result and a later frame carries out the
 * change, handing sceneParam on. MiniStateMachine follows the same idea without scenes and may
 * pass through several states in one update.
 */
#include "game/framework/scene/SceneSwitcher.h"

#include "game/framework/Boot.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

class SceneSwitcherTest : public testing::Test {
protected:
    SceneSwitcherTest() {
        // "Other" gets a file but no entry in the table, so it can be loaded by the world but not
        // reached through the switcher.
        MountFiles({{"Logo.xml", "<Template name='Logo'/>"},
                    {"Title.xml", "<Template name='Title'/>"},
                    {"Other.xml", "<Template name='Other'/>"}});
        Boot::KickStart();
        table.Register("Logo", SceneState::Class("Logo"), {{"Next", SceneState::Class("Title")}});
        table.Register("Title", SceneState::Class("Title"), {});
    }

    World& world = World::Current();
    MiniStateTransition table;
};

TEST_F(SceneSwitcherTest, AdoptsTheSceneOnTheScreenAndFollowsItsTriggerInTheNextFrame) {
    world.LoadScene("Logo");
    // A handle to a node made before Setup. It would become empty if the switcher loaded the scene
    // again instead of adopting it.
    const Handle<Node> ofTheLogo = world.Scene().AddChild("Mark");
    SceneSwitcher::Setup(table);
    Step();
    EXPECT_TRUE(ofTheLogo);
    EXPECT_EQ(SceneSwitcher::GetCurrentState()->Phase(), SceneState::StatePhase::Active);
    EXPECT_EQ(SceneSwitcher::GetNextSceneNameFromTransition("Next"), "Title");
    EXPECT_EQ(SceneSwitcher::GetNextSceneNameFromTransition("Back"), "");

    SceneSwitcher::GetCurrentState()->sceneParam = 42;
    SceneSwitcher::GetCurrentState()->SetResult("Next");
    // Setting the result does not switch at once; the scene changes in the next step, and the new
    // state then holds the 42.
    EXPECT_EQ(world.SceneName(), "Logo");
    Step();
    EXPECT_EQ(world.SceneName(), "Title");
    EXPECT_EQ(std::any_cast<int>(SceneSwitcher::GetCurrentState()->sceneParam), 42);
}

TEST_F(SceneSwitcherTest, JumpsOnlyToScenesOfTheTableAndStaysWhenATriggerLeadsNowhere) {
    world.LoadScene("Other");
    SceneSwitcher::Setup(table);
    EXPECT_FALSE(SceneSwitcher::GetCurrentState());
    EXPECT_THAT([] { SceneSwitcher::ChangeScene("Other"); },
                testing::ThrowsMessage<std::exception>("'Other' is not registerd on scene transition table."));

    SceneSwitcher::ChangeScene("Title");
    const ExpectedError error("Title has no transition for its result Back");
    SceneSwitcher::GetCurrentState()->SetResult("Back");
    Step(3);
    // The missing transition is reported once, not again in each of the three frames.
    EXPECT_EQ(error.Count(), 1);
    EXPECT_EQ(world.SceneName(), "Title");
}

// Each notes its calls in the parameter that it hands on.
struct Noting : MiniState {
    void Note(std::string_view call) {
        sceneParam = (sceneParam.has_value() ? std::any_cast<std::string>(sceneParam) : "") + Name() + "." +
                     std::string(call) + " ";
    }
    void OnStart() override { Note("start"); }
    void OnUpdate() override { Note("update"); }
    void OnFinished() override { Note("finish"); }
};

// Does not finish, so the chain has a place to stop.
struct Last : Noting {
    bool IsFinished() const override { return false; }
};

struct Passing : Noting {
    // Names its successor by text, which works because the test declares that class first. First
    // refers to its successor by type.
    std::vector<MiniStateMap> Transitions() const override { return {{"Ok", "Last"}}; }
};

struct First : Noting {
    // Relies on OnStart having set the parameter, as any_cast throws on an empty value. It becomes
    // true after the first update.
    bool IsFinished() const override { return std::any_cast<std::string>(sceneParam).contains("update"); }
    std::vector<MiniStateMap> Transitions() const override { return {{"Ok", MiniStateClass::Of<Passing>()}}; }
};

TEST(MiniStateMachine, FinishedStatesChainWithinOneUpdate) {
    MiniStateClass::Declare(MiniStateClass::Of<Last>());
    MiniStateMachine machine;
    machine.Register(First());
    machine.Register(Passing());
    machine.SetDefaultState(MakeShared<First>());
    machine.Update();
    EXPECT_EQ(std::any_cast<std::string>(machine.GetCurrentState()->sceneParam),
              "First.start First.update First.finish Passing.start Passing.finish Last.start ");
}

} // namespace
} // namespace orvane::test
