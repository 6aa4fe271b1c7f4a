/*
 * Drives the first load from launch to the login bonus and checks what it requests, what it stores
 * and how it recovers. The fixture launches the game against a test server whose next answers can
 * be amended or made to fail, and which counts the calls it gets. Tests then wait for a scene or a
 * text, answer dialogs, and read the global stores. Further tests cover what surrounds the load:
 * the illustrations and headers of scenes, the spreading of downloads over frames, and the bulk
 * download. A failure or change of answer has to be queued before the request it is meant for.
 */
#include "game/screens/start/initload/InitLoadSceneController.h"

#include "engine/data/Folders.h"
#include "engine/net/HttpClient.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/battle/BattleParameter.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/settings/DeviceIdentifier.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/resource/ResourceLoader.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/screens/start/initload/InitLoadStates.h"
#include "game/shell/flow/HttpErrorManager.h"
#include "game/ui/layers/LayerController.h"
#include "game/waiting/download/BunchDownloadDialog.h"
#include "tests/game/shell/ShellTest.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Journey.h"

namespace orvane::test {
namespace {

using Trigger = SceneFlow::Trigger;

class InitLoadTest : public ShellTest {
protected:
    // One download shows as much as all, which only a few of these tests need.
    static void WarmDevice() { Journey::WarmDevice("ab/loading/loading.ab"); }
    // A failed ASSERT leaves just this helper; the test that called it runs on.
    void LoadOnce() {
        WarmDevice();
        Launch("InitLoadScene");
        ASSERT_TRUE(RunsInto("LoginBonusScene"));
    }
    // Loads a second time within the same world, so whatever the first load left in memory is
    // still there.
    static void LoadAgain() {
        HttpErrorManager::BackToTitleScene();
        LoadFromTitle();
    }
    // Expects the way to the title to be under way already, for instance after the button of an
    // error dialog.
    static void LoadFromTitle() {
        ASSERT_TRUE(RunsInto("TitleScene"));
        WarmDevice();
        Screen().ChangeScene(Trigger::InitLoad);
        ASSERT_TRUE(RunsInto("LoginBonusScene"));
    }
    // Closes the cover at once and changes the scene without the flow's triggers. It does not wait
    // for the scene to arrive.
    static void JumpTo(std::string scene) {
        LayerController::SceneFadeOut(true);
        SceneSwitcher::ChangeScene(scene);
    }
};

// The device is not warmed here, so that the whole download takes place and can be counted.
TEST_F(InitLoadTest, FillsTheStoresOneRequestAfterAnother) {
    Launch("InitLoadScene");
    RunUntil(Reads("リソースをダウンロードしています"));
    Step(4);
    Picture("first-load-download");
    ASSERT_TRUE(RunsInto("LoginBonusScene"));
    EXPECT_EQ(CallsOf("_voice.ab"), 6); // Each hero has two archives of the same voice.
    for (const std::string path : {"ab/unit/ch/garo_voice.ab", "ab/unit/ch/garo_2_voice.ab"})
        EXPECT_TRUE(ResourceLoader::Global().ExistLocalStorage({.archiveFilePath = path})) << path;

    std::vector<std::string> calls = server.Calls();
    // Archives and the version list are fetched from android/ paths. With those gone, the
    // remaining requests can be compared in their exact order.
    std::erase_if(calls, [](const std::string& path) { return path.contains("android/"); });
    EXPECT_EQ(calls,
              (std::vector<std::string>{"account/login", "mypage/get", "master/get", "system/get_loading",
                                        "character/get", "guardian/get", "party/get", "weapon/get", "item/get"}));
    EXPECT_TRUE(GlobalMemoryData::IsLogin());
    EXPECT_EQ(AppLocalSettings::UserId(), GlobalMemoryData::Player().userId);
    EXPECT_GT(GlobalMemoryData::Player().header.rank, 0);
    EXPECT_FALSE(UserContainer::GetCharacterList().empty());
    EXPECT_FALSE(UserContainer::GetGuardianList().empty());
    EXPECT_TRUE(UserContainer::GetParty(1));
    EXPECT_GT(UserContainer::WeaponUpperLimit(), 0);
    EXPECT_EQ(BattleParameter::GetParameter(BattleParameter::EditParameterName::AccelModeAnimeTimeScale), "1.5");
}

TEST_F(InitLoadTest, ARestartDownloadsNothingAndASecondLoadDoesNotEvenAsk) {
    LoadOnce();
    // The server's count runs on over the restart, so an unchanged number at the end proves that
    // neither later load fetched an archive.
    const int downloads = CallsOf(".ab");
    const std::int64_t userId = GlobalMemoryData::Player().userId;
    EXPECT_GT(downloads, 0);

    RestartWorld();
    LoadOnce();
    LoadAgain();
    EXPECT_EQ(CallsOf(".ab"), downloads);
    // The first load and the one after the restart ask once each; the load by way of the title
    // does not ask.
    EXPECT_EQ(CallsOf("resource_version.json"), 2);
    EXPECT_EQ(GlobalMemoryData::Player().userId, userId);
}

TEST_F(InitLoadTest, TellsOfFilesThatTheDeviceCannotKeepAndGoesOn) {
    const auto folder = Service<Folders>().cache / "cache/ab/loading";
    std::filesystem::create_directories(folder.parent_path());
    // A link to a missing target takes the folder's place, so the files arrive but cannot be
    // written below it. The parent folder has to exist before the link can be created.
    std::filesystem::create_symlink("nowhere", folder);
    const ExpectedError error("cache/ab/loading");
    Launch("InitLoadScene");
    RunUntil(Reads("2件のデータを保存できませんでした。"));
    StepSeconds(0.5);
    Picture("first-load-lost-files");
    Answer("空き容量をご確認ください", "OK");
    ASSERT_TRUE(RunsInto("LoginBonusScene"));
}

TEST_F(InitLoadTest, OnlyAnUnfinishedTutorialLeadsThroughItsScene) {
    LaunchInto("TitleScene");
    // A missing tutorial counts as finished, just like one whose end flag is set.
    for (const char* members : {R"({"tutorial": null})", R"({"tutorial": {"end_flag": true}})"}) {
        server.AmendNext("account/login", members);
        LoadAgain();
        // The scene left last is the loading scene itself, so no tutorial scene came in between.
        EXPECT_EQ(SceneBaseController::DestroySceneName(), "InitLoadScene") << members;
    }
    server.AmendNext("account/login", R"({"tutorial": {"end_flag": false}})");
    // LoadAgain would not do here, as it insists on reaching the login bonus.
    HttpErrorManager::BackToTitleScene();
    ASSERT_TRUE(RunsInto("TitleScene"));
    Screen().ChangeScene(Trigger::InitLoad);
    RunUntil(Scene("TutorialScene"));
}

TEST_F(InitLoadTest, ALoginWithoutAnAccountIsNoLogin) {
    // The answer arrives without an error but has an empty account. The load must stop there,
    // which the absent mypage/get confirms.
    server.AmendNext("account/login", R"({"account": {}})");
    Launch("InitLoadScene");
    RunUntil(Reads("エラーが発生しました"));
    EXPECT_FALSE(GlobalMemoryData::IsLogin());
    EXPECT_EQ(CallsOf("mypage/get"), 0);

    // Queued before the dialog is answered, since that answer leads to the next login. The 0 of
    // setting type 2 has to arrive in PvpResult.
    server.AmendNext("account/login", R"({"setting_list": [{"setting_type": 2, "setting_value": 0}]})");
    Answer("エラーが発生しました", "タイトルへ");
    LoadFromTitle();
    EXPECT_EQ(OptionSetting::GetPush().PvpResult, 0);
}

TEST_F(InitLoadTest, NothingThatTheServerNoLongerSendsComesBack) {
    LoadOnce();
    // This item exists in the client's store and not on the server. The second load has to replace
    // the store; merging the answer into it would keep the item.
    UserContainer::SetUserItem({.user_item_id = 987654});
    LoadAgain();
    EXPECT_FALSE(UserContainer::GetUserItem(987654));
}

TEST_F(InitLoadTest, ClearedTutorialsAndPushSwitchesStayWithTheirAccount) {
    LoadOnce();
    // The pointer is used across all the loads below, so the manager has to stay the same object
    // and change just its content.
    ProgressTutorialManager* progress = &GlobalMemoryData::TutorialManager()->Progress();
    progress->SetTutorialClear(10005);
    LoadAgain();
    EXPECT_TRUE(progress->CheckTutorialClear(10005));

    // Tutorial 10008 is written to the local settings and 10005 is held in memory, so both places
    // are tested for leftovers.
    AppLocalSettings::SaveTutorialProgress({{10008}});
    OptionSetting::SetPush({.Stamina = 0, .Notice = 0});
    // With a new device id the next login is for another account, which must not inherit the
    // tutorials of the first.
    DeviceIdentifier::CreateDeviceId();
    server.AmendNext("account/login", R"({"setting_list": []})");
    LoadAgain();
    // Stamina keeps the 0 that was set before, while Notice is back at 1, as the empty setting
    // list says nothing about either.
    EXPECT_EQ(std::pair(OptionSetting::GetPush().Stamina, OptionSetting::GetPush().Notice), std::pair(0, 1));
    LoadAgain(); // By now the server would have handed back what it was told.
    EXPECT_FALSE(progress->CheckTutorialClear(10005));
    EXPECT_FALSE(progress->CheckTutorialClear(10008));
}

TEST_F(InitLoadTest, ASecondLoginCarriesNoTutorialsOfTheFirst) {
    LoadOnce();
    GlobalMemoryData::TutorialManager()->Progress().SetTutorialClear(10005);
    Owner listener;
    std::vector<bool> carriesIds;
    // Notes for each request whether its body holds the id 10005 before an encoded closing
    // bracket. Comparing the whole list afterwards also proves that there were exactly two
    // requests.
    HttpClient::Started().Connect(&listener,
                                  [&](const HttpCall& call) { carriesIds.push_back(call.body.contains("10005%5D")); });

    // The login state is run by itself below, without the rest of the load, so no other state adds
    // requests.
    GlobalMemoryData::SetTitleScenePassed(false);
    auto& login = Screen().StateMachine().Add<InitLoadLoginState>();
    Screen().StateMachine().SetDefaultState(login);
    ASSERT_TRUE(StepUntil([&] { return login.IsFinished(); }));
    EXPECT_EQ(carriesIds, (std::vector{false, true})); // The login, then the header's values.
}

TEST_F(InitLoadTest, OnTheTitleEveryTroubleWithTheLoginIsReported) {
    const ExpectedError fatal("Fatal"), transport("onHttpComplete");
    LaunchInto("TitleScene");
    auto& login = Screen().StateMachine().Add<InitLoadLoginState>();
    // Six runs on one state: each of the two requests fails in three ways. When mypage/get is the
    // one to fail, account/login has succeeded before it.
    for (const char* path : {"account/login", "mypage/get"}) {
        for (const Failure failure : {Failure::Refused, Failure::Fatal, Failure::ClosedConnection}) {
            const bool isRefused = failure == Failure::Refused;
            server.FailNext(path, failure);
            // Setting the default state again starts the same state anew for each run.
            Screen().StateMachine().SetDefaultState(login);
            // A refusal shows a dialog that has to be answered before the state can finish. The
            // other failures finish without one and give the result Inform.
            if (isRefused) Answer("処理に失敗しました。", "OK");
            ASSERT_TRUE(StepUntil([&] { return login.IsFinished(); })) << path;
            EXPECT_EQ(login.Result(), isRefused ? "Refused" : "Inform") << path;
            // A dialog left open here would lie over the next run.
            EXPECT_EQ(LayerController::DialogCount() + LayerController::ErrorDialogCount(), 0);
        }
    }
}

TEST_F(InitLoadTest, AnUnreadableVersionListLeadsBackToTheTitle) {
    server.FailNext("android/resource_version.json", Failure::BrokenJson);
    Launch("InitLoadScene");
    RunUntil(Reads("データを確認できませんでした"));
    StepSeconds(0.5);
    Picture("first-load-no-list");
    Answer("エラー", "タイトルへ");
    EXPECT_FALSE(InitLoadSceneController::IsLoadComplete());
    // The failure was meant for one request, so the same world must now be able to load in full.
    LoadFromTitle();
}

TEST_F(InitLoadTest, AFailedStepIsRetriedAndNeverTakenForAnEmptyAnswer) {
    const ExpectedError fatal("Fatal"), transport("onHttpComplete");
    // Listed in the order in which the load meets them, as the answers below follow the same
    // order. master/get stands here twice: the retry after its refusal runs into the second
    // failure.
    const std::pair<const char*, Failure> troubles[] = {{"android/ab/loading/loading.ab", Failure::Fatal},
                                                        {"account/login", Failure::Refused},
                                                        {"master/get", Failure::Refused},
                                                        {"master/get", Failure::Fatal},
                                                        {"item/get", Failure::ClosedConnection}};
    for (const auto& [path, failure] : troubles) server.FailNext(path, failure);
    WarmDevice();
    Launch("InitLoadScene");
    for (const auto& trouble : troubles) {
        SCOPED_TRACE(trouble.first);
        Answer("エラー", "リトライする");
    }
    ASSERT_TRUE(RunsInto("LoginBonusScene"));
    // The load must not go on with empty stores after a failure, so the data of the retried steps
    // has to be there.
    EXPECT_FALSE(UserContainer::GetCharacterList().empty());
    EXPECT_TRUE(MasterContainer::GetSynopsisMaster(1));
}

TEST_F(InitLoadTest, GoingToTheTitleInTheMiddleOfTheDownloadSpoilsNoLaterLoad) {
    const ExpectedError expected("onHttpComplete");
    server.FailNext("android/ab/loading/loading.ab", Failure::Fatal);
    WarmDevice();
    Launch("InitLoadScene");
    // Leaves for the title instead of retrying, while the load is still unfinished. The next load
    // must not take the broken one for complete, which the master data shows.
    Answer("通信エラー", "タイトルへ");
    LoadFromTitle();
    EXPECT_TRUE(MasterContainer::GetSynopsisMaster(1));
}

TEST_F(InitLoadTest, EachSceneGetsItsIllustration) {
    LoadOnce();
    // Names the first illustration panel that is active on the cover ten frames after the jump, or
    // none. The game is left in the scene it was sent to, so the order of the calls matters below.
    const auto illustrationOf = [](std::string scene) -> std::string {
        JumpTo(scene);
        Step(10);
        const Handle<Node> cover = World::Current().Overlays().Find("Loading/Load");
        for (const char* panel : {"SummaryPanel", "TipsPanel", "AdsPanel"})
            if (cover->Find(panel)->IsActiveInTree()) return panel;
        return "none";
    };
    // Without tips or banners there is nothing to show, which makes the later results the effect
    // of the data set here.
    EXPECT_EQ(illustrationOf("QuestScene") + illustrationOf("PartyScene"), "nonenone") << "the sample's covers hold up";

    MasterContainer::SetTipsMaster({.no = 1, .text = "急がばまわれ。"});
    MasterContainer::SetLoadingInfo({{.image_url = "banners/summon.png"}});
    EXPECT_EQ(illustrationOf("QuestScene"), "TipsPanel");
    EXPECT_EQ(illustrationOf("PartyScene"), "AdsPanel");
    Picture("loading-banner");
    // The quest map gets no illustration when it is entered from the party scene, though tips are
    // available. Coming from the helper selection it does, so the call in between serves only to
    // change the scene that is left.
    EXPECT_EQ(illustrationOf("QuestMapScene"), "none");
    illustrationOf("RentalUnitSelectScene");
    EXPECT_EQ(illustrationOf("QuestMapScene"), "TipsPanel");

    // With a synopsis set, the summary takes the place of the tip on the same way into the quest
    // map.
    MapShareData::SetNowLoading(MakeShared<api::NowLoading>(api::NowLoading{.synopsis_id = 2}));
    illustrationOf("RentalUnitSelectScene");
    EXPECT_EQ(illustrationOf("QuestMapScene"), "SummaryPanel");

    const Owner listener;
    double timeout = 0;
    HttpClient::Started().Connect(&listener, [&](const HttpCall& call) { timeout = call.timeout; });
    // The banner's request runs out of time. The cover then goes without a picture, and the scene
    // must open all the same.
    HttpClient::TimeOutNext(".png");
    EXPECT_EQ(illustrationOf("PartyScene"), "none");
    // The banner is given 5 seconds, so a slow picture cannot hold up the scene for long.
    EXPECT_EQ(timeout, 5);
    EXPECT_TRUE(RunsInto("PartyScene"));
}

TEST_F(InitLoadTest, EachSceneGetsItsKindOfHeader) {
    LoadOnce();
    // Lists the visible header parts in a fixed order, each followed by a space, which explains
    // the trailing spaces in the expected strings. It waits for the scene first, as the header
    // belongs to the scene that has arrived.
    const auto headerOf = [](std::string scene) {
        JumpTo(scene);
        EXPECT_TRUE(RunsInto(scene));
        std::string shown;
        for (const char* part : {"BackButton", "UserInfoArea", "MenuButton"})
            if (Shown(part)) shown += fmt::format("{} ", part);
        return shown;
    };
    EXPECT_EQ(headerOf("MyPageScene"), "UserInfoArea MenuButton ");
    EXPECT_EQ(headerOf("QuestResultScene"), "UserInfoArea ");
    EXPECT_EQ(headerOf("RentalUnitSelectScene"), "BackButton MenuButton ");
    EXPECT_TRUE(Reads("ヘルパー選択"));
    EXPECT_EQ(headerOf("LoginBonusScene"), "");
}

TEST_F(InitLoadTest, ASceneThatIsLeftWhileItsIllustrationLoadsNeverStartsNorEnds) {
    LoadOnce();
    MasterContainer::SetLoadingInfo({{.image_url = "banners/summon.png"}});
    JumpTo("PartyScene");
    // Cleared after the jump, so that the diary holds what happens from here on and nothing of the
    // first load.
    PlainSceneController::Diary().clear();
    // One frame gets the change to the party scene going before it is called off.
    Step();
    HttpErrorManager::BackToTitleScene();
    ASSERT_TRUE(RunsInto("TitleScene"));
    // The title's start is the sole entry: the party scene was neither started nor ended.
    EXPECT_EQ(PlainSceneController::Diary(), std::vector<std::string>{"start TitleScene"});
}

TEST_F(InitLoadTest, TheDownloaderSpreadsItsLoadsOverFrames) {
    LaunchInto("MyPageScene");
    auto& downloader = Node::Create("Downloader").Add<ResourceDownloader>();
    ResourceVersionList list;
    for (const std::string& path : AllArchives())
        if (!path.starts_with("ab/builtin/")) list.files.push_back({.file = path, .version = 1});
    // Cuts the list to 25. With fewer archives at hand, resize would fill it up with empty
    // entries.
    list.files.resize(25);
    downloader.SetResourceVersionList(list);
    downloader.SetResourceVersionList(list); // A repeated path is loaded once.
    downloader.DownloadStart();
    // Twelve loads are registered at once and up to twelve more with each frame: 12, then 24, then
    // 25. That is why one step is not enough and the second completes the registration. Counting
    // the repeated list as well would take longer.
    EXPECT_EQ(ResourceLoader::Global().NumRequesting(), 12);
    Step();
    EXPECT_FALSE(downloader.IsRegistrationComplete());
    Step();
    EXPECT_TRUE(downloader.IsRegistrationComplete());
    EXPECT_TRUE(StepUntil([&] { return downloader.IsComplete(); }));
}

TEST_F(InitLoadTest, TheBulkDownloadCanBeBrokenOffAndTakenUpAgain) {
    LaunchInto("MyPageScene");
    Screen().Start(BunchDownloadDialog::LoadAndOpenBunchDownloadDialog());
    RunUntil(Reads("ダウンロード開始しますか？"));
    StepSeconds(0.3);
    Picture("bulk-download-offer");
    TapLabel("ダウンロード開始");
    Step();
    Picture("bulk-download");
    TapLabel("中断する");
    // Checked right after the tap, without another frame: breaking off has to leave no request
    // open.
    EXPECT_TRUE(ResourceLoader::Global().IsLoadCompleted());

    // The second attempt fails at the version list, before any archive. Resuming has to fetch the
    // list again and carry on to the end.
    server.FailNext("android/resource_version.json", Failure::Fatal);
    TapLabel("ダウンロード開始");
    RunUntil(Reads("通信が途絶したため"));
    TapLabel("再開する");
    Answer("一括ダウンロードが完了しました", "OK");
    EXPECT_EQ(LayerController::DialogCount(), 0);
    // The archive must be on the device after the break, the failure and the resumption, not just
    // reported as complete.
    EXPECT_TRUE(ResourceLoader::Global().ExistLocalStorage({.archiveFilePath = "ab/loading/synopsis.ab"}));
}

} // namespace
} // namespace orvane::test
