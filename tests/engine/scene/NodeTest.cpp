/*
 * Checks the life of components, the order of updates, destroying, changing parents and layout, on
 * nodes put under the current world's scene. Witness components write their callbacks into the
 * fixture's trace, and Take returns that text and empties it, so an expectation covers what
 * happened since the last Take. Step drives the frames in between. The order of the words in the
 * trace is what the tests compare.
 */
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// Appends its name and the event to a string of the caller's at each callback. It holds that
// string by reference, so the string must outlive the component.
class Witness : public Component {
public:
    Witness(std::string& trace, std::string name = "", UpdatePhase phase = UpdatePhase::Rest)
        : Component(phase), trace(trace), name(std::move(name)) {}
    using Component::SetUpdating;

    // Starts as an empty lambda rather than an empty function, because OnUpdate calls it unchecked
    // and calling an empty std::function throws.
    std::function<void()> onUpdate = [] {};

private:
    void OnEnable() override { Note("enable"); }
    void OnStart() override { Note("start"); }
    void OnUpdate() override {
        // Noted before the call, since onUpdate may throw or destroy this very component.
        Note("update");
        onUpdate();
    }
    void OnDisable() override { Note("disable"); }
    void OnDestroy() override { Note("destroy"); }
    void Note(const char* event) { trace += name + event + " "; }

    std::string& trace;
    std::string name;
};

// Makes its node as high as its children together.
class Stack : public Component {
    // Only asks for a layout. The height is computed in OnLayout, which lets several changes be
    // answered together when a size is read.
    void OnShapeChanged() override { RequestLayout(); }
    void OnLayout() override {
        float height = 0;
        for (const Node* child : GetNode().Children()) height += child->IsActive() ? child->Size().y : 0;
        GetNode().SetSize({0, height});
    }
};

class NodeTest : public testing::Test {
protected:
    // The witnesses write "destroy" into trace, a member that dies after this body, so they have
    // to go here and not later with the world.
    ~NodeTest() override { scene.DestroyChildren(); }
    std::string Take() { return std::exchange(trace, {}); }

    Node& scene = World::Current().Scene();
    std::string trace;
};

TEST_F(NodeTest, AComponentStartsInItsFirstActiveFrameBeforeAnyUpdate) {
    Node& parent = scene.AddChild("Parent");
    parent.SetActive(false);
    Witness& witness = parent.AddChild("Child").Add<Witness>(trace);
    Step();
    EXPECT_EQ(Take(), "");

    parent.SetActive(true);
    Step();
    EXPECT_EQ(Take(), "enable start update ");

    // Being enabled a second time gives "enable" but no second "start", and the step spent
    // disabled gives no update.
    witness.SetEnabled(false);
    Step();
    witness.SetEnabled(true);
    Step();
    EXPECT_EQ(Take(), "disable enable update ");

    // Switching updates off is not disabling: of the two steps one gives an update, and neither
    // switch gives an event.
    witness.SetUpdating(false);
    Step();
    witness.SetUpdating(true);
    Step();
    EXPECT_EQ(Take(), "update ");
}

TEST_F(NodeTest, PhasesOrderUpdatesAndWhatIsMadeInAFrameStartsBeforeItIsDrawn) {
    Node& node = scene.AddChild("Node");
    node.Add<Witness>(trace, "rest:").onUpdate = [&] { node.Add<Witness>(trace, "new:"); };
    node.Add<Witness>(trace, "http:", UpdatePhase::Http);
    // Drops the "enable" notes that adding to an active node has written at once.
    Take();
    World::Current().Step([&] { trace += "draw"; });
    // Starts come in the order of adding, but updates by phase, so Http goes before Rest. The
    // component made during the update is enabled and started before the drawing, and has no
    // update yet in this frame.
    EXPECT_EQ(Take(), "rest:start http:start http:update rest:update new:enable new:start draw");
}

TEST_F(NodeTest, DestroyingUnlinksAtOnceEvenFromInside) {
    Node& dialog = scene.AddChild("Dialog");
    const Handle<Witness> button = dialog.AddChild("Button").Add<Witness>(trace, "a:");
    dialog.Add<Witness>(trace, "b:");
    Step();
    // The running lambda is stored in the component that it destroys, so that component's memory
    // has to last until the call returns, although its handle is empty at once.
    button->onUpdate = [&] {
        dialog.Destroy();
        EXPECT_FALSE(button);
        EXPECT_EQ(scene.ChildCount(), 0);
        trace += "finished";
    };
    Take();
    Step(2);
    // The dialog's own component goes before its child's. "b:" has no update, since it was
    // destroyed before its turn, and the second step adds nothing.
    EXPECT_EQ(Take(), "a:update b:destroy a:destroy finished");
    EXPECT_THROW(button->GetNode(), std::logic_error);
}

TEST_F(NodeTest, AFailingUpdateIsLoggedWithItsPathAndTheOthersGoOn) {
    const ExpectedError error("Scene/List/Row (test::Witness): no master row");
    Node& row = scene.AddChild("List").AddChild("Row");
    row.Add<Witness>(trace).onUpdate = [] { throw std::runtime_error("no master row"); };
    row.Add<Witness>(trace, "next:");
    Step();
    Take();
    // A component that threw is not switched off: this second step updates it again, and then the
    // next one on the same node.
    Step();
    EXPECT_EQ(Take(), "update next:update ");
}

TEST_F(NodeTest, ANewParentKeepsTheLocalOrTheWorldPlace) {
    Node& zoomed = scene.AddChild("Zoomed");
    zoomed.SetPlacement({.position = {100, 0}, .scale = {2, 2}, .rotation = {0, 0, 90}, .z = 5});
    Node& node = scene.AddChild("Node");
    node.SetPlacement({.position = {100, 50}, .sizeDelta = {20, 10}});

    // The node's centre lies 50 above that of the zoomed one. Turned back by 90 degrees and halved
    // by the scale, this becomes the local place (25, 0), and the world rectangle stays at x 90 to
    // 110 and y 45 to 55. The depth is kept too, in spite of the parent's z of 5.
    node.SetParent(zoomed, Keep::WorldPlace);
    EXPECT_NEAR(node.WorldRect().min.x, 90, 1e-3);
    EXPECT_NEAR(node.WorldRect().max.y, 55, 1e-3);
    EXPECT_EQ(node.WorldZ(), 0);

    // Without Keep::WorldPlace the local numbers stay, so the 25 from the last step now counts
    // from the scene.
    node.SetParent(scene);
    EXPECT_NEAR(node.WorldPosition().x, 25, 1e-3);
    // The node is below the scene, so this would close a ring of parents.
    EXPECT_THROW(scene.SetParent(node), std::logic_error);
}

TEST_F(NodeTest, NestedLayoutsAreRightAsSoonAsASizeIsRead) {
    Node& list = scene.AddChild("List");
    Node& group = list.AddChild("Group");
    list.Add<Stack>();
    group.Add<Stack>();
    for (int row = 0; row < 3; ++row) group.AddChild("Row").SetSize({0, 10});
    // No Step comes before this read, so it has to settle the waiting layouts itself, the group's
    // before the list's: three rows of 10 give 30 in both.
    EXPECT_EQ(list.Size().y, 30);

    group.ChildAt(0).Destroy();
    // Destroying unlinks at once, so index 0 is now the former second row. One active row of 10
    // remains.
    group.ChildAt(0).SetActive(false);
    EXPECT_EQ(list.Size().y, 10);
}

} // namespace
} // namespace orvane::test
