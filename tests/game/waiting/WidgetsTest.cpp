/*
 * Drives the interface parts through taps, drags and stepped time, and checks what they show and
 * which callbacks arrive. Small templates build the nodes, and the parts are either named there or
 * added afterwards. Notes gather in one string in the order they are heard, so one comparison
 * covers both the order and the number of calls. The pinch tests share a fixture with a picture
 * larger than its frame.
 */
#include "engine/draw/Camera.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"
#include "game/ui/list/WindowListItemBase.h"
#include "game/waiting/ui/CGPopupController.h"
#include "game/waiting/ui/CommonWindowListBase.h"
#include "game/waiting/ui/InputFieldHandler.h"
#include "game/waiting/ui/ObjectTweenExt.h"
#include "game/waiting/ui/PinchInOutController.h"
#include "game/waiting/ui/ToggleHandler.h"
#include "game/waiting/ui/TweenContainer.h"
#include "game/waiting/ui/UIAlphaMask.h"
#include "tests/game/ui/UiTest.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using WaitingWidgets = UiTest;
using Proc = SlidingPanel::Proc;

TEST_F(WaitingWidgets, ATweenContainerReportsEachRunOnce) {
    Node& node = Build(R"(<Template name="T"><TweenContainer/><Tween name="A" kind="scale" from="1" to="2" time="0.1"/>
        <Tween name="B" kind="rect" from="0 0" to="9 0" time="0.2"/></Template>)");
    // The second run must start over and report again. 0.4 seconds outlast the longer tween of
    // 0.2, so each run is complete before its result counts.
    for (const char* run : {"first", "second"}) {
        node.Get<TweenContainer>()->TweenStartAll(Note(run));
        StepSeconds(0.4);
    }
    EXPECT_EQ(heard, "first second");
    EXPECT_EQ(node.Scale().x, 2);
}

TEST_F(WaitingWidgets, CountUpsOfOneNodeAreStoppedAlone) {
    Node& node = Build(R"(<Template name="T"/>)");
    const Handle<QuickTween> first = ObjectTweenExt::ValueTo(node, {.time = 0.1f, .complete = Note("first")});
    ObjectTweenExt::ValueTo(node, {.time = 0.1f, .complete = Note("second")});
    // A stopped count-up does not report its completion, and the other one on the same node goes
    // on.
    ObjectTweenExt::Stop(first);
    StepSeconds(0.3);
    // Stopping through the handle again, after the time has run out, must do no harm.
    ObjectTweenExt::Stop(first);
    EXPECT_EQ(heard, "second");
}

TEST_F(WaitingWidgets, AMaskKeepsItsShapeAndAPopupNamesTheKindOfANewUnit) {
    Node& popup = Build(R"(<Template name="T"><Object name="TextCharacter"/><Object name="TextGuardian"/></Template>)");
    // With true the character's text is shown and the guardian's is hidden.
    popup.Add<CGPopupController>().Initialize(true);
    EXPECT_TRUE(Shows(popup, "TextCharacter") && !Shows(popup, "TextGuardian"));

    auto& mask = popup.Add<UIAlphaMask>();
    mask.SetMask(Sprite::Named("coin"));
    // A null sprite is ignored, so the mask keeps the coin.
    mask.SetMask(nullptr);
    EXPECT_EQ(mask.GetSprite(), Sprite::Named("coin"));
}

TEST_F(WaitingWidgets, ACameraIsZoomedToItsWidth) {
    Node& root = Build(R"(<Template name="T"><Camera name="Eye"><CameraSize width="667"/></Camera></Template>)");
    // The camera is 667 wide, so 333.5 to the right of its middle must land on the right edge of
    // the canvas.
    EXPECT_FLOAT_EQ(root.Find<Camera>("Eye")->View().Apply({333.5f, 0}).x, canvasSize.x / 2);
}

TEST_F(WaitingWidgets, AListWindowSlidesUpFreesTheLockAndCanBeOpenedAgain) {
    Node& root = Build(R"(<Template name="T"><Use template="CommonWindowBase" name="Window" size="1334 600">
        <Object name="Front"><Use template="WindowListItemBase" name="Row"/></Object></Use></Template>)");
    Node& node = *root.Find("Window");
    auto& window = node.Add<CommonWindowListBase>();
    // The row in the template is the pattern for AddItem and has to be set before the first item
    // is added.
    window.SetWindowItemBaseObject(*node.Find("Row"));
    std::vector<Handle<WindowListItemBase>> rows;
    window.AddItem(rows, *node.Find("Front")).SetOnClick(Note<WindowListItemBase&>("row"));
    // Nothing is visible before the first Open, although the row already exists.
    EXPECT_FALSE(Shows(node, "Base") || Shows(node, "Front"));

    for (int time = 0; time < 2; ++time) {
        EXPECT_TRUE(window.Open());
        // During the slide the window refuses both a second opening and a closing.
        EXPECT_FALSE(window.Open() || window.Close());
        // The slide starts one window height below the resting place, here 600.
        EXPECT_EQ(node.Position().y, -600);
        StepSeconds(0.6);
        EXPECT_EQ(node.Position().y, 0);
        Tap(*rows[0]->GetNode().Find("Button"));

        // The tap between Lock and UnLock must not close the window. Only the tap after it starts
        // the fade.
        window.Lock();
        Tap(*node.Find("BackButton"));
        window.UnLock();
        Tap(*node.Find("BackButton"));
        EXPECT_EQ(window.State(), Proc::FadeOut);
        StepSeconds(0.6);
        EXPECT_FALSE(Shows(node, "Base"));
    }
    EXPECT_EQ(heard, "row row");

    // Input is locked while the window slides, so hiding it in the middle has to release that
    // lock, or later taps would be swallowed.
    window.Open();
    EXPECT_TRUE(InputLock::IsLock());
    window.HideAtOnce();
    EXPECT_FALSE(InputLock::IsLock());
}

TEST_F(WaitingWidgets, ForwardToTheirLatestCallbacksUntilDisposed) {
    Node& root = Build(R"(<Template name="T"><Toggle size="9 9" at="200 0"/><InputField size="200 60"/></Template>)");
    std::vector<std::string> heard;
    auto& toggle = root.Find("Toggle")->Add<ToggleHandler>();
    // The second handler replaces the first, which is why a single line beginning with 2 is
    // expected.
    for (const int index : {1, 2})
        toggle.SetEventHandler(index,
                               {&root, [&](int which, bool on) { heard.push_back(fmt::format("{} {}", which, on)); }});
    root.Find("InputField")
        ->Add<InputFieldHandler>()
        .SetEventHandler({&root, [&](const std::string& text) { heard.push_back("edit " + text); }},
                         {&root, [&](const std::string& text) { heard.push_back("end " + text); }});

    // The first tap hits the input field in the middle. The toggle lies at 200, outside the
    // field's half width of 100, and tapping it ends the editing before its own change is heard.
    Tap(Vec2{});
    Type("あ");
    Tap(toggle.GetNode());
    // The last tap must add nothing to the list, since the handler is gone by then.
    toggle.Dispose();
    Tap(toggle.GetNode());
    EXPECT_THAT(heard, testing::ElementsAre("edit あ", "end あ", "2 true"));
}

class Pinch : public UiTest {
protected:
    void SetUp() override {
        UiTest::SetUp();
        // Multi-touch starts switched off, so the tests can tell that a view turns it on and that
        // it goes back afterwards.
        Input::SetMultiTouchEnabled(false);
        root = Build(R"(<Template name="T"><PinchInOutSceneController sprite="dial"/></Template>)");
        Step(2);
        // At scale 1 the picture reaches 50 beyond the frame on each side, which is how far it can
        // be moved.
        root->Find("Frame")->SetSize({200, 200}); // The picture has 300.
        picture = root->Find("Picture");
    }

    Handle<Node> root;
    Handle<Node> picture;
};

TEST_F(Pinch, ASecondFingerThatLandsLaterZoomsFromThere) {
    InputFeed::FingerDown(1, {-50, 0});
    Step();
    InputFeed::FingerDown(2, {50, 0});
    Step();
    // The fingers were 100 apart when the second landed and are now 150 apart, which gives 1.5. A
    // start measured from the first finger alone would give another scale.
    InputFeed::FingerMove(2, {100, 0});
    Step();
    EXPECT_EQ(picture->Scale().x, 1.5f);
    // A distance of 650 would mean 6.5, but the scale stops at 3.
    InputFeed::FingerMove(2, {600, 0});
    Step();
    EXPECT_EQ(picture->Scale().x, 3);

    root->Destroy();
    EXPECT_FALSE(Input::IsMultiTouchEnabled());
}

TEST_F(Pinch, MultiTouchLastsUntilTheLastViewHasGone) {
    Node& second = Build(R"(<Template name="T"><Use template="PinchInOutView"/></Template>)");
    root->Destroy();
    EXPECT_TRUE(Input::IsMultiTouchEnabled());
    // A view that is merely switched off no longer needs multi-touch, just like a destroyed one.
    second.SetActive(false);
    EXPECT_FALSE(Input::IsMultiTouchEnabled());
}

TEST_F(Pinch, ThePictureKeepsCoveringTheFrameOrIsCentred) {
    PinchInOutController& view = *root->GetBelow<PinchInOutController>();
    // The pull of 90 to the left is cut to 50, while 20 upwards lies within the limit and stays.
    Drag({0, 0}, {-90, 20});
    EXPECT_NEAR(picture->Position().x, -50, 0.01);
    EXPECT_NEAR(picture->Position().y, 20, 0.01);
    // The picture is now 240 wide, which leaves 20 on each side, so x is pulled back from -50
    // while y may stay.
    view.ChangeScale(0.8f);
    EXPECT_NEAR(picture->Position().x, -20, 0.01);
    // At 150 the picture is smaller than the frame, so it is centred and Move cannot shift it.
    view.ChangeScale(0.5f);
    view.Move({-30, 30});
    EXPECT_EQ(picture->Position(), Vec2());
}

} // namespace
} // namespace orvane::test
