/*
 * Declares a dialog whose behaviour hangs on one state: ChangeView sets it and redraws the
 * controls, and IsDownloading reads it to choose what the ok button does. The running routine and
 * the downloader are both members, so that breaking off can reach each of them.
 */
#pragma once

#include "engine/ui/Image.h"
#include "game/media/assets/ResourceDownloader.h"
#include "game/shell/download/DownloadDialog.h"

namespace orvane {

// Offers to download every archive of the game at once, and lets the player break that off. No screen opens it.
class BunchDownloadDialog final : public DownloadDialog {
public:
    enum class DLState { Ready, DownloadWait, Downloading, Pause, Finish, Error };

    static Task<> LoadAndOpenBunchDownloadDialog();

    void SetTitleText(const Caption& title) { SetText(title); }
    void SetOnButtonClickCallback(Callback<> close) { SetOnButtonClickCallBack(std::move(close)); }

    DLState DownloadState() const { return view; }
    void ChangeView(DLState state);

private:
    void Initialize() override;
    // Includes the wait, so the player can also break off while the version list is still being
    // fetched.
    bool IsDownloading() const { return view == DLState::DownloadWait || view == DLState::Downloading; }
    void ShowOffer(std::string_view text, std::string_view yesLabel);
    void ShowProgress(std::string_view text, std::string_view okSprite, std::string_view okLabel);
    void ShowControls(std::string_view text, bool withProgress);

    void OnDownloadStart();
    void OnDownloadPause();
    Routine Download();

    Part<Image> progressBar;
    Handle<ResourceDownloader> downloader;
    // Replaced at each start, so OnDownloadPause stops the latest run.
    RunningRoutine download;
    DLState view = DLState::Ready;
};

} // namespace orvane
