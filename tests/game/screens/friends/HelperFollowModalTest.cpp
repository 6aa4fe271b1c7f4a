/*
 * Offers to follow a helper and plays through consent, refusal by the server, declining and a
 * failed request. Offer opens the modal over the home screen and counts in `ends` how often its
 * end action runs. The tests compare that count with what is on screen and with the calls that
 * reached the server.
 */
#include "game/screens/friends/HelperFollowModalController.h"

#include "tests/game/screens/home/HomeTest.h"
#include "tests/support/ExpectedError.h"

namespace orvane::test {
namespace {

constexpr char followPath[] = "friend/add_follow";

class HelperFollowModalTest : public HomeTest {
protected:
    void SetUp() override {
        HomeTest::SetUp();
        MountArchive("ab/ui/questresult/questresult.ab");
        MountArchive("ab/ui/common/iconframe.ab");
    }

    void Offer(std::string name = "ミナト") {
        auto& dialog = HelperFollowModalController::Create("HelperFollowModal");
        dialog.Show();
        // The end action itself takes the dialog away, so a run that is missing would leave the
        // player stuck behind it, and a second run would show in `ends`.
        dialog.SetEndAction({&dialog, [this] {
                                 ++ends;
                                 LayerController::HideDialogFront();
                             }});
        dialog.SetDisplayData(
            {.follow_user_id = firstNeighbour, .user_name = name, .rank = 85, .character_id = 1032, .level = 23});
    }

    static constexpr int firstNeighbour = 1;
    int ends = 0;
};

TEST_F(HelperFollowModalTest, FollowsOnceAndTellsOfARefusal) {
    GoHome();
    Offer();
    StepSeconds(0.5);
    Picture("follow");
    EXPECT_TRUE(Reads("助けてくれた\nミナト\nをフォローしますか？"));
    TapLabel("はい");
    RunUntil(Gone(" Modal"));
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(PlayerMayAct());

    Offer(); // The server knows that we follow already.
    TapLabel("はい");
    RunUntil(Reads("フォローできません"));
    // A refusal swaps the two buttons for a message, and the end action waits until OK is tapped:
    // `ends` goes from 1 to 2 there, not when the answer arrives.
    EXPECT_TRUE(Gone("YesButton") && Gone("NoButton"));
    EXPECT_EQ(ends, 1);
    TapLabel("OK");
    EXPECT_EQ(ends, 2);
}

TEST_F(HelperFollowModalTest, DecliningSendsNothingAndANameIsNoMarkup) {
    // Either button must end the dialog once, which makes two ends and no call for the two rounds.
    for (const char* button : {"NoButton", "CloseButton"}) {
        Offer("<size=90>大");
        EXPECT_TRUE(Reads("助けてくれた\n<size=90>大\n"));
        Tap(button);
    }
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(CallsOf(followPath), 0);
}

TEST_F(HelperFollowModalTest, AFailedFollowEndsTheDialogAndTheWaiting) {
    const ExpectedError fatal("Fatal"), failed("Follow申請に失敗しました。");
    server.FailNext(followPath, Failure::Fatal);
    Offer();
    TapLabel("はい");
    RunUntil(Reads("通信エラー"));
    // The dialog has already ended while the connection error is still showing. The retry sends
    // the request a second time but must not run the end action again.
    EXPECT_EQ(ends, 1);

    TapLabel("リトライする");
    RunUntil({"it is sent again", [this] { return CallsOf(followPath) == 2; }});
    StepSeconds(0.5);
    EXPECT_TRUE(PlayerMayAct());
    EXPECT_EQ(ends, 1);
}

} // namespace
} // namespace orvane::test
