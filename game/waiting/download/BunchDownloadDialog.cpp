/*
 * Drives a dialog that switches between an offer with yes and no buttons and a progress page with
 * a single ok button. Yes starts the Download routine, which fetches the version list, hands it to
 * the downloader and then polls it once a frame until it is complete. The state in `view` ties
 * these together: ChangeView sets it, and the ok button and the routine read it to decide what to
 * do.
 */
#include "game/waiting/download/BunchDownloadDialog.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/data/text/Localization.h"
#include "game/shell/flow/BuiltinResourceManager.h"

namespace orvane {

namespace {

// At 2, the stripes move by one full texture width every half second.
constexpr double stripeCyclesPerSecond = 2;

} // namespace

Task<> BunchDownloadDialog::LoadAndOpenBunchDownloadDialog() {
    if (!BuiltinResourceManager::IsDone()) co_await BuiltinResourceManager::LoadResources();
    OpenDialog<BunchDownloadDialog>(contentTemplate, DialogSizeType::LARGE);
}

void BunchDownloadDialog::Initialize() {
    DownloadDialog::Initialize();
    SetTitleText(Localization::GetText(Labels::KEY_DOWNLOAD_01));
    SetVisibleButtonClose(true);
    progressBar = Part<Image>(parts.slider.GetNode(), "Fill Area/Fill/RawImage");
    downloader = GetNode().Add<ResourceDownloader>();

    SetButtonEvent(*parts.yes, {this, [this] { OnDownloadStart(); }});
    SetAnswerButton(*parts.no, DialogAnswer::Closed);
    // One button has two jobs, chosen at the moment of the click: it breaks off a running
    // download, and closes the dialog in the other states.
    SetButtonEvent(*parts.ok, {this, [this] { IsDownloading() ? OnDownloadPause() : void(Close()); }});
    ChangeView(DLState::Ready);
}

void BunchDownloadDialog::ChangeView(DLState state) {
    // Set before anything is drawn, because ShowControls reads `view` to hide the sub text on the
    // finish page.
    view = state;
    switch (state) {
    case DLState::Ready:
        return ShowOffer("最新のゲームデータを追加ダウンロードしておくと、"
                         "通信料を減らして快適にプレイ出来るようになります。ダウンロード開始しますか？",
                         "ダウンロード開始");
    // Waiting and downloading look the same to the player; only the routine tells them apart.
    case DLState::DownloadWait:
    case DLState::Downloading:
        return ShowProgress("追加データをダウンロードしています。\n"
                            "ダウンロード途中で中断しても問題ありませんが、できれば完了するまでお待ちください。",
                            "cmnbtn_neg", "中断する");
    // Leaves the controls as they are. Breaking off goes to Ready instead, which offers the
    // download again.
    case DLState::Pause: return;
    case DLState::Finish:
        return ShowProgress("追加データの一括ダウンロードが完了しました。引き続き、ゲームをお楽しみください。",
                            "cmnbtn_pri", "OK");
    case DLState::Error:
        return ShowOffer(
            "通信が途絶したため、ダウンロードが完了しませんでした。追加データのダウンロードを再開しますか？",
            "再開する");
    }
}

void BunchDownloadDialog::ShowOffer(std::string_view text, std::string_view yesLabel) {
    ShowControls(text, false);
    parts.yes->SetLabelText(yesLabel);
}

void BunchDownloadDialog::ShowProgress(std::string_view text, std::string_view okSprite, std::string_view okLabel) {
    ShowControls(text, true);
    parts.ok->SetButtonImage(okSprite);
    parts.ok->SetLabelText(okLabel);
}

void BunchDownloadDialog::ShowControls(std::string_view text, bool withProgress) {
    SetMainText(text);
    parts.subText.SetActive(view != DLState::Finish);
    parts.slider.SetActive(withProgress);
    parts.percent.SetActive(withProgress);
    parts.ok.SetActive(withProgress);
    parts.yes.SetActive(!withProgress);
    parts.no.SetActive(!withProgress);
}

void BunchDownloadDialog::OnDownloadStart() {
    // Comes before the routine starts, so that a state set by the routine is not overwritten, and
    // because the routine moves on to Downloading only from DownloadWait.
    ChangeView(DLState::DownloadWait);
    SetProgress(0);
    download = Start(Download());
}

void BunchDownloadDialog::OnDownloadPause() {
    // The routine only watches the downloader, so stopping one does not stand in for stopping the
    // other.
    download.Stop();
    downloader->Stop();
    ChangeView(DLState::Ready);
}

Routine BunchDownloadDialog::Download() {
    const auto list = co_await ResourceVersionList::Fetch();
    if (!list) {
        Log::Warn("The version list: {}", list.error());
        // Ends before the downloader is given anything. The error page shows the yes button again,
        // which starts over with a new fetch of the list.
        co_return ChangeView(DLState::Error);
    }
    downloader->SetResourceVersionList(*list);
    downloader->DownloadStart();

    const double startTime = Clock::Time();
    // Taken once before the loop, which then moves a window of this fixed size over the texture.
    const Vec2 stripeSize = progressBar->TextureRect().Size();
    while (!downloader->IsComplete()) {
        SetProgress(downloader->GetProgress());
        // fmod keeps the offset from 0 up to, but not including, 1. After 0.75 seconds, 0.75 * 2
        // is 1.5, so the stripes are shifted by 0.5.
        const Vec2 offset{float(std::fmod((Clock::Time() - startTime) * stripeCyclesPerSecond, 1)), 0};
        progressBar->SetTextureRect({offset, offset + stripeSize});
        // The test of `view` makes this switch happen once, not in every frame.
        if (view == DLState::DownloadWait && downloader->IsRegistrationComplete()) ChangeView(DLState::Downloading);
        co_await NextFrame();
    }
    // The loop ends without drawing the last progress, so the bar is filled here.
    SetProgress(1);
    ChangeView(DLState::Finish);
}

} // namespace orvane
