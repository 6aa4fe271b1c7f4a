/*
 * Plays failing calls and failing screens through the launched shell and checks them from the
 * player's side: the text shown, the button tapped and what becomes of the waiting call. CallFrom
 * launches a scene, tells the server how to fail and starts a Caller that holds the input and
 * shows the waiting indicator. Answer then waits for a dialog and taps its button, and End steps
 * until the Caller has written how its call ended. The last test does without a call and throws
 * from the screen instead.
 */
#include "game/shell/flow/HttpErrorManager.h"

#include "engine/draw/Drawable.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/server/AppTime.h"
#include "game/server/Send.h"
#include "game/server/requests/AccountRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/LayerController.h"
#include "game/ui/layers/WaitingIndicator.h"
#include "tests/game/shell/ShellTest.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Picture.h"
#include "tests/support/TestWorld.h"

namespace orvane::test {
namespace {

// Asks the server as a screen does, and outlives the scene to tell how that ended.
struct Caller : Owner {
    // The hold and the indicator live in the coroutine's frame: they last while the call is
    // waiting and are released when the routine ends or is dropped.
    Routine Call() {
        const InputHold hold;
        const WaitingIndicator waiting;
        const auto answer = co_await Send(api::AccountLoginRequest{{.platform_type = 2, .platform_user_id = "device"}});
        end = answer ? "answer" : answer.error().code ? "refusal" : "refusal without code";
    }

    std::string end;
};

class HttpErrorManagerTest : public ShellTest {
protected:
    // The failure is set after the launch, so that no call made while launching can use it up.
    void CallFrom(std::string scene, std::optional<Failure> failure = {}) {
        LaunchInto(std::move(scene));
        if (failure) server.FailNext("account/login", *failure);
        caller.Start(caller.Call());
    }
    // A routine that was dropped never writes its end; StepUntil then gives up and the result is
    // "none".
    std::string End() {
        return StepUntil([this] { return !caller.end.empty(); }) ? caller.end : "none";
    }
    // The exception passes through Guard in the name of the current screen, as an error in the
    // screen's own code would.
    static void FailAsScreen() {
        Guard::Run(Screen(), [] { throw std::runtime_error("broken row"); });
    }

    Caller caller;
};

TEST_F(HttpErrorManagerTest, ARetryGoesOnWithTheSameCallAndItsHold) {
    const ExpectedError expected("onHttpComplete");
    server.SetTime(1'700'000'000);
    CallFrom("MyPageScene", Failure::ClosedConnection);
    StepSeconds(0.5);
    Picture("communication-error");
    Answer("通信エラー", "リトライする");
    // The dialog is gone but the call is under way again, still under the Caller's first hold.
    EXPECT_TRUE(InputLock::IsLock());
    EXPECT_EQ(End(), "answer");
    // The failed attempt and its retry both reached the server.
    EXPECT_EQ(CallsOf("account/login"), 2);
    EXPECT_EQ(AppTime::ServerTime(), 1'700'000'000);
}

TEST_F(HttpErrorManagerTest, TheDialogAnswersThoughALateChangeOfScenesHoldsTheInput) {
    const ExpectedError expected("Fatal");
    CallFrom("MyPageScene", Failure::Fatal);
    StepSeconds(1);
    // A second hold, taken when the dialog is already due. It lasts until the test ends, so the
    // lock seen below does not depend on the Caller.
    const InputHold late;
    Answer("通信エラー", "リトライする");
    EXPECT_TRUE(InputLock::IsLock());
    EXPECT_EQ(End(), "answer");
}

TEST_F(HttpErrorManagerTest, TheWayToTheTitleDropsTheCallTheDialogsAndTheLogin) {
    const ExpectedError expected("Receive Failed");
    CallFrom("MyPageScene", Failure::BrokenJson);
    // Set by hand, so that finding it cleared in the title means something.
    GlobalMemoryData::SetLogin(true);
    // A dialog of the screen itself, to show that the way to the title closes ordinary dialogs as
    // well as the error's.
    ShowNotice({.text = "画面のダイアログ"});
    Answer("通信エラー", "タイトルへ");

    ASSERT_TRUE(RunsInto("TitleScene"));
    EXPECT_EQ(End(), "none");
    EXPECT_FALSE(GlobalMemoryData::IsLogin());
    EXPECT_EQ(LayerController::DialogCount() + LayerController::ErrorDialogCount(), 0);
    EXPECT_FALSE(LayerController::IsWaiting());
}

TEST_F(HttpErrorManagerTest, MaintenanceOffersOnlyTheTitle) {
    const ExpectedError expected("Fatal");
    server.SetMaintenance(true);
    CallFrom("MyPageScene");
    Answer("メンテナンス", "タイトルへ");
    EXPECT_TRUE(RunsInto("TitleScene"));
    // The server is still under maintenance here; it is the client's own flag that has been taken
    // back.
    EXPECT_FALSE(GlobalMemoryData::IsMaintenance());
}

TEST_F(HttpErrorManagerTest, MaintenanceIsExplainedAlsoWhenACallGetsNoAnswer) {
    const ExpectedError expected("onHttpComplete");
    CallFrom("MyPageScene", Failure::ClosedConnection);
    Service<ApiSession>().isMaintenance = true; // An earlier answer has announced it.
    // The text is about the maintenance and not about the connection, although a closed connection
    // caused the failure.
    Answer("現在サーバーメンテナンス作業中のため", "タイトルへ");
}

TEST_F(HttpErrorManagerTest, ANewVersionOffersOnlyTheTitle) {
    const ExpectedError expected("Fatal");
    server.SetNewVersion("99.0.0");
    CallFrom("MyPageScene");
    Answer("アプリのバージョンアップ", "タイトルへ");
    EXPECT_TRUE(RunsInto("TitleScene"));
}

TEST_F(HttpErrorManagerTest, TheTitleGetsAFailureAsARefusal) {
    const ExpectedError expected("Fatal");
    CallFrom("TitleScene", Failure::Fatal);
    // In the title the failure comes back to the routine as a result, so no dialog has to be
    // answered first.
    EXPECT_EQ(End(), "refusal without code");
    EXPECT_EQ(LayerController::ErrorDialogCount(), 0);
}

TEST_F(HttpErrorManagerTest, ARefusalIsShownAndLeavesTheScreenLive) {
    CallFrom("MyPageScene", Failure::Refused);
    ASSERT_TRUE(StepUntil([] { return LayerController::ErrorDialogCount() > 0; }));
    // Checked before the dialog is answered: the indicator must not wait for the player.
    EXPECT_FALSE(LayerController::IsWaiting()) << "the call has ended";
    Answer("エラー", "OK");
    EXPECT_EQ(End(), "refusal");
    EXPECT_FALSE(InputLock::IsLock());
    EXPECT_FALSE(LayerController::IsWaiting());
}

TEST_F(HttpErrorManagerTest, ARefusalCanBeAnsweredOverTheTutorialsMasks) {
    CallFrom("MyPageScene", Failure::Refused);
    // It covers the whole canvas and can be drawn, so the tap on OK arrives only if the dialog
    // lies above it.
    Node& mask = Node::Create("Mask");
    mask.SetSize(canvasSize);
    mask.Add<Drawable>();
    LayerController::ShowTutorial(mask);
    Answer("エラー", "OK");
    EXPECT_EQ(End(), "refusal");
}

TEST_F(HttpErrorManagerTest, AnErrorOffersTheTitleForAsLongAsTheCoverStaysClosed) {
    const ExpectedError expected("broken row");
    LaunchInto("MyPageScene");
    LayerController::SceneFadeOut(true);
    // Two errors under a closed cover lead to one dialog, which is still there three seconds
    // later.
    FailAsScreen();
    FailAsScreen();
    StepSeconds(3);
    EXPECT_EQ(LayerController::ErrorDialogCount(), 1);
    // Once the cover opens the screen can be used again, so the offer is withdrawn without an
    // answer.
    LayerController::SceneFadeIn();
    Step();
    EXPECT_EQ(LayerController::ErrorDialogCount(), 0);

    LayerController::SceneFadeOut(true);
    FailAsScreen();
    Answer("エラーが発生しました", "タイトルへ");
    EXPECT_TRUE(RunsInto("TitleScene"));
}

} // namespace
} // namespace orvane::test
