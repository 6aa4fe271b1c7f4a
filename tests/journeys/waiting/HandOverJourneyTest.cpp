// No button leads to either side of the hand-over yet, so these journeys jump to the scene and wake the title's button.

#include "engine/net/HttpClient.h"
#include "engine/platform/Platform.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/user/PlayerInfo.h"
#include "game/ui/InputLock.h"
#include "game/waiting/migration/AccountMigrationDialog.h"
#include "game/waiting/migration/MigrationView.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Road.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

// Ten characters long, so it passes the title's own check, which holds back a password of 7
// characters and sends one of 8.
constexpr auto password = "clockwork7";

class HandOverJourney : public testing::Test {
protected:
    // Both results are dereferenced as they come, so the path must lead to an active node that has
    // a T. Wait for the screen to show it first.
    template <class T> static T& Find(std::string_view path) { return *World::Current().FindActive(path)->Get<T>(); }

    // The field is emptied first because a second attempt finds the text of the first one still in
    // it, and typing would add to that.
    static void Enter(std::string_view field, std::string_view text) {
        Find<InputField>(field).SetText("");
        Tap(field);
        Type(text);
    }
    static void LookAt(std::string_view picture) {
        StepSeconds(1);
        Picture(picture);
    }

    // Serves the scene and the dialog alike, since both give their nodes the same names. The code
    // is read after Check is shown, which takes an answer from the server.
    static std::string Issue() {
        Enter("MigrationPassword", password);
        Tap("SetButton");
        RunUntil(Shown("Check"));
        return Find<Text>("MigrationIdCheckText").GetText();
    }
    // Leaves the old device for the title of a new one.
    std::string IssueAndChangeDevice() {
        JumpTo("MigrationScene");
        // The code has to be read before the switch, while the old device's screen still shows it.
        // SetUp warmed the first device, so the tablet is warmed here in its turn.
        const std::string code = Issue();
        journey.SwitchTo("tablet", "TitleScene");
        journey.WarmDevice();
        PlayToTitle();
        return code;
    }
    static void OpenTitleDialog() {
        Find<Button>("btn_Data").SetInteractable(true);
        Tap("btn_Data");
        StepSeconds(0.5);
    }
    // Returns as soon as the player may act, whether a warning or the confirmation came up; the
    // caller must look which. It can be repeated while the dialog is open.
    static void Check(std::string_view code, std::string_view withPassword) {
        Enter("Input_UserID", code);
        Enter("Input_Password", withPassword);
        Tap("Inheriting/YesButton");
        RunUntil(PlayerMayAct());
    }

    void SetUp() override {
        journey.WarmDevice();
        PlayThroughFirstLoad();
    }
    // Counts since the journey began, so the expected numbers are running totals and not calls per
    // step.
    int Calls(std::string_view part) { return CountCalls(journey.Server(), part); }

    Journey journey{"TitleScene"};
};

TEST_F(HandOverJourney, TheAccountMovesToAnotherDevice) {
    // Kept before the device changes, because Player() then speaks of another device's player.
    const std::int64_t userId = GlobalMemoryData::Player().userId;
    const std::string code = IssueAndChangeDevice();
    OpenTitleDialog();

    Check(code, "notthepassword");
    EXPECT_TRUE(Reads("IDとパスワードが一致しません"));
    LookAt("title_hand_over_input");

    Check(code, password);
    EXPECT_EQ(Find<Text>("Input_OldUserID").GetText(), std::to_string(userId));
    EXPECT_EQ(Find<Text>("Input_MigrationID").GetText(), code);
    LookAt("title_hand_over_confirm");
    Tap("Confirmation/YesButton");
    StartFromTitle();
    EXPECT_EQ(GlobalMemoryData::Player().userId, userId);

    // The phone lost the account by the hand-over: it goes through a first load again and ends up
    // with another user id.
    journey.SwitchTo("phone", "TitleScene");
    PlayThroughFirstLoad();
    EXPECT_NE(GlobalMemoryData::Player().userId, userId);
}

TEST_F(HandOverJourney, APlayerWhoCameFromTheMenuEntersTheAccountThatWasHandedOver) {
    const std::int64_t userId = GlobalMemoryData::Player().userId;
    const std::string code = IssueAndChangeDevice();
    WalkHome();
    // If the tablet had no account of its own by now, the comparison after the hand-over would
    // prove nothing.
    ASSERT_NE(GlobalMemoryData::Player().userId, userId);
    // One setting belongs to the player and one to the device. The hand-over must empty the sort
    // condition, while the volume of 30 has to survive it.
    AppLocalSettings::SetWeaponSortCondition("Atk");
    OptionSetting::GetVolume().bgm = 30;
    OptionSetting::Save();
    LeaveHomeForTitle();

    OpenTitleDialog();
    Check(code, password);
    Tap("Confirmation/YesButton");
    WalkHome();
    EXPECT_EQ(GlobalMemoryData::Player().userId, userId);
    EXPECT_EQ(AppLocalSettings::WeaponSortCondition(), "") << "the former player's";
    EXPECT_EQ(AppLocalSettings::GetGameOption().Volumn.bgm, 30) << "the device's";
}

TEST_F(HandOverJourney, TheTitleSendsNoPairThatCannotBeRight) {
    IssueAndChangeDevice();
    OpenTitleDialog();
    // A code of 23 characters and a password of 7 are both held back, so the count stays 0. 24 and
    // 8 go out and make it 1. The same pair again is not sent a second time, and a new password
    // makes it 2.
    const struct {
        std::size_t codeLength;
        const char* password;
        int callsSoFar;
    } tries[] = {
        {23, "twelveletter", 0}, {24, "seven77", 0}, {24, "eight888", 1}, {24, "eight888", 1}, {24, "other888", 2}};

    for (const auto& attempt : tries) {
        Check(std::string(attempt.codeLength, 'A'), attempt.password);
        EXPECT_TRUE(Shown("WarningText"));
        EXPECT_EQ(Calls("migration/enforce"), attempt.callsSoFar) << attempt.password;
    }
}

TEST_F(HandOverJourney, AFailureAtTheLastStepCanBeTriedAgain) {
    const std::string code = IssueAndChangeDevice();
    OpenTitleDialog();
    Check(code, password);

    // The time-out writes an error to the log, and an error that no ExpectedError takes would fail
    // the test.
    const ExpectedError timedOut("onHttpComplete");
    HttpClient::TimeOutNext("migration/enforce");
    Tap("Confirmation/YesButton");
    RunUntil(Reads("通信エラーが発生しました"));

    // The failure leaves the dialog with both fields filled in, so the two confirmations are
    // enough and nothing is typed again.
    Tap("Inheriting/YesButton");
    Tap("Confirmation/YesButton");
    RunUntil(Gone("TitleDataDialog"));
}

TEST_F(HandOverJourney, TheSceneChecksThePasswordAndShowsTheOneThatWasSent) {
    PlayerInfo& player = GlobalMemoryData::Player();
    player.favoriteCharacter.character_id = 1011;
    JumpTo("MigrationScene");
    EXPECT_TRUE(Shown("BackGroundCharacter"));

    Enter("MigrationPassword", "seven77");
    Tap("SetButton");
    EXPECT_TRUE(Shown("ErrorText"));
    EXPECT_EQ(Calls("migration/issue"), 0);
    LookAt("hand_over_entry");

    // Refuses one call. The next tap on SetButton sends the password that is still in the field,
    // and that one succeeds.
    journey.Server().FailNext("account/migration/issue", Failure::Refused);
    Enter("MigrationPassword", "eight888");
    Tap("SetButton");
    RunUntil(Shown("ErrorText"));

    Tap("SetButton");
    // The lock shows that the request is still under way. The text is then set on the field
    // directly, since a tap would not get through, and the result must show what was sent and not
    // what the field holds by then.
    ASSERT_TRUE(InputLock::IsLock());
    Find<InputField>("MigrationPassword").SetText("typedmeanwhile");
    RunUntil(Shown("Check"));
    EXPECT_EQ(Find<Text>("MigrationPasswordCheckText").GetText(), "eight888");
    LookAt("hand_over_result");

    Tap("CopyButton");
    EXPECT_THAT(Platform::Asked().clipboard,
                testing::EndsWith(fmt::format("：{}\n・あなたの引き継ぎID：{}\n・引き継ぎ用パスワード：eight888",
                                              player.header.user_key, Find<Text>("MigrationIdCheckText").GetText())));
}

TEST_F(HandOverJourney, TheSceneShowsNobodyToAPlayerWithoutAFavourite) {
    RunUntil(PlayerMayAct());
    // An id of 0 means that no favourite was chosen. It is set before the jump, so that the scene
    // is built with it.
    GlobalMemoryData::Player().favoriteCharacter.character_id = 0;
    JumpTo("MigrationScene");
    EXPECT_TRUE(Shown("SetButton") && Gone("BackGroundCharacter"));
}

TEST_F(HandOverJourney, EveryWayOutOfTheSceneLeadsHome) {
    for (const std::string_view button : {"CancelButton", "BackButton", "Check/CloseButton"}) {
        JumpTo("MigrationScene");
        // That button stands on the result, so an ID has to be issued before it can be tapped.
        if (button.starts_with("Check")) Issue();
        Tap(button);
        ArriveAt("MyPageScene");
    }
}

TEST_F(HandOverJourney, TheDialogsIssueAnIdOverAnyScreen) {
    JumpTo("NoticeScene");
    Owner opener;
    opener.Start(AccountMigrationDialog::LoadAndOpenMigrationDialog());
    Tap("ExplanationButton");
    Tap("CommonDialogWebView/CloseButton");
    EXPECT_EQ(Calls("pages/migration.html"), 1);

    Tap("SetButton"); // Empty: this form leaves the check to the server.
    RunUntil(Shown("ErrorText"));
    LookAt("hand_over_dialog");

    const std::string code = Issue();
    LookAt("hand_over_dialog_result");
    Tap("CopyButton");
    // The dialog copies the three values with nothing between them, unlike the scene, which puts
    // each on a line with a label.
    EXPECT_EQ(Platform::Asked().clipboard, fmt::format("{}{}{}", GlobalMemoryData::Player().userId, code, password));

    Tap("Check/CloseButton");
    RunUntil(Gone("AccountMigration"));
    EXPECT_TRUE(PlayerMayAct());
}

} // namespace
} // namespace orvane::test
