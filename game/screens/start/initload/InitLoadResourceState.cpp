/*
 * Prepares the files the game needs: the built-in resources, the download cache, then the shared
 * catalogs, icons, header, sound and tutorial resources. Load runs these in order, so the shared
 * archives are loaded after the download. The progress dialog belongs to InitResourceDownload,
 * which opens it, lends it to Download and removes it on both ways out. Without a version list the
 * sequence stops there.
 */
#include "game/screens/start/initload/InitLoadResourceState.h"

#include "engine/base/Log.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/ResourceDownloader.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/start/initload/InitLoadSceneController.h"
#include "game/screens/tutorial/TutorialDirector.h"
#include "game/shell/download/DownloadDialog.h"
#include "game/shell/flow/BuiltinResourceManager.h"
#include "game/shell/flow/HttpErrorManager.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/CommonBadgeBase.h"
#include "game/ui/dialog/Ask.h"

namespace orvane {

namespace {

// Every start fetches them anew, and the player should know why.
DialogNotice NoticeOfLostFiles(int count) {
    return {.title = "データの保存",
            .text = Format(Markup("{0}件のデータを保存できませんでした。\n端末の空き容量をご確認ください。"), count),
            .layer = DialogLayer::Error};
}

} // namespace

void InitLoadResourceState::OnStart() {
    if (InitLoadSceneController::IsLoadComplete())
        SetResult("Next");
    else
        Start(Load());
}

Routine InitLoadResourceState::Load() {
    if (!BuiltinResourceManager::IsDone()) co_await BuiltinResourceManager::LoadResources();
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

// Both parameters are taken by value, so the coroutine keeps its own copies while it is suspended
// between frames.
Routine InitLoadResourceState::Download(ResourceVersionList list, Handle<DownloadDialog> dialog) {
    const Handle<ResourceDownloader> downloader =
        SceneController().GetNode().AddChild("DlObject").Add<ResourceDownloader>();
    downloader->SetResourceVersionList(list);
    downloader->DownloadStart();
    dialog->SetMainText("リソースのチェックをしています");

    while (!downloader->IsComplete()) {
        // Until the downloader has registered its files, the player reads that they are being
        // checked.
        if (downloader->IsRegistrationComplete()) dialog->SetMainText("リソースをダウンロードしています");
        dialog->SetProgress(downloader->GetProgress());
        co_await NextFrame();
    }
    // The loop can end before the last progress was shown, so the bar is filled here.
    dialog->SetProgress(1);
    // Read before the node is destroyed, since the downloader goes with it.
    const int lostFiles = downloader->LostFiles();
    downloader->GetNode().Destroy();
    Log::Debug("リソースよめました");
    // Lost files do not fail the load: the notice is shown while the progress dialog is still
    // open, and the sequence goes on after it.
    if (lostFiles > 0) co_await Tell(NoticeOfLostFiles(lostFiles));
}

Routine InitLoadResourceState::LoadSharedResources() {
    constexpr auto source = AppAssetManager::LoadSource::AssetBundle;
    // The catalogs have to be registered before LoadAll, and the wait below holds back the loaders
    // that follow it.
    AppAssetManager::RegisterCatalog("CommonIcons", Archives::commonIcons, "Common", source);
    AppAssetManager::RegisterCatalog("CommonBg", Archives::background, "Common", source);
    AppAssetManager::RegisterCatalog("Effects", Archives::effects, "Common", source);
    AppAssetManager::LoadAll();
    co_await Until(AppAssetManager::IsLoaded);

    co_await CommonBadgeBase::LoadResource();
    co_await CommonNewIcon::LoadResource();
    co_await CommonHeader::LoadResource();
    co_await AppSound::LoadResource();
    co_await TutorialDirector::LoadResource();
}

} // namespace orvane
