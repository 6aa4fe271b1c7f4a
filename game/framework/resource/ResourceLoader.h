#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "game/framework/http/HttpRequest.h"
#include "game/framework/resource/CacheControl.h"
#include "game/framework/resource/ResourceRequest.h"

namespace orvane {

// Turns a catalog into a loaded resource: from the built-in assets, else from the packaged or cached file, else by a
// download, which it caches. A cached file that is damaged is deleted and downloaded again before anyone hears of it.
// Screens do not come here; they ask `AppAssetManager`.
class ResourceLoader : public Component {
public:
    using CacheControl = orvane::CacheControl;

    static void Initialize(Node& system);
    static ResourceLoader& Global();

    // The folder of this platform's files on the asset server.
    static std::string GetPlatformPath() { return "android/"; }

    ResourceLoader() : Component(UpdatePhase::Resources) {}

    // The asset server.
    void SetConnection(kernel::HttpConnection connection) { defaultConnection = std::move(connection); }

    // Each call makes a new resource, which becomes available in a later frame. Absent, with a warning, when the load
    // cannot begin. `isDependencies` makes a bundle resource keep its archive at hand.
    Shared<Resource> Load(const std::string& catalogName, bool isDependencies = false);
    Shared<Resource> Load(const std::string& catalogName, const kernel::HttpConnection& connection,
                          bool isDependencies);
    // For a catalog that need not be registered.
    Shared<Resource> Load(const ResourceCatalog& catalog, bool isDependencies = false);

    bool IsLoadCompleted() const { return loads.empty(); }
    int NumRequesting() const { return static_cast<int>(loads.size()); }
    bool IsLoading(const Resource& resource) const;
    // Drops all pending loads; their resources never become available.
    void RequestClear();
    // Fires when loads were dropped, with each of their resources.
    Signal<const Resource&> Dropped;

    bool ExistLocalStorage(const ResourceCatalog& catalog) const;
    // The result is the files that could not be deleted.
    Job<std::vector<std::string>> ClearCache();

    // No caller yet.
    static std::string GetPlatformPathFromType(Resource::TypeName) { return GetPlatformPath(); }
    void RemoveCatalogAll() { catalogs.clear(); }
    int NumCatalogs() const { return static_cast<int>(catalogs.size()); }
    // Loads every cacheable catalog that needs a download.
    std::vector<Shared<Resource>> FetchCacheAll();
    // Keeps a catalog of the same name that has an equal or higher version.
    void RegisterCatalog(ResourceCatalog catalog);
    void RegisterCatalog(const std::vector<ResourceCatalog>& list);
    void RemoveCatalog(const std::string& name) { catalogs.erase(name); }

    void OnUpdate() override;

private:
    using Server = std::optional<kernel::HttpConnection>;

    struct PendingLoad {
        ResourceCatalog catalog;
        Server server;
        Shared<Resource> resource;
        std::shared_ptr<IResourceRequest> request;
        bool readsFile = false;
    };

    Shared<Resource> LoadByName(const std::string& catalogName, const Server& server, bool isDependencies);
    Shared<Resource> Begin(const ResourceCatalog& catalog, const Server& server, bool isDependencies);
    static void Read(PendingLoad& load);
    static bool Download(const std::shared_ptr<PendingLoad>& load);
    static Task<ResourceRequest::Source> Renew(std::weak_ptr<PendingLoad> load);
    static bool Advance(const std::shared_ptr<PendingLoad>& load);

    Server defaultConnection;
    std::map<std::string, ResourceCatalog> catalogs;
    std::vector<std::shared_ptr<PendingLoad>> loads;
};

} // namespace orvane
