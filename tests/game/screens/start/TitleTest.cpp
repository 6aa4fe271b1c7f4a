/*
 * Plays the title screen of a running game by taps and waits, then checks the calls that reached
 * the test server, the texts shown and the files left behind. The fixture brings its game to the
 * open title before a test begins. A test then prepares a failure or changes a folder, acts, and
 * runs the game until a text or a state appears. Server calls add up over restarts and failed
 * logins within a test, so a test expects either a total or the difference from an earlier count.
 * The maintenance text is checked alone, without a game.
 */
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/platform/Platform.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/settings/DeviceIdentifier.h"
#include "game/data/settings/OperatorSettings.h"
#include "game/data/user/PlayerInfo.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/start/title/TitleStates.h"
#include "game/server/records/Envelope.h"
#include "game/server/requests/AccountRequests.h"
#include "game/ui/Button.h"
#include "game/ui/layers/LayerController.h"
#include "tests/sample/server/ServerClient.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Road.h"

#include <gmock/gmock.h>
#include <linux/capability.h>
#include <sys/syscall.h>
#include <unistd.h>

namespace orvane::test {
namespace {

using testing::EndsWith;

// While it lives, this thread and those that it begins cannot delete the folder's files, not even as root.
class WriteProtection {
public:
    // The folder must exist by now, since setting the permissions of a missing path throws.
    explicit WriteProtection(std::filesystem::path folder) : folder(std::move(folder)) { Protect(true); }
    ~WriteProtection() { Protect(false); }

private:
    // Takes two locks off or puts them on together: the folder's write bit, which stops ordinary
    // users, and the capability by which root passes over such bits.
    void Protect(bool on) {
        using enum std::filesystem::perms;
        // Deleting a file needs write permission on its folder, not on the file itself. Read and
        // execute stay, so the folder can still be listed and entered.
        permissions(folder, on ? owner_read | owner_exec : owner_all);

        // A pid of 0 means the calling thread. Version 3 of the interface spreads the capabilities
        // over several 32-bit elements, hence the array below.
        __user_cap_header_struct thisThread{_LINUX_CAPABILITY_VERSION_3, 0};
        __user_cap_data_struct rights[_LINUX_CAPABILITY_U32S_3]{};
        syscall(SYS_capget, &thisThread, rights);
        // Lowers just the effective set. The permitted set keeps the capability, and that is what
        // lets the destructor raise it again. A user without capabilities has an empty permitted
        // set, so nothing changes for him.
        rights[0].effective = rights[0].permitted & ~(on ? CAP_TO_MASK(CAP_DAC_OVERRIDE) : 0);
        syscall(SYS_capset, &thisThread, rights);
    }

    std::filesystem::path folder;
};

class Title : public testing::Test {
protected:
    void SetUp() override { PlayToTitle(); }
    int Calls(std::string_view part) { return CountCalls(journey.Server(), part); }

    // Fills the cache and comes back.
    void PlayOnce() {
        // The restart keeps what this start has stored, so a later start downloads nothing more
        // until the cache is cleared.
        StartFromTitle();
        journey.Restart("TitleScene");
        PlayToTitle();
    }

    // Answers both questions, the delete button and then the yes. The message about the outcome is
    // left open, because its text differs between success and failure and the caller has to wait
    // for it or close it.
    static void ClearCache() {
        Tap("btn_Cache");
        TapLabel("削除する");
        TapLabel("はい");
    }

    Journey journey{"TitleScene"};
};

// The first member picks the text: with 1 the times are left out though both are given. With 2, a
// time of zero drops its line.
TEST(TitleNotice, MaintenanceNamesTheTimesThatWereAnnounced) {
    const auto text = [](api::Maintenance window) { return TitleInformState::MaintenanceText(window).PlainText(); };

    EXPECT_THAT(text({2, 0, 0}), EndsWith("今しばらくお待ちください。\n"));
    // 1500000000 is 2:40 in UTC and is shown nine hours later, as 11:40. The end lies 48300
    // seconds, or 13:25 hours, after it, which gives 1:05 on the next day.
    EXPECT_THAT(text({2, 1500000000, 0}), EndsWith("ください。\n\n開始時刻：2017 7/14 11:40"));
    EXPECT_THAT(text({2, 1500000000, 1500048300}), EndsWith("11:40\n終了時刻：2017 7/15 1:05"));
    EXPECT_THAT(text({1, 1500000000, 1500048300}), EndsWith("メンテ解除までお待ちください。"));
}

TEST_F(Title, ATapInTheFirstHalfSecondDoesNothing) {
    // A fresh title is needed, since the tap must fall just when the group appears.
    journey.Restart("TitleScene");
    RunUntil(Shown("Start/Group"));
    Tap(Vec2{});
    // Gives a login that was wrongly begun the time to reach the server before the count.
    StepSeconds(1);
    EXPECT_EQ(Calls("account/login"), 0);
}

TEST_F(Title, ADoubleTapLogsInOnce) {
    journey.WarmDevice();
    Tap(Vec2{});
    Tap(Vec2{});
    // The count waits for the end of the first load, so that a second login that comes late is
    // counted too.
    RunUntil(FirstLoadIsOver());
    EXPECT_EQ(Calls("account/login"), 1);
}

TEST_F(Title, ANewPlayerWhomTheDeviceCannotKeepIsToldAndNotLoggedIn) {
    const std::filesystem::path folder = Service<Folders>().persistent;
    const ExpectedError error(folder.string());
    Files::Remove(folder);
    // A link to a missing target stands where the folder was. Nothing can be written beneath it,
    // not even by root.
    std::filesystem::create_symlink("nowhere", folder);
    journey.Restart("TitleScene");
    for (int time = 0; time < 2; ++time) {
        RunUntil(Reads("空き容量を増やしてから"));
        StepSeconds(0.5);
        Picture("title_full_disk");
        // In the first round the link stays, so OK must lead to the same message again. In the
        // second it goes before the tap, and the new try succeeds.
        if (time == 1) std::filesystem::remove(folder);
        TapLabel("OK");
    }
    PlayToTitle();
    EXPECT_EQ(Calls("account/login"), 0);
    // The same identifier after a restart shows that it was really stored and not made anew.
    const std::string identifier = DeviceIdentifier::GetUniqueIdentifier();
    journey.Restart("TitleScene");
    EXPECT_EQ(DeviceIdentifier::GetUniqueIdentifier(), identifier);
}

TEST_F(Title, TheMusicPlaysOnWhenTheTitleOpensAgain) {
    const ExpectedError failed("Fatal");
    // The failure is just the way to make the title open a second time within one run.
    journey.Server().FailNext("account/login", Failure::Fatal);
    Tap("Start/Group");
    TapLabel("OK");
    RunUntil(TitleIsOpen());

    // Asking for music that is playing gives its handle. The pause before the retry alone is five seconds.
    EXPECT_GT(AppSound::PlayBgm(AppSound::bgm_title, "Title")->GetTime(), 5000);
}

// Or a first try that the line has held up would end the session of the second.
TEST_F(Title, ALoginWhoseAnswerWasLostIsTheSameCallAtTheNextTry) {
    const ExpectedError lost("onHttpComplete");
    TestServer& server = journey.Server();
    const std::int64_t firstTry = server.Time();
    // The login's time is compared below, so the clock is set to a value that the test knows
    // exactly.
    server.SetTime(firstTry);
    server.FailNext("account/login", Failure::ClosedConnection);
    Tap("Start/Group");
    TapLabel("OK");
    RunUntil(TitleIsOpen());

    // Without this minute, a second try that the server took for a new login would bear the same
    // time, and the last check could not tell them apart.
    server.AdvanceTime(60);
    StartFromTitle();
    EXPECT_EQ(Calls("account/login"), 2);
    EXPECT_EQ(journey.OnServer().lastLoginTime, firstTry);
}

TEST_F(Title, AfterALostLoginAndAHandOverTheFirstStartLeadsIntoTheNewAccount) {
    TestServer& server = journey.Server();
    ServerClient formerDevice(server.Port(), "former device");
    formerDevice.Login();
    const std::string code =
        formerDevice.Ask(api::AccountMigrationIssueRequest{{.migration_pass = "clockwork7"}}).migration_code;
    const ExpectedError lost("onHttpComplete");
    // Leaves behind a login that the next start could repeat. Repeated after the hand-over, it
    // would lead into the old account instead of the former device's.
    server.FailNext("account/login", Failure::ClosedConnection);
    Tap("Start/Group");
    TapLabel("OK");
    RunUntil(TitleIsOpen());

    World::Current().FindActive("btn_Data")->Get<Button>()->SetInteractable(true); // It waits for its release.
    Tap("btn_Data");
    StepSeconds(0.5);
    FillIn("Input_UserID", code);
    FillIn("Input_Password", "clockwork7");
    Tap("Inheriting/YesButton");
    RunUntil(Shown("Confirmation/YesButton"));
    Tap("Confirmation/YesButton");
    RunUntil(PlayerMayAct());
    StartFromTitle();
    EXPECT_EQ(GlobalMemoryData::Player().userId, formerDevice.userId);
}

// Two things could go wrong: the dialog opens all the same, or the tap falls through to the title
// behind the button and starts the game.
TEST_F(Title, TheGreyedHandOverButtonNeitherOpensNorStarts) {
    Tap("btn_Data");
    StepSeconds(1);
    EXPECT_EQ(LayerController::DialogCount(), 0);
    EXPECT_EQ(Calls("account/login"), 0);
}

TEST_F(Title, DialogsAndTheirButtonsSoundBeforeAnythingIsDownloaded) {
    // Counts the phrases that the group holds at this moment, so earlier sounds must have ended
    // and the count must follow close on the tap.
    const auto sounding = [](const char* group) {
        return CueSoundDriver::Get().Manager().PhrasesOfGroup(group).size();
    };
    StepSeconds(2); // The sounds of the terms have ended.

    Tap("btn_Sup");
    EXPECT_EQ(sounding("Dialog"), 1u);
    EXPECT_EQ(sounding("CommonButtonBase"), 0u); // The title plays this click itself, and once is enough.
    StepSeconds(1);
    Tap("NoButton");
    EXPECT_EQ(sounding("CommonButtonBase"), 1u);
}

TEST_F(Title, SupportLeadsToItsPagesAndStaysOpen) {
    Tap("btn_Sup");
    StepSeconds(1);
    Picture("title_support");

    const std::pair<const char*, const char*> pages[] = {
        {"NewsButton", "news.html"}, {"InquiryButton", "inquiry.html"}, {"TermsOfServiceButton", "terms.html"}};
    for (const auto& [button, page] : pages) {
        // The pages open inside the game and are fetched from the test server, so one more call
        // proves that the right one was asked for.
        const int before = Calls(page);
        Tap(button);
        Tap("CommonDialogWebView/CloseButton");
        EXPECT_EQ(Calls(page), before + 1) << page;
    }
    Tap("OfficialButton");
    // The official site goes to the platform instead. The list must hold this one address, so the
    // three pages before it may not have gone there.
    EXPECT_THAT(Platform::Asked().openedUrls, testing::ElementsAre(OperatorSettings::Get().officialSiteUrl));

    Tap("NoButton");
    journey.WarmDevice();
    StartFromTitle();
}

TEST_F(Title, TheCacheIsClearedOnlyAfterAYesAndTheAccountStays) {
    PlayOnce();
    const int downloads = Calls(".ab");

    Tap("btn_Cache");
    StepSeconds(1);
    Picture("title_cache");
    TapLabel("削除する");
    // The no comes at the second question, after the delete button, and must still leave the cache
    // whole.
    TapLabel("いいえ");
    TapLabel("キャンセル");
    StartFromTitle();
    EXPECT_EQ(Calls(".ab"), downloads);
    const std::int64_t userId = GlobalMemoryData::Player().userId;

    // The start above has left the title, so the game is begun again to reach the cache button.
    journey.Restart("TitleScene");
    PlayToTitle();
    ClearCache();
    RunUntil(Reads("キャッシュクリアを完了しました。"));
    TapLabel("OK");
    StartFromTitle();
    // The total counts both fetches: if the first start loaded 30 files, it stays 30 after the no
    // and is 60 after the yes.
    EXPECT_EQ(Calls(".ab"), 2 * downloads);
    EXPECT_EQ(GlobalMemoryData::Player().userId, userId);
}

// The game is not restarted between the clear and the next walk. How much it fetches again is left
// open; it must just be more than nothing.
TEST_F(Title, AfterAClearInTheMiddleOfARunTheGameFetchesWhatItNeeds) {
    journey.WarmDevice();
    WalkHome();
    LeaveHomeForTitle();
    const int downloads = Calls(".ab");
    ClearCache();
    TapLabel("OK");
    WalkHome();
    EXPECT_GT(Calls(".ab"), downloads);
}

TEST_F(Title, FilesThatCouldNotBeDeletedAreNoSuccess) {
    const std::filesystem::path folder = Service<Folders>().cache / "protected";
    ASSERT_TRUE(Files::Write(folder / "stays", "bytes"));
    // Stands after the write, which it would forbid, and before the restart, so that threads begun
    // from here on inherit the lowered rights.
    const WriteProtection protection(folder);
    journey.Restart("TitleScene");
    PlayToTitle();

    ClearCache();
    RunUntil(Reads("1件のキャッシュデータを削除できませんでした。"));
    EXPECT_FALSE(Reads("完了しました"));
}

} // namespace
} // namespace orvane::test
