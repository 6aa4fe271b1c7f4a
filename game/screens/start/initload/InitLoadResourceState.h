#pragma once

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

} // namespace orvane
