// From the launch to the end of the first load, and all that may hold a player at the title.

#include "engine/base/Clock.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/net/HttpClient.h"
#include "engine/platform/Platform.h"
#include "game/data/app/AppInfo.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/user/PlayerInfo.h"
#include "game/shell/flow/HttpErrorManager.h"
#include "game/ui/layers/LayerController.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Road.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;

// Each test begins at a launch, on a device that lacks a single archive. The journey keeps its
// server and device over a Restart, so tests can compare one start with the next.
class StartJourney : public testing::Test {
protected:
    StartJourney() { journey.WarmDevice("ab/loading/loading.ab"); } // One download shows as much as all.

    // Counts from the beginning of the test, restarts included, so a test that restarts compares
    // with an earlier count.
    int Calls(std::string_view part) { return CountCalls(journey.Server(), part); }

    // Once its dialog has appeared.
    static void LookAt(std::string words, std::string_view picture) {
        RunUntil(Reads(std::move(words)));
        // Gives the dialog time to finish its fade before the picture is taken.
        StepSeconds(0.5);
        Picture(picture);
    }

    Journey journey;
};

TEST_F(StartJourney, TheFirstStartAsksForTheTermsLogsInAndDownloads) {
    journey.Server().SetTermsVersion(3);
    RunUntil(Shown("Logo"));
    LookAt("規約を確認", "title_terms");
    EXPECT_EQ(Calls("terms.html"), 1);
    EXPECT_FALSE(Shown("Start/Group"));

    TapLabel("同意しない");
    // The first dialog must be gone before the next wait, or its own words would satisfy that wait
    // at once.
    RunUntil(Gone("CommonDialogWebView"));
    RunUntil(Reads("規約を確認"));
    EXPECT_EQ(AppLocalSettings::VersionOfAgreeTerms(), "");

    TapLabel("規約を確認");
    RunUntil(TitleIsOpen());
    EXPECT_EQ(AppLocalSettings::VersionOfAgreeTerms(), "3");
    EXPECT_TRUE(Reads("Version " + AppInfo::ClientVersion()));
    StepSeconds(3);
    Picture("title");

    Tap("Start/Group");
    RunUntil(Reads("リソースをダウンロードしています"));
    RunUntil(Scene("LoginBonusScene"));

    std::vector<std::string> calls = journey.Server().Calls();
    std::erase_if(calls, [](const std::string& path) { return path.contains('.'); }); // Files.
    calls.resize(10); // The next scene may have begun its own.
    // The order counts too. Had there been fewer than ten calls, the resize would have filled up
    // with empty names and the comparison would fail.
    EXPECT_THAT(calls, ElementsAre("title/get", "account/login", "mypage/get", "master/get", "system/get_loading",
                                   "character/get", "guardian/get", "party/get", "weapon/get", "item/get"));
    EXPECT_GT(Calls(".ab"), 0);
    EXPECT_EQ(GlobalMemoryData::Player().Name(), "旅人");
}

TEST_F(StartJourney, TheSecondStartNeedsNoTermsAndNoDownload) {
    PlayThroughFirstLoad();
    const std::int64_t userId = GlobalMemoryData::Player().userId;
    const int downloads = Calls(".ab");

    journey.Restart();
    RunUntil(TitleIsOpen());
    StartFromTitle();

    EXPECT_EQ(Calls(".ab"), downloads);
    EXPECT_EQ(GlobalMemoryData::Player().userId, userId);
}

TEST_F(StartJourney, TheWayBackToTheTitleLogsInAgain) {
    PlayThroughFirstLoad();
    // This way back ends the session, hence the second login below. A visit to the title from the
    // menu keeps the session, as the next test shows.
    HttpErrorManager::BackToTitleScene();
    RunUntil(TitleIsOpen());
    StartFromTitle();

    EXPECT_EQ(Calls("account/login"), 2);
    EXPECT_EQ(Calls("resource_version"), 1);
}

TEST_F(StartJourney, TheSessionOutlastsAVisitToTheTitleFromTheMenu) {
    WalkHome();
    const std::string token = GlobalMemoryData::AccessToken();
    LeaveHomeForTitle();
    EXPECT_EQ(GlobalMemoryData::AccessToken(), token);

    WalkHome();
    EXPECT_EQ(Calls("account/login"), 1);
}

// Only a plain number from 12 upwards counts. 11 is too old, 12a has a letter behind it, -1 is
// negative, and 99999999999 is too large for 32 bits.
TEST_F(StartJourney, OnlyAnAgreementToTheseTermsOrLaterOnesCounts) {
    journey.Server().SetTermsVersion(12);
    const std::pair<const char*, bool> cases[] = {{"12", true},   {"13", true},  {"11", false},
                                                  {"12a", false}, {"-1", false}, {"99999999999", false}};
    for (const auto& [stored, counts] : cases) {
        AppLocalSettings::SetVersionOfAgreeTerms(stored);
        journey.Restart("TitleScene");
        // Waiting for either outcome lets a wrong decision fail at the comparison, which names the
        // stored text, instead of in an endless wait.
        RunUntil({"the title has decided", [] { return TitleIsOpen() || Reads("規約を確認"); }});
        EXPECT_EQ(bool(TitleIsOpen()), counts) << stored;
    }
}

TEST_F(StartJourney, MaintenanceHoldsThePlayerUntilItIsOver) {
    // This is 02:40 UTC on 14 July 2017, which the dialog below shows as 11:40, the time in Japan.
    journey.Server().SetTime(1500000000);
    journey.Server().SetMaintenance(true);
    journey.Server().SetNewVersion("9.0.0"); // Maintenance comes first.
    LookAt("開始時刻：2017 7/14 11:40", "title_maintenance");

    TapLabel("お知らせ");
    Tap("CommonDialogWebView/CloseButton");
    // Closing the news leads back to the maintenance dialog, and by then the title has asked the
    // server twice.
    RunUntil(Reads("メンテナンス中です"));
    EXPECT_EQ(Calls("news.html"), 1);
    EXPECT_EQ(Calls("title/get"), 2);

    journey.Server().SetMaintenance(false);
    // The new version has to go as well, or the request to update would hold the player next.
    journey.Server().SetNewVersion(AppInfo::ClientVersion());
    TapLabel("OK");
    PlayThroughFirstLoad();
}

TEST_F(StartJourney, MaintenanceThatBeginsOnTheOpenTitleIsToldAtTheTap) {
    PlayToTitle();
    // Only now, with the title already open, so it is the tap that runs into the maintenance.
    journey.Server().SetMaintenance(true);
    const ExpectedError refused("Fatal");
    Tap("Start/Group");
    RunUntil(Reads("メンテナンス中です"));
    EXPECT_FALSE(GlobalMemoryData::IsLogin());
}

TEST_F(StartJourney, AnOldClientGetsNoFurtherThanTheNews) {
    journey.Server().SetNewVersion("1.1.0");
    LookAt("バージョン更新のお願い", "title_version_up");

    Tap("YesButton"); // The store's, which is greyed.
    TapLabel("お知らせ");
    StepSeconds(1);

    // Exactly one address: the news opened its page, and the greyed button opened nothing.
    EXPECT_THAT(Platform::Asked().openedUrls, ElementsAre(testing::HasSubstr("pages/news.html")));
    EXPECT_TRUE(Reads("バージョン更新のお願い"));
    // The news has neither closed the dialog nor put a second one on top.
    EXPECT_EQ(LayerController::DialogCount(), 1);
    EXPECT_FALSE(Shown("Start/Group"));
}

TEST_F(StartJourney, AFirstStartOfflineShowsNoEmptyTerms) {
    const ExpectedError timedOut("onHttpComplete");
    HttpClient::TimeOutNext("title/get");
    LookAt("接続できません", "title_no_connection");
    EXPECT_FALSE(Reads("規約を確認"));

    // After OK the client pauses for 5 seconds before it asks again, and the server then takes 3
    // to answer, so the terms may appear 8 seconds after the tap at the earliest.
    constexpr double pause = 5, answerTime = 3;
    journey.SlowDown(answerTime);
    TapLabel("OK");
    const double tapped = Clock::RealTime();
    RunUntil(Reads("通信中…"));
    {
        // Looks at every step, not just at the end. The hook goes with this block, before the
        // message may rightly disappear.
        const StepHook watch([](double) { EXPECT_TRUE(Reads("通信中…")) << "it blinks"; });
        // Runs up to 7.5 seconds after the tap, half a second before the answer is due.
        // Subtracting the present time leaves out what the waits above have already used.
        StepSeconds(tapped + pause + answerTime - 0.5 - Clock::RealTime());
    }
    Picture("title_asks_again");
    RunUntil(Reads("規約を確認"));
    EXPECT_GE(Clock::RealTime() - tapped, pause + answerTime);
}

TEST_F(StartJourney, WhoHasAgreedGetsInWithoutTheTitlesAnswer) {
    // This first visit stores the agreement, without which a failed request would not let the
    // player in.
    PlayToTitle();
    const ExpectedError broken("onHttpComplete");
    for (const Failure failure : {Failure::Refused, Failure::ClosedConnection}) {
        journey.Restart();
        journey.Server().FailNext("title/get", failure);
        RunUntil(TitleIsOpen());
    }
    StartFromTitle();
}

TEST_F(StartJourney, SupportIsWithinReachThoughTheTitlesRequestFailed) {
    PlayToTitle();
    const FailuresMayCome inTheLog;
    // Spoils one title/get at a time, so it is called anew for each request that is to fail.
    const auto fail = [this] { journey.Server().FailNext("title/get", Failure::ClosedConnection); };
    journey.Restart();
    fail();
    RunUntil(TitleIsOpen());
    Tap("btn_Sup");
    // With no answer from the launch, opening a page asks title/get again. This second failure is
    // told to the player, and the next tap gets through.
    fail();
    Tap("InquiryButton");
    RunUntil(Reads("通信エラーが発生しました"));
    TapLabel("OK");
    Tap("InquiryButton");
    RunUntil({"the page is fetched", [this] { return Calls("inquiry.html") == 1; }});

    journey.Restart();
    fail();
    WalkHome();
    Tap("MenuButton");
    // The terms were already fetched on the first visit, so only a rise in the count proves
    // anything here.
    const int readSoFar = Calls("terms.html");
    Tap("TermsOfServiceButton");
    RunUntil({"the page is fetched", [&] { return Calls("terms.html") > readSoFar; }});

    journey.Restart();
    fail();
    WalkHome();
    Tap("NoticeButton");
    RunUntil({"the page is fetched", [this] { return Calls("news.html") == 1; }});
}

TEST_F(StartJourney, ARefusalOnTheTitleIsToldInTheServersWords) {
    const auto hearWhy = [] {
        RunUntil(Reads("処理に失敗しました。"));
        TapLabel("OK");
    };
    journey.Server().FailNext("title/get", Failure::Refused);
    hearWhy();
    PlayToTitle();
    // One tap sends both requests, the login first. The first round stops at the login; the second
    // gets past it and stops at mypage/get. Each time the title must open again for another try.
    for (const char* path : {"account/login", "mypage/get"}) {
        journey.Server().FailNext(path, Failure::Refused);
        Tap("Start/Group");
        hearWhy();
        RunUntil(TitleIsOpen());
    }
    StartFromTitle();
}

TEST_F(StartJourney, LostSettingsAreToldAndTheAccountStays) {
    PlayThroughFirstLoad();
    const std::int64_t userId = GlobalMemoryData::Player().userId;

    const ExpectedError unreadable("settings.json");
    // A lone brace is not valid JSON, so the next start cannot read its settings.
    ASSERT_TRUE(Files::Write(Service<Folders>().persistent / "settings.json", "{"));
    journey.Restart();
    LookAt("初期設定ではじめます", "title_lost_settings");
    TapLabel("OK");
    PlayThroughFirstLoad();
    // The same id shows that the account does not hang on the settings file.
    EXPECT_EQ(GlobalMemoryData::Player().userId, userId);
}

} // namespace
} // namespace orvane::test
