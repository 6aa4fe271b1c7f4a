#pragma once

// The steps of the first load. `InitLoadSceneController` shows how they follow each other.

#include "engine/base/Handle.h"
#include "game/media/assets/ResourceDownloader.h"
#include "game/shell/flow/SceneProcState.h"

namespace orvane {

class DownloadDialog;

// Brings the download cache up to date with the asset server's version list, behind a progress dialog, and loads the
// archives that all screens share. Once in a run.
class InitLoadResourceState final : public SceneProcState {
public:
    void OnStart() override;

private:
    Routine Load();
    // False when the version list could not be had; the player then has only the way to the title.
    Task<bool> InitResourceDownload();
    Routine Download(ResourceVersionList list, Handle<DownloadDialog> dialog);
    Routine LoadSharedResources();
};

// Logs the device in and fetches the values of the header; the only place where the client logs in. It reports "Next"
// when both are stored, or at once when the title has already been left after a login.
//
// On the title it reports "Inform" when either call fails, and "Refused" when the player has read the server's refusal.
// Elsewhere the app-wide dialogs take over.
class InitLoadLoginState final : public SceneProcState {
public:
    void OnStart() override;

private:
    Routine Load();
    // Gives the event.
    Task<std::string> LogIn();
};

// Fills the stores: the master data, the texts of the loading cover, then all that the player owns. One request at a
// time; it reports "Next" only when every one of them went through.
class InitLoadDataState final : public SceneProcState {
public:
    void OnStart() override;

private:
    Routine Load();
    Task<bool> LoadMasterData();
    Routine LoadLoadingTexts();
    Task<bool> LoadUserData();
};

} // namespace orvane
