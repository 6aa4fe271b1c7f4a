/*
 * Turns catalogs into resources and drives their loads frame by frame. `Begin` chooses the way: a
 * built-in asset, or a sealed cached file that need not be opened, finishes at once; other cached
 * files are read, and the rest is downloaded. Unfinished loads wait in `loads`, where `OnUpdate`
 * steps them through `Advance`. A cached file that proves damaged is downloaded within the same
 * load, so the caller keeps the same resource object. The version is recorded before a download is
 * described, because the cached file's path depends on it.
 */
#include "game/framework/resource/ResourceLoader.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/data/Zip.h"
#include "engine/scene/Node.h"
#include "game/framework/resource/Resource.h"
#include "game/framework/resource/ResourceAssetBundle.h"
#include "game/framework/resource/ResourceRequest.h"

namespace orvane {
namespace {

struct TheLoader {
    Handle<ResourceLoader> instance;
};

// The flags must be set before any set-up, which reads them. An unknown type gives null, which
// passes through the cast unharmed.
Shared<Resource> CreateResource(const ResourceCatalog& catalog, bool isDependencies) {
    Shared<Resource> resource = Resource::Create(catalog.name, catalog.assetName, catalog.ResourceTypeName());
    if (auto* bundle = dynamic_cast<ResourceAssetBundle*>(resource.Get())) {
        if (isDependencies) bundle->SetDependencies();
        bundle->SetExpansion(catalog.loadedExpansion);
    }
    return resource;
}

IResourceRequest::Check CheckOf(const ResourceCatalog& catalog) {
    // The catalog is captured by value: the check runs in later frames, when the registered entry
    // may have been replaced.
    return [catalog](std::string_view bytes) { return catalog.Matches(bytes); };
}

void Seal(const ResourceCatalog& catalog) {
    CacheControl::Seal(CacheControl::Instance().GetFullPath(catalog), catalog.md5);
}

// Opening an archive reads only its directory. Without a digest, the checksums of its files must vouch for the rest.
IResourceRequest::Check DownloadCheckOf(const ResourceCatalog& catalog) {
    const bool opensArchive = catalog.typeName == Resource::TypeName::AssetBundle && catalog.loadedExpansion;
    if (!catalog.md5.empty() || !opensArchive) return CheckOf(catalog);
    return [catalog](std::string_view bytes) { return catalog.Matches(bytes) && Zip::Verify(bytes); };
}

// The version must be recorded before, as the file's name has it.
ResourceRequest::Source SourceOf(const ResourceCatalog& catalog) {
    const bool isKept = catalog.UseStorageCache() && CacheControl::IsSafePath(catalog.archiveFilePath);
    // Version 3 of "a/b.ab" is requested as "a/b.ab?=3" behind the platform path. The file stays
    // empty for a catalog that is not to be cached.
    return {.path =
                fmt::format("{}{}?={}", ResourceLoader::GetPlatformPath(), catalog.archiveFilePath, catalog.version),
            .isWhole = DownloadCheckOf(catalog),
            .file = isKept ? CacheControl::Instance().GetFullPath(catalog) : "",
            .md5 = catalog.md5};
}

} // namespace

void ResourceLoader::Initialize(Node& system) {
    Service<TheLoader>().instance = system.Add<ResourceLoader>();
    CacheControl::Instance();
}

// Needs `Initialize` first, which sets the handle.
ResourceLoader& ResourceLoader::Global() {
    return *Service<TheLoader>().instance;
}

void ResourceLoader::RegisterCatalog(ResourceCatalog catalog) {
    // `try_emplace` gets a copy, so `catalog` is still whole for the next line. With version 3
    // registered, another 3 or a 2 is ignored and a 4 replaces it.
    const auto [entry, added] = catalogs.try_emplace(catalog.name, catalog);
    if (!added && entry->second.version < catalog.version) entry->second = std::move(catalog);
}

void ResourceLoader::RegisterCatalog(const std::vector<ResourceCatalog>& list) {
    for (const ResourceCatalog& catalog : list) RegisterCatalog(catalog);
}

Shared<Resource> ResourceLoader::Load(const std::string& catalogName, bool isDependencies) {
    return LoadByName(catalogName, defaultConnection, isDependencies);
}

Shared<Resource> ResourceLoader::Load(const std::string& catalogName, const kernel::HttpConnection& connection,
                                      bool isDependencies) {
    return LoadByName(catalogName, connection, isDependencies);
}

Shared<Resource> ResourceLoader::Load(const ResourceCatalog& catalog, bool isDependencies) {
    return Begin(catalog, defaultConnection, isDependencies);
}

// The returned resources may still be loading. Catalogs whose load could not begin are left out.
std::vector<Shared<Resource>> ResourceLoader::FetchCacheAll() {
    std::vector<Shared<Resource>> resources;
    for (const auto& [name, catalog] : catalogs)
        if (catalog.UseStorageCache() && !ExistLocalStorage(catalog))
            if (Shared<Resource> resource = Load(catalog)) resources.push_back(std::move(resource));
    return resources;
}

bool ResourceLoader::IsLoading(const Resource& resource) const {
    return std::ranges::any_of(loads, [&](const auto& load) { return load->resource.Get() == &resource; });
}

void ResourceLoader::RequestClear() {
    // The list is emptied before any listener runs, so a load begun from `Dropped` joins the new
    // list and is not stopped here.
    for (const auto& load : std::exchange(loads, {})) {
        load->request->Stop();
        Dropped.Fire(*load->resource);
    }
}

bool ResourceLoader::ExistLocalStorage(const ResourceCatalog& catalog) const {
    return CacheControl::Instance().IsAvailable(catalog);
}

Job<std::vector<std::string>> ResourceLoader::ClearCache() {
    return CacheControl::Instance().DeleteAll();
}

void ResourceLoader::OnUpdate() {
    // A copy, because a set-up or a listener may begin loads or clear them.
    for (const auto& load : std::vector(loads)) {
        bool goesOn = false;
        Guard::Run(*load->resource, [&] { goesOn = Advance(load); });
        // `erase` finds nothing if the step itself called `RequestClear`, which has already fired
        // `Dropped` for this load; the count keeps it from firing twice.
        if (!goesOn && std::erase(loads, load) > 0 && load->request->WasDropped()) Dropped.Fire(*load->resource);
    }
}

Shared<Resource> ResourceLoader::LoadByName(const std::string& catalogName, const Server& server, bool isDependencies) {
    const auto found = catalogs.find(catalogName);
    if (found != catalogs.end()) return Begin(found->second, server, isDependencies);
    Log::Warn("ResourceLoad: {}というカタログは登録されていません", catalogName);
    return nullptr;
}

Shared<Resource> ResourceLoader::Begin(const ResourceCatalog& catalog, const Server& server, bool isDependencies) {
    const Shared<Resource> resource = CreateResource(catalog, isDependencies);
    if (!resource) return nullptr;
    // Tried before the path is looked at, since a built-in asset stands in for the archive and
    // uses no path.
    if (NamedAsset builtin = BuiltinAssets::Find(catalog.assetName); builtin.archive) {
        resource->Load(std::move(builtin));
        return resource;
    }
    // Must come before the cache is asked, as the cache builds file paths from this string.
    if (!CacheControl::IsSafePath(catalog.archiveFilePath)) {
        Log::Error("ResourceLoader: the path \"{}\" is refused", catalog.archiveFilePath);
        return nullptr;
    }

    const bool isCached = ExistLocalStorage(catalog);
    // Only the seal allows this short way; an unsealed file goes through `Read`.
    if (isCached && !catalog.loadedExpansion && CacheControl::Instance().IsSealed(catalog)) {
        SteppedRoutine(resource->Setup(std::string())).RunToEnd(); // Nobody wants its bytes.
        return resource;
    }

    auto load = std::make_shared<PendingLoad>(catalog, server, resource);
    if (isCached)
        Read(*load);
    else if (!Download(load))
        return nullptr;
    // A load is listed only once it has a request, which `OnUpdate` uses without a null test.
    loads.push_back(std::move(load));
    return resource;
}

void ResourceLoader::Read(PendingLoad& load) {
    const std::string file = CacheControl::Instance().GetFullPath(load.catalog);
    // The version list describes the server's files; what came with the program may be of another build.
    const bool isDescribed = !load.catalog.IsPackaged() && (load.catalog.size > 0 || !load.catalog.md5.empty());
    const auto check = isDescribed ? CheckOf(load.catalog) : nullptr;
    load.request = std::make_shared<ResourceStorageRequest>(load.resource, file, check);
    // Tells `Advance` that a failure can still be answered with a download.
    load.readsFile = true;
    load.request->Start(nullptr);
}

bool ResourceLoader::Download(const std::shared_ptr<PendingLoad>& load) {
    if (!load->server) {
        Log::Warn("ResourceLoader: ネットワークコネクションが登録されてないので、リソースのロードを中断しました");
        return false;
    }
    const ResourceCatalog& catalog = load->catalog;
    if (catalog.UseStorageCache()) {
        // Deletion comes first, while the old version is still the recorded one. Going from 2 to
        // 3, the copy ending in "_2" goes, then 3 is recorded, and `SourceOf` names the file
        // ending in "_3". Version 0 records nothing.
        CacheControl::Instance().DeleteFileIfUpdatable(catalog);
        if (catalog.version > 0) CacheControl::Instance().UpdateVersion(catalog);
    }

    Log::Debug("load request from network");
    // A shared pointer bound into the request would form a cycle, and neither would ever be freed.
    const std::weak_ptr<PendingLoad> known = load; // It owns the request.
    load->request = std::make_shared<ResourceRequest>(*load->server, load->resource, SourceOf(catalog), catalog.size,
                                                      catalog.renew ? std::bind_front(&ResourceLoader::Renew, known)
                                                                    : ResourceRequest::Renewal());
    // From here on a failure is final, so a load falls back to the network at most once.
    load->readsFile = false;
    load->request->Start(nullptr);
    return true;
}

// The weak pointer is taken by value because the coroutine outlives the call. It is locked anew
// after the wait, not held across it, and the new catalog is stored so that a further renewal
// starts from the latest one.
Task<ResourceRequest::Source> ResourceLoader::Renew(std::weak_ptr<PendingLoad> load) {
    const ResourceCatalog former = load.lock()->catalog;
    const ResourceCatalog catalog = co_await former.renew(former);
    load.lock()->catalog = catalog;
    if (catalog.UseStorageCache() && catalog.version > 0) CacheControl::Instance().UpdateVersion(catalog);
    co_return SourceOf(catalog);
}

// False when the load is over, well or not.
bool ResourceLoader::Advance(const std::shared_ptr<PendingLoad>& load) {
    load->request->Update();
    if (!load->request->IsDone()) return true;
    // A finished download ends the load either way; the resource's `IsAvailable` tells the caller
    // how it went.
    if (!load->readsFile) return false;
    const ResourceCatalog& catalog = load->catalog;
    if (load->resource->IsAvailable()) {
        // The bytes just read were accepted, so the seal spares later starts the check. Packaged
        // files are left untouched.
        if (!catalog.IsPackaged()) Seal(catalog);
        return false;
    }

    if (catalog.IsPackaged()) {
        Log::Error("{} is missing or damaged", catalog.archiveFilePath);
        return false;
    }
    Log::Warn("The cached {} is damaged and is fetched again", catalog.archiveFilePath);
    // The same resource is set up again from the new bytes. Without a server this returns false,
    // which ends the load.
    return Download(load);
}

} // namespace orvane
