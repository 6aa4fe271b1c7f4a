/*
 * Checks the change of scenes, the end of the world and what may happen while nodes are being
 * destroyed. Resident notes each event with its node and the scene of that moment in the file-wide
 * trace. The fixture loads Town, runs one step so that its Resident has started, and clears the
 * trace, so a test sees just what it caused. Code hung on lastWill runs in the midst of a
 * destruction and makes, moves or throws things there.
 */
#include "engine/scene/World.h"

#include "engine/base/Clock.h"
#include "engine/base/Routine.h"
#include "engine/scene/ElementType.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// Shared by the file, because templates make Residents without a string to hand them, and a
// Resident left over may write after the fixture is gone.
std::string trace;

// Notes what befalls it, with its node's name and the scene's.
struct Resident : Component {
    // A destructor is noexcept by default, so that throw would end the program, which makes a
    // wrong order at the end of the world impossible to miss.
    ~Resident() override { Clock::Time(); } // Throws once the services are gone.

    void OnCreate() override { Note("create"); }
    void OnStart() override { Note("start"); }
    void OnDestroy() override {
        Note("destroy");
        lastWill();
    }
    void Note(const char* event) const {
        trace += fmt::format("{} {} in {}; ", event, GetNode().Name(), World::Current().SceneName());
    }

    // Run at the end of OnDestroy, while the node can still be asked for its name.
    std::function<void()> lastWill = [] {};
};

const auto residentElement = ElementType::Behaviour<Resident>("Resident");

// Waits for held to become null, which nothing brings about, so a routine given a non-null pointer
// ends by being stopped. Its parameter is released then, and that runs the pointer's deleter.
Task<> HoldUntilStopped(std::shared_ptr<void> held) {
    co_await Until([&] { return !held; });
}

class WorldTest : public testing::Test {
protected:
    WorldTest() {
        MountFiles({{"Town.xml", R"(<Template name="Town"><Resident/></Template>)"},
                    {"Cave.xml", R"(<Template name="Cave"><Resident/></Template>)"}});
        world.LoadScene("Town");
        town = world.Scene().GetBelow<Resident>();
        // Lets the Resident start now, so that no "start Town" turns up in the traces of the
        // tests.
        Step();
        trace.clear();
    }

    World& world = World::Current();
    Handle<Resident> town;
};

TEST_F(WorldTest, TheOldSceneIsGoneBeforeTheNewOneIsMadeAndOnlyOverlaysSurvive) {
    // A node without a parent still belongs to the scene of its time and goes with it.
    const Handle<Node> unplaced = Node::Create("Unplaced");
    const Handle<Node> kept = town->GetNode().AddChild("Kept");
    kept->KeepAcrossScenes();
    Owner listener;
    world.SceneLoaded.Connect(&listener, [] { trace += "loaded; "; });

    EXPECT_TRUE(world.LoadScene("Cave"));
    Step();
    // The old scene's components are told while its name still holds. SceneLoaded comes after the
    // new ones are created but before they start, which waits for the next step.
    EXPECT_EQ(trace, "destroy Town in Town; create Cave in Cave; loaded; start Cave in Cave; ");
    EXPECT_FALSE(unplaced);
    EXPECT_TRUE(kept);
}

TEST_F(WorldTest, AnUnknownSceneChangesNothing) {
    const ExpectedError error("there is no scene named Moon");
    EXPECT_FALSE(world.LoadScene("Moon"));
    EXPECT_EQ(world.SceneName(), "Town");
    // An empty trace shows that the name is looked up before anything of the old scene is
    // destroyed.
    EXPECT_EQ(trace, "");
}

TEST_F(WorldTest, WhatADyingSceneMakesGoesWithItAndWhatItRescuesStays) {
    Handle<Node> leftOver;
    const Handle<Node> rescued = world.Scene().AddChild("Rescued");
    // Runs inside LoadScene while Town is being destroyed. A node made at that point must not slip
    // into Cave, and one that is kept in the last moment must not be lost.
    town->lastWill = [&] {
        leftOver = world.Scene().AddChild("LeftOver");
        rescued->KeepAcrossScenes();
    };
    world.LoadScene("Cave");
    EXPECT_FALSE(leftOver);
    EXPECT_TRUE(rescued);
}

TEST_F(WorldTest, EveryComponentIsDestroyedBeforeTheServices) {
    world.Overlays().Add<Resident>();
    // Late is made while the world is already ending, so the teardown has to go on until nothing
    // is left, and only then may the services go.
    world.Overlays().AddChild("Cover").Add<Resident>().lastWill = [] { Node::Create("Late").Add<Resident>(); };
    trace.clear();

    RestartWorld();
    EXPECT_EQ(trace, "destroy Town in Town; destroy Cover in Town; create Late in Town; destroy Late in Town; "
                     "destroy Overlays in Town; ");
}

TEST_F(WorldTest, TheLocalsOfAnEndedRoutineMayDestroyWhatIsBeingDestroyed) {
    Node& child = town->GetNode().AddChild("Child");
    Resident& second = town->GetNode().Add<Resident>();
    child.Add<Resident>();
    const auto tidyUp = [&](void*) {
        second.Destroy();
        child.Destroy();
    };
    // The pointer serves to be non-null. Its deleter ignores the argument, so the fixture is not
    // deleted, and runs tidyUp when the routine is stopped, in the midst of destroying the node.
    town->Start(HoldUntilStopped(std::shared_ptr<void>(this, tidyUp)));
    trace.clear();

    town->GetNode().Destroy();
    // The first two are the components on the town's node, the third the child's. Each is
    // destroyed once, although tidyUp also destroys two of them.
    EXPECT_EQ(trace, "destroy Town in Town; destroy Town in Town; destroy Child in Town; ");
}

TEST_F(WorldTest, ANodesOwnRoutinesEndWhenItIsDeactivatedAndNoneStarts) {
    const test::ExpectedError refused("cannot start on an inactive node");
    Node& node = town->GetNode().AddChild("Child");
    const RunningRoutine routine = node.Start(HoldUntilStopped(std::make_shared<int>()));
    ASSERT_TRUE(routine.IsRunning());

    // The child itself stays switched on. Its parent's state is enough to end its routine and to
    // refuse a new one.
    town->GetNode().SetActive(false);
    EXPECT_FALSE(routine.IsRunning());
    EXPECT_FALSE(node.Start(HoldUntilStopped(std::make_shared<int>())).IsRunning());
}

TEST_F(WorldTest, AnErrorAfterDestroyingStillNamesTheNode) {
    // The path must still be known when the error is logged, although destroying has unlinked the
    // node by then.
    const ExpectedError error("Town/Ok (test::Resident): too late");
    town->GetNode().AddChild("Ok").Add<Resident>().lastWill = [] { throw std::runtime_error("too late"); };
    town->GetNode().Destroy();
}

} // namespace
} // namespace orvane::test
