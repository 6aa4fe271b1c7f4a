/*
 * Exercises the screen layers above the scene: dialogs with their mask, tutorial and error layers,
 * the loading cover with its illustrations, the waiting indicator and the touch effects. The
 * fixture mounts the archives and hands the controller its illustration panel, and the cases then
 * call static functions and read the overlay nodes back by path. Time moves only through steps, so
 * durations are checked as step counts. Closing the cover, choosing an illustration and opening
 * again is the order that the loading cases follow.
 */
#include "game/ui/layers/LayerController.h"

#include "engine/base/Clock.h"
#include "engine/data/AssetLibrary.h"
#include "engine/data/Json.h"
#include "engine/data/JsonValue.h"
#include "engine/data/TextAsset.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Template.h"
#include "engine/ui/TapArea.h"
#include "game/ui/layers/WaitingIndicator.h"
#include "tests/support/Content.h"
#include "tests/support/Picture.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

class LayerControllerTest : public testing::Test {
protected:
    LayerControllerTest() {
        // The panel template comes from these archives, so they have to be mounted before it is
        // looked up.
        MountBuiltinArchives();
        LayerController::InitLoadIllust(*AssetLibrary::Find<Template>("LoadIllustPanel"));
    }

    static Node& Layers(std::string_view path) { return *World::Current().Overlays().Find(path); }
    static bool IsShown(std::string_view path) { return Layers(path).IsActiveInTree(); }

    static std::string ChildrenOf(std::string_view path) {
        std::string names;
        for (const Node* child : Layers(path).Children()) names += (names.empty() ? "" : " ") + child->Name();
        return names;
    }

    // Gives up after 1000 steps, so a condition that never comes true fails the comparison instead
    // of hanging the test. It returns 0 if the condition already holds.
    static int StepsUntil(bool (*condition)()) {
        int steps = 0;
        for (; !condition() && steps < 1000; ++steps) Step();
        return steps;
    }
};

TEST_F(LayerControllerTest, TheMaskLiesBelowTheNewestDialogHoweverDialogsGo) {
    for (const char* name : {"A", "B", "C", "D"}) LayerController::ShowDialog(Node::Create(name));
    EXPECT_EQ(ChildrenOf("Dialog/Canvas"), "A B C Mask D");

    LayerController::HideDialogFront();
    EXPECT_EQ(ChildrenOf("Dialog/Canvas"), "A B Mask C");
    LayerController::HideDialog(Layers("Dialog/A"));
    EXPECT_EQ(ChildrenOf("Dialog/Canvas"), "B Mask C");
    // Destroyed behind the controller's back, yet the mask must still move down beneath B.
    Layers("Dialog/C").Destroy();
    EXPECT_EQ(ChildrenOf("Dialog/Canvas"), "Mask B");
    EXPECT_TRUE(IsShown("Dialog/Mask"));

    LayerController::HideAllDialog();
    // With no dialog left this has nothing to remove, and the mask must survive it.
    LayerController::HideDialogFront();
    EXPECT_EQ(ChildrenOf("Dialog/Canvas"), "Mask");
    EXPECT_FALSE(IsShown("Dialog"));
}

TEST_F(LayerControllerTest, ALayerHidesOnlyWhatIsItsOwn) {
    const Handle<Node> error = Node::Create("Error");
    LayerController::ShowErrorDialog(*error);
    LayerController::ShowTutorial(Node::Create("Finger"));

    // The node belongs to the error layer, so the other layers must refuse to remove it, and the
    // error layer must refuse its own mask.
    LayerController::HideDialog(*error);
    LayerController::HideTutorial(*error);
    LayerController::HideWaitingDialog(*error);
    LayerController::HideErrorDialog(Layers("ErrorDialog/Mask"));
    LayerController::HideAllTutorial();

    EXPECT_EQ(ChildrenOf("ErrorDialog/Canvas"), "Mask Error");
    EXPECT_EQ(ChildrenOf("Tutorial/Canvas"), "Mask");
}

TEST_F(LayerControllerTest, MaskCoverAndIndicatorKeepTouchesFromTheScene) {
    // Fills the screen, so a tap that gets through any layer is counted.
    Node& scene = Build(R"(<Template name="Screen" as="TapArea" fit="parent"/>)");
    int taps = 0;
    scene.Get<TapArea>()->Clicked.Connect(&scene, [&] { ++taps; });

    LayerController::ShowDialog(Node::Create("Dialog"));
    Tap(scene);
    LayerController::HideAllDialog();
    LayerController::ShowWaiting();
    Tap(scene);
    LayerController::SceneFadeOut();
    Tap(scene);
    EXPECT_EQ(taps, 0);

    LayerController::SceneFadeIn(); // Nobody asks for its end, as after an error in the routine that opened it.
    // Ten steps complete the fade. The wait shown earlier was never hidden, but it no longer
    // blocks once the cover has closed and opened.
    Step(10);
    Tap(scene);
    EXPECT_EQ(taps, 1);
}

TEST_F(LayerControllerTest, AClosedCoverDoesNotBlinkWhenItIsClosedAgain) {
    // With true the cover is closed at once, without a fade.
    LayerController::SceneFadeOut(true);
    LayerController::SceneFadeOut(); // As the login bonus does when none is due.
    EXPECT_EQ(Layers("Loading/Canvas/Load").Opacity(), 1);
    // A new fade would take ten steps and start from a transparent cover.
    EXPECT_EQ(StepsUntil(LayerController::IsSceneFadeOutFinish), 1);
}

TEST_F(LayerControllerTest, TheCoverFadesInTenStepsAndSpeedsTheGameUpWhileClosed) {
    LayerController::SceneFadeOut();
    EXPECT_EQ(StepsUntil(LayerController::IsSceneFadeOutFinish), 10);
    // The rate returns to 30 as soon as the opening starts, not when it ends; otherwise the fade
    // would run at four times the speed.
    EXPECT_EQ(Clock::StepsPerSecond(), 120);
    Picture("loading-cover");

    LayerController::SceneFadeIn();
    EXPECT_EQ(Clock::StepsPerSecond(), 30);
    EXPECT_EQ(StepsUntil(LayerController::IsSceneFadeInFinish), 10);
    EXPECT_FALSE(IsShown("Loading"));
}

TEST_F(LayerControllerTest, AnIllustrationStaysTwoSeconds) {
    LayerController::SceneFadeOut(true);
    LayerController::SetLoadingIllustAds(MountArchive("ab/loading/synopsis.ab")->Get<Sprite>("synopsis_5"));
    LayerController::SceneFadeIn();
    Picture("loading-ads");
    // Two seconds at 30 steps each are 60 steps, and the fade adds 10. One step either way is
    // allowed.
    EXPECT_NEAR(StepsUntil(LayerController::IsSceneFadeInFinish), 60 + 10, 1);
    EXPECT_FALSE(Layers("AdsPanel").IsActive());
}

TEST_F(LayerControllerTest, ThePlayerHoldsTheCoverToReadOn) {
    LayerController::SceneFadeOut(true);
    LayerController::SetLoadingIllustTips(
        Markup("火は風に、風は水に、水は火に<color=#E6003E>強い</color>んです。\n光と闇は、おたがいに強いですよ。"));
    LayerController::SceneFadeIn();
    Step();
    Picture("loading-tips");

    Tap(Layers("TipsPanel/StopButton"));
    // Well past the two seconds after which an illustration normally gives way.
    StepSeconds(5);
    EXPECT_FALSE(LayerController::IsSceneFadeInFinish());
    EXPECT_TRUE(IsShown("StoppingText"));
    EXPECT_FALSE(IsShown("LoadingText"));

    Tap(Layers("TipsPanel/LoadButton"));
    Tap(Layers("TipsPanel/StopButton")); // Too late.
    // Fewer than ten steps means that the fade is already under way: the rest of the reading time
    // is dropped and the late stop has no effect.
    EXPECT_LT(StepsUntil(LayerController::IsSceneFadeInFinish), 10);
}

TEST_F(LayerControllerTest, APausedIllustrationDoesNotHoldTheNextScene) {
    LayerController::SceneFadeOut(true);
    const auto synopses = MountArchive("ab/loading/loading.ab")->Get<TextAsset>("loading_synopsis");
    const auto pictures = MountArchive("ab/loading/synopsis.ab");
    const JsonValue rows = FromJson<JsonValue>(synopses->text).value();
    // Shows every synopsis in the data with its picture and marked-up text.
    for (const JsonValue& synopsis : rows["content"].Elements()) {
        LayerController::SetLoadingIllustSummary(pictures->Get<Sprite>(synopsis["resource_key"].Text()),
                                                 Markup(std::string(synopsis["text"].Text())));
        Step();
        Picture("loading-summary"); // Each has to fit.
    }
    Tap(Layers("SummaryPanel/StopButton"));
    StepSeconds(1.5);
    Picture("loading-summary");

    // Takes the paused summary away. If its pause lived on, the cover would never open; instead
    // the fade takes its plain ten steps.
    LayerController::SetLoadingIllustNone();
    LayerController::SceneFadeIn();
    EXPECT_EQ(StepsUntil(LayerController::IsSceneFadeInFinish), 10);
}

TEST_F(LayerControllerTest, TheIndicatorAppearsOnlyWhenTheWaitGrowsLong) {
    MountArchive("ab/ui/common/bg.ab");
    Instantiate("UI_BG", World::Current().Scene());
    LayerController::ShowWaiting();
    StepSeconds(1);
    LayerController::ShowWaiting();
    // The two checks bracket the delay: the indicator is still hidden 2.4 seconds after the first
    // call and visible at 2.6, although the wait was announced again in between.
    StepSeconds(1.4);
    EXPECT_FALSE(IsShown("ShortWait"));
    StepSeconds(0.2);
    EXPECT_TRUE(IsShown("ShortWait"));
    Press({-300, 0});
    Step(4);
    Picture("waiting");

    LayerController::HideWaiting();
    EXPECT_FALSE(IsShown("Loading"));
}

TEST_F(LayerControllerTest, AWaitUnderTheCoverIsShownWhenItLastsLonger) {
    for (const bool isLonger : {false, true}) {
        SCOPED_TRACE(isLonger);
        LayerController::SceneFadeOut(true);
        LayerController::ShowWaiting();
        // While the cover is closed the wait isn't reported; it comes to light only if it is still
        // going on when the cover has opened.
        EXPECT_FALSE(LayerController::IsWaiting());
        if (!isLonger) LayerController::HideWaiting();
        LayerController::SceneFadeIn();
        StepsUntil(LayerController::IsSceneFadeInFinish);
        EXPECT_EQ(LayerController::IsWaiting(), isLonger);
        EXPECT_EQ(IsShown("Loading"), isLonger);
    }
    LayerController::HideWaiting();
    EXPECT_FALSE(IsShown("Loading"));
}

TEST_F(LayerControllerTest, TheIndicatorGoesWithTheLastWait) {
    // Each object stands for one wait, and the indicator stays until the last is gone. A script's
    // HideWaiting must not end a wait that an object holds.
    std::optional<WaitingIndicator> first(std::in_place), second(std::in_place);
    first.reset();
    LayerController::HideWaiting(); // A script's, which does not wait.
    EXPECT_TRUE(LayerController::IsWaiting());
    second.reset();
    EXPECT_FALSE(LayerController::IsWaiting());
}

struct Patient : Owner {
    Routine Wait() { co_await ShowWaitingFor(Rest()); }
    // Sixty seconds never pass in the test, so only the end of the owner can end the wait.
    Task<> Rest() { co_await Seconds(60); }
};

TEST_F(LayerControllerTest, TheIndicatorGoesWithTheRoutineThatShowedIt) {
    {
        Patient patient;
        patient.Start(patient.Wait());
        EXPECT_TRUE(LayerController::IsWaiting());
    }
    EXPECT_FALSE(LayerController::IsWaiting());
    Service<Patient>().Start(Service<Patient>().Wait()); // Outlives the layers.
}

TEST_F(LayerControllerTest, ATapLeavesABurstAndAHeldFingerSparks) {
    const Node& effects = Layers("TouchEffectParent");
    const Node& sparks = Layers("Cmmon_TapEffectContinue");
    Press({100, 50});
    // Two children are always there and the burst is the third, so it has index 2 and the count
    // falls back to 2 when it has finished.
    ASSERT_EQ(effects.ChildCount(), 3);
    EXPECT_EQ(effects.ChildAt(2).WorldPosition(), (Vec2{100, 50}));
    EXPECT_FALSE(sparks.IsActive());

    // A short touch makes no sparks; they appear once the finger has stayed down, and then follow
    // it.
    StepSeconds(0.1);
    MoveTo({-20, 30});
    EXPECT_TRUE(sparks.IsActive());
    EXPECT_EQ(sparks.WorldPosition(), (Vec2{-20, 30}));

    Release();
    // The sparks go at once on release, while the burst plays to its end.
    EXPECT_FALSE(sparks.IsActive());
    StepSeconds(1);
    EXPECT_EQ(effects.ChildCount(), 2);
}

} // namespace
} // namespace orvane::test
