#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Routine.h"
#include "engine/scene/Component.h"
#include "game/framework/resource/CacheControl.h"

#include <expected>
#include <set>
#include <string>
#include <vector>

namespace orvane {

// One archive on the asset server.
struct ResourceVersionData {
    std::string file; // Below the platform's folder.
    int size = 0;
    std::string md5;
    int version = 0;
};

// The asset server's "resource_version.json".
struct ResourceVersionList {
    // From the asset server, or what to tell the player when it cannot be had.
    static Task<std::expected<ResourceVersionList, std::string>> Fetch();
    // False when the list that was fetched last does not name the archive: the asset server has none.
    static bool MayName(const std::string& path);

    std::vector<ResourceVersionData> files;
};

// Fills the download cache ahead of use, without opening any archive. It has no error path: a failed download halts all
// traffic until the app-wide dialog is answered, and the progress stands still meanwhile.
class ResourceDownloader : public Component {
public:
    // Adds to the list of what is to be downloaded.
    void SetResourceVersionList(const ResourceVersionList& list);
    void ClearList();

    void DownloadStart();

    // Every load of the list has begun.
    bool IsRegistrationComplete() const { return allStarted; }
    bool IsComplete() const { return complete; }
    // How many files of the completed list the device could not keep. They are fetched again when they are needed.
    int LostFiles() const { return lostFiles; }
    // From 0 to 1; 0 until every load has begun.
    float GetProgress() const;

    // No caller yet.
    void SetComplete(Callback<> callback) { onComplete = std::move(callback); }
    // Drops every pending load of the loader, also those of others, and empties the list.
    void Stop();

private:
    Routine Download();

    std::vector<ResourceCatalog> catalogs;
    std::set<std::string> listedPaths;
    Callback<> onComplete;
    bool allStarted = false;
    bool complete = false;
    int lostFiles = 0;
};

} // namespace orvane
