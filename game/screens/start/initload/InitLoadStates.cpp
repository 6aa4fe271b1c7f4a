/*
 * Does the work of three load states: resources, login and data. Each is entered through OnStart,
 * and its Load routine awaits the steps in order and reports the outcome with SetResult. The
 * states hand results on through storage outside themselves: the login data, the master data and
 * the player's records. The name of a login call that is still open is kept outside too, so a
 * repeated attempt can go out under the same name.
 */
#include "game/screens/start/initload/InitLoadStates.h"

#include "engine/base/Log.h"
#include "engine/data/Record.h"
#include "engine/data/TextAsset.h"
#include "engine/scene/World.h"
#include "game/data/app/AppInfo.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/app/HandOver.h"
#include "game/data/battle/BattleParameter.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/settings/OptionSetting.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/StoreAnswers.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/start/initload/InitLoadSceneController.h"
#include "game/screens/tutorial/TutorialDirector.h"
#include "game/screens/tutorial/TutorialSceneController.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/AccountRequests.h"
#include "game/server/requests/ItemRequests.h"
#include "game/server/requests/MasterRequests.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/shell/download/DownloadDialog.h"
#include "game/shell/flow/BuiltinResourceManager.h"
#include "game/shell/flow/HttpErrorManager.h"
#include "game/shell/flow/SceneFlow.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/shell/push/NotificationManager.h"
#include "game/ui/CommonBadgeBase.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

// Every start fetches them anew, and the player should know why.
DialogNotice NoticeOfLostFiles(int count) {
    return {.title = "データの保存",
            .text = Format(Markup("{0}件のデータを保存できませんでした。\n端末の空き容量をご確認ください。"), count),
            .layer = DialogLayer::Error};
}

} // namespace

// Once a first load has been completed, the state reports at once, and neither the version list
// nor the shared archives are fetched again.
void InitLoadResourceState::OnStart() {
    if (InitLoadSceneController::IsLoadComplete())
        SetResult("Next");
    else
        Start(Load());
}

Routine InitLoadResourceState::Load() {
    if (!BuiltinResourceManager::IsDone()) co_await BuiltinResourceManager::LoadResources();
    // False means the dead end is already shown, so the routine ends without a result.
    if (!co_await InitResourceDownload()) co_return;
    co_await LoadSharedResources();
    SetResult("Next");
}

Task<bool> InitLoadResourceState::InitResourceDownload() {
    const Handle<DownloadDialog> dialog = DownloadDialog::Create();
    dialog->Show(DialogLayer::Error);
    dialog->SetMainText("リソースリストを取得しています");

    const auto list = co_await ResourceVersionList::Fetch();
    if (!list) {
        dialog->Remove();
        Log::Warn("resource_versionのエラー:{}", list.error());
        HttpErrorManager::ShowDeadEnd("エラー", list.error());
        co_return false;
    }
    Log::Debug("リストよめた");
    co_await Download(*list, dialog);
    dialog->Remove();
    co_await Seconds(1);
    Log::Debug("初期リソース一括DL終了");
    co_return true;
}

// Copies the downloader's progress into the dialog frame by frame. The downloader sits on a node
// of its own under the scene, which is destroyed here when it is done.
Routine InitLoadResourceState::Download(ResourceVersionList list, Handle<DownloadDialog> dialog) {
    const Handle<ResourceDownloader> downloader =
        SceneController().GetNode().AddChild("DlObject").Add<ResourceDownloader>();
    downloader->SetResourceVersionList(list);
    downloader->DownloadStart();
    dialog->SetMainText("リソースのチェックをしています");

    while (!downloader->IsComplete()) {
        if (downloader->IsRegistrationComplete()) dialog->SetMainText("リソースをダウンロードしています");
        dialog->SetProgress(downloader->GetProgress());
        co_await NextFrame();
    }
    dialog->SetProgress(1);
    // Has to be read while the downloader still exists; the count is used after its node is gone.
    const int lostFiles = downloader->LostFiles();
    downloader->GetNode().Destroy();
    Log::Debug("リソースよめました");
    // Awaited, so with 3 lost files the player sees the notice before the shared resources start
    // to load; with 0 there is no notice.
    if (lostFiles > 0) co_await Tell(NoticeOfLostFiles(lostFiles));
}

Routine InitLoadResourceState::LoadSharedResources() {
    constexpr auto source = AppAssetManager::LoadSource::AssetBundle;
    AppAssetManager::RegisterCatalog("CommonIcons", Archives::commonIcons, "Common", source);
    AppAssetManager::RegisterCatalog("CommonBg", Archives::background, "Common", source);
    AppAssetManager::RegisterCatalog("Effects", Archives::effects, "Common", source);
    AppAssetManager::LoadAll();
    // The loaders below start only when the registered catalogs are in. They run one after
    // another, and each is awaited before the state reports.
    co_await Until(AppAssetManager::IsLoaded);

    co_await CommonBadgeBase::LoadResource();
    co_await CommonNewIcon::LoadResource();
    co_await CommonHeader::LoadResource();
    co_await AppSound::LoadResource();
    co_await TutorialDirector::LoadResource();
}

namespace {

using LoginAnswer = api::AccountLoginRequest::ResponseParam;

// Until it is answered, or refused. After a hand-over the device logs another account in, which is another call.
struct OpenLogin {
    // Empty when no login is open; LogIn makes a new name then and otherwise uses this one again.
    std::string callName;
};

bool HasAccount(const LoginAnswer& answer) {
    return answer.account.user_id != 0;
}

void SaveLoginInfo(const LoginAnswer& answer) {
    // Returning here keeps the stored user id, so a later login by the same player is not taken
    // for a change of account.
    if (!HasAccount(answer)) return;
    const std::int64_t userId = answer.account.user_id;
    Tutorial& tutorial = *GlobalMemoryData::TutorialManager();
    // Compared with the stored id, which is replaced only further down. If 7 is stored and 9 logs
    // in, the progress, favourite and local settings of 7 are dropped; if 7 logs in again they
    // stay.
    if (userId != AppLocalSettings::UserId()) {
        tutorial.ForgetProgress();
        GlobalMemoryData::Player().favoriteCharacter = {};
        AppLocalSettings::ClearChangeUserLocalSettingsInfo();
        OptionSetting::SetPush({.Stamina = OptionSetting::GetPush().Stamina}); // The server keeps the others for each.
        OptionSetting::Save(); // The volumes suit the device, whoever plays.
    }

    GlobalMemoryData::Player().userId = userId;
    GlobalMemoryData::SetLogin(true);
    AppLocalSettings::SetUserId(userId);
    MapShareData::SetResumeInfo(MakeShared<api::AppResume>(answer.app_resume));
    PushSettings::SavePostData(answer.setting_list);
    // The fade-out state chooses between tutorial and login bonus by this value, so null has to
    // replace what an earlier account left.
    TutorialSceneController::SetTutorialInfo(answer.tutorial ? MakeShared<api::Tutorial>(*answer.tutorial) : nullptr);
    if (answer.tutorial) tutorial.SetProgressTutorial(*answer.tutorial);
}

// Only the server's own refusal has a code.
std::string EventOf(const Refusal& refusal) {
    return refusal.code ? "Refused" : "Inform";
}

void SaveHeader(const api::MypageGetRequest::ResponseParam& answer) {
    GlobalMemoryData::Player().SetHeaderUi(answer.header_ui);
}

} // namespace

void InitLoadLoginState::OnStart() {
    if (GlobalMemoryData::IsTitleScenePassed())
        SetResult("Next");
    else
        Start(Load());
}

Routine InitLoadLoginState::Load() {
    // This lock and the indicator end with the routine, so they also cover the header call and go
    // away on failure too.
    const InputHold hold;
    const WaitingIndicator waiting;
    const std::string event = co_await LogIn();
    if (event == "Next")
        Log::Debug("ログイン完了。");
    else
        Log::Warn("ログイン失敗。");
    if (event == "Next" || World::Current().SceneName() == SceneFlow::Scene::TitleScene)
        SetResult(event);
    else
        HttpErrorManager::ShowDeadEnd();
}

Task<std::string> InitLoadLoginState::LogIn() {
    using enum CommonConstant::GET_MYPAGE_RESPONSE;
    // Neither the token nor the cleared tutorials of an earlier login may go out with this one.
    GlobalMemoryData::ResetAccessToken();
    GlobalMemoryData::SetLogin(false);
    const api::AccountLoginRequest request{{.platform_type = AppInfo::PlatformType(),
                                            .platform_user_id = AppLocalSettings::UniqueIdentifier(),
                                            .device_token = NotificationManager::GetDeviceToken()}};

    // The title asks anew after a failure. What the line held up then comes late, and would end the new session.
    if (std::string& name = HandOver<OpenLogin>().callName; name.empty()) name = ApiCall::MakeName();
    // The name outlives this call. Say the first attempt goes out as A and its answer is lost: the
    // second goes out as A again. Once A is answered or refused, the next login gets a new name.
    const auto login = co_await Send(request, SaveLoginInfo, {.name = HandOver<OpenLogin>().callName});
    // A refusal with a code shows that the server has dealt with the call, so its name is done
    // with. An error without a code leaves that open, and the name stays for the next attempt.
    if (login || login.error().code) HandOver<OpenLogin>().callName.clear();
    if (!login) co_return EventOf(login.error());
    if (!HasAccount(*login)) co_return "Inform";
    const auto header =
        co_await Send(api::MypageGetRequest{{.get_flags = USER | STAMINA | COIN | CURRENCY}}, SaveHeader);
    co_return header ? "Next" : EventOf(header.error());
}

namespace {

template <class Row> struct TextFile {
    std::vector<Row> content;
};

// Without these texts the cover merely has less to show, so the load goes on.
template <class Row> void StoreRows(const LoadedAssets& assets, std::string_view name, void (*store)(Row)) {
    const auto asset = assets.Get<TextAsset>(name);
    // A missing file and unreadable JSON take the same path: one logged error, and no row is
    // stored.
    auto file = asset ? FromJson<TextFile<Row>>(asset->text) : std::unexpected("is missing");
    if (!file) return Log::Error("{}/{}: {}", Archives::loadingTexts, name, file.error());
    for (Row& row : file->content) store(std::move(row));
}

void StoreLoadingInfo(const api::SystemGetLoadingRequest::ResponseParam& answer) {
    MasterContainer::SetLoadingInfo(answer.now_loading.information_list);
}

} // namespace

void InitLoadDataState::OnStart() {
    Start(Load());
}

// The player's records are asked for only once the master data is in, and BattleParameter is set
// up last, when both are there. The texts between them cannot stop the load.
Routine InitLoadDataState::Load() {
    if (!co_await LoadMasterData()) co_return;
    co_await LoadLoadingTexts();
    if (!co_await LoadUserData()) co_return;
    BattleParameter::Initialize();
    SetResult("Next");
}

Task<bool> InitLoadDataState::LoadMasterData() {
    const auto master = co_await Send(api::MasterGetRequest{});
    if (!master) co_return false;
    MasterContainer::SetMasterPack(std::move(master->master_pack)); // Taken over here, where it need not be copied.
    co_return bool(co_await Send(api::SystemGetLoadingRequest{}, StoreLoadingInfo));
}

Routine InitLoadDataState::LoadLoadingTexts() {
    const LoadedAssets assets = co_await AppAssetManager::Load(Archives::loadingTexts);
    StoreRows(assets, "loading_synopsis", MasterContainer::SetSynopsisMaster);
    StoreRows(assets, "loading_tips", MasterContainer::SetTipsMaster);
}

Task<bool> InitLoadDataState::LoadUserData() {
    UserContainer::Clear(); // What was sold or spent in a call whose answer got lost must not come back.
    // If the parties fail, characters and guardians have already been handed to their store
    // functions, but weapons and items are not requested.
    if (!co_await Send(api::CharacterGetRequest{}, StoreCharacters)) co_return false;
    if (!co_await Send(api::GuardianGetRequest{}, StoreGuardians)) co_return false;
    if (!co_await Send(api::PartyGetRequest{}, StoreParties)) co_return false;
    if (!co_await Send(api::WeaponGetRequest{}, StoreWeapons)) co_return false;
    co_return bool(co_await Send(api::ItemGetRequest{}, UserContainer::SetItemRequestResponse));
}

} // namespace orvane
