/*
 * Works the option dialog as a player would and checks where a change ends up: in the sound, in
 * the local settings, on the server or in the pending notices. Each test begins at the open
 * dialog, which the fixture reaches by way of home and its menu. OK sends player/change_name, so
 * the last tests make that request fail and check that the player is neither locked out nor robbed
 * of a change.
 */
#include "engine/net/HttpClient.h"
#include "engine/platform/Platform.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/media/sound/AppSound.h"
#include "game/shell/push/NotificationManager.h"
#include "game/ui/InputLock.h"
#include "game/ui/button/ChangeButtonGroup.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

class OptionJourney : public testing::Test {
protected:
    void SetUp() override {
        journey.WarmDevice();
        OpenOptions();
    }

    static void OpenOptions() {
        WalkHome();
        Tap("MenuButton");
        StepSeconds(1);
        Tap("OptionSettingButton");
        RunUntil(Shown("CommonOptionDialog"));
        // Being shown is not enough: the tests tap at once, so input must be free as well.
        RunUntil(PlayerMayAct());
    }
    static void Confirm() {
        Tap("OkButton");
        RunUntil(Gone("CommonOptionDialog"));
    }
    // The place of the chosen button in its row: 0 after a tap on Off, 1 for a switch that is on.
    // The row must be active to be found.
    static int SwitchOf(const std::string& row) {
        return World::Current().FindActive(row + "/Buttons")->Get<ChangeButtonGroup>()->NowSelectButtonIdx();
    }

    Journey journey{"TitleScene"};
};

TEST_F(OptionJourney, ChangesAreKeptOverARestart) {
    Tap("Bgm/VolumnSlider");
    EXPECT_NEAR(AppSound::GetVolume(AppSound::Sound::bgm), 0.5f, 0.01f);
    Tap("CutInPanel/Off");
    Tap("Stamina/Off");
    Tap("PvpResult/Off");
    StepSeconds(1);
    Picture("options");
    // Only the sound has followed the slider so far; the stored option stays at 100 until OK.
    EXPECT_EQ(AppLocalSettings::GetGameOption().Volumn.bgm, 100);
    Confirm();
    EXPECT_TRUE(PlayerMayAct());

    journey.Restart("TitleScene");
    OpenOptions();
    EXPECT_NEAR(AppSound::GetVolume(AppSound::Sound::bgm), 0.5f, 0.011f);
    EXPECT_EQ(AppSound::GetVolume(AppSound::Sound::se), 1);
    for (const char* row : {"CutInPanel", "Stamina", "PvpResult"}) EXPECT_EQ(SwitchOf(row), 0) << row;
    for (const char* row : {"MultiPlayPanel", "MultiRequest", "NewInformation"}) EXPECT_EQ(SwitchOf(row), 1) << row;
}

TEST_F(OptionJourney, TheServerKeepsItsSwitches) {
    Tap("NewInformation/Off");
    Confirm();

    // With the local copy gone, the Off that is read below has to come from the server.
    AppLocalSettings::ClearGameOption();
    journey.Restart("TitleScene");
    OpenOptions();
    EXPECT_EQ(SwitchOf("NewInformation"), 0);
}

TEST_F(OptionJourney, TheYellNoticeGoesOffOnlyAfterAYes) {
    ASSERT_TRUE(Shown("MultiButton/BalloonObj"));
    Tap("MultiPlayPanel/Off");
    StepSeconds(1);
    Picture("options_yell");
    TapLabel("いいえ");
    RunUntil(Gone("CommonDialogYesNo"));
    Step();
    EXPECT_EQ(SwitchOf("MultiPlayPanel"), 1);
    EXPECT_EQ(OptionSetting::GetMultiPlaySetting().YellRequestNotify, 1);

    Tap("MultiPlayPanel/Off");
    TapLabel("はい");
    Confirm();
    EXPECT_EQ(AppLocalSettings::GetGameOption().Multi.YellRequestNotify, 0);
    EXPECT_FALSE(Shown("MultiButton/BalloonObj"));
    JumpTo("MyPageScene");
    EXPECT_FALSE(Shown("MultiButton/BalloonObj"));
}

TEST_F(OptionJourney, SwitchingStaminaOffCancelsThePendingNotice) {
    // Both notices are due after 5 seconds and differ in their last argument, the kind. Only the
    // first is of the kind that the Stamina switch governs.
    NotificationManager::SetLocalPush("full", "Orvane", 5, NotificationManager::RECOVER_PLAYERS_STAMINA);
    NotificationManager::SetLocalPush("other", "Orvane", 5, 1);
    Tap("Stamina/Off");
    Confirm();
    // One second past the due time, so a notice that was not cancelled has appeared by now.
    StepSeconds(6);

    ASSERT_EQ(Platform::Asked().notices.size(), 1u);
    EXPECT_EQ(Platform::Asked().notices[0].text, "other");
}

TEST_F(OptionJourney, OkTakesTheLockAndARetryClosesTheDialog) {
    const ExpectedError timedOut("onHttpComplete");
    HttpClient::TimeOutNext("player/change_name");
    Tap("OkButton");
    EXPECT_TRUE(InputLock::IsLock()); // A second tap would send the switches again.

    // Only one request was made to time out, so the retry gets its answer.
    TapLabel("リトライする");
    RunUntil(Gone("CommonOptionDialog"));
    EXPECT_TRUE(PlayerMayAct());
}

TEST_F(OptionJourney, ARefusalIsShownAndTheDialogCloses) {
    journey.Server().FailNext("player/change_name", Failure::Refused);
    Tap("OkButton");
    // The path matters: the option dialog has an OkButton too.
    Tap("CommonDialogOk/OkButton");
    RunUntil(Gone("CommonOptionDialog"));
    EXPECT_TRUE(PlayerMayAct());
}

TEST_F(OptionJourney, GivingUpOnTheConnectionLosesNoChange) {
    const ExpectedError timedOut("onHttpComplete");
    HttpClient::TimeOutNext("player/change_name");
    Tap("CutInPanel/Off");
    Tap("OkButton");
    TapLabel("タイトルへ");
    RunUntil(TitleIsOpen());
    // The request failed, yet the switch is already kept on the device.
    EXPECT_EQ(AppLocalSettings::GetGameOption().CutIn.ShowCutIn, 0);
}

} // namespace
} // namespace orvane::test
