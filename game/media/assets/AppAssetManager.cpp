/*
 * Keeps a register of named catalogs and finds archives and assets through them. RegisterCatalog
 * only notes a name and a path; LoadAll or LoadCategoryAll begins the loads, IsLoaded polls them,
 * and FindAsset and FindArchive then look things up. Load goes another way and waits for archives
 * by path, without a catalog. The state lives in one shared Holdings, and archive uses are held by
 * shared pointer, so dropping a catalog gives up only that catalog's share.
 */
#include "game/media/assets/AppAssetManager.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/data/AssetLibrary.h"
#include "game/framework/resource/Resource.h"
#include "game/media/assets/ArchiveUse.h"

namespace orvane {
namespace {

using LoadSource = AppAssetManager::LoadSource;
using State = ArchiveUse::State;

// With std::less<> a string_view can be looked up without building a string.
template <class T> using ByName = std::map<std::string, T, std::less<>>;

struct Catalog {
    std::string path;
    std::string category;
    LoadSource source = LoadSource::AssetBundle;
    bool preserve = false;
    // Registrations of this name that are not yet released.
    int users = 1;
    std::shared_ptr<ArchiveUse> use; // Null until its load begins.
};

struct Holdings {
    ByName<Catalog> catalogs;
    ByName<NamedAsset> builtins;                         // What catalogs of the source `Resources` have loaded.
    ByName<std::shared_ptr<const AssetArchive>> removed; // Catalogs that are gone, but whose assets are still found.
    // Only added to, by Keep; the release functions leave it alone.
    LoadedAssets kept;
};

// Without those whose load was dropped on the way to the title: their names are free again.
ByName<Catalog>& Catalogs() {
    ByName<Catalog>& catalogs = Service<Holdings>().catalogs;
    std::erase_if(catalogs, [](const auto& entry) { return entry.second.use && entry.second.use->IsDropped(); });
    return catalogs;
}

Catalog* FindCatalog(std::string_view name) {
    ByName<Catalog>& catalogs = Catalogs();
    const auto found = catalogs.find(name);
    return found == catalogs.end() ? nullptr : &found->second;
}

std::shared_ptr<ArchiveUse> FindUse(std::string_view nameOrPath) {
    const Catalog* catalog = FindCatalog(nameOrPath);
    // A name that is no catalog, or whose load has not begun, is tried as the path of an archive
    // in use.
    return catalog && catalog->use ? catalog->use : ArchiveUse::Find(nameOrPath);
}

void BeginLoads(std::optional<std::string_view> category) {
    auto& builtins = Service<Holdings>().builtins;
    for (auto& [name, catalog] : Catalogs()) {
        if (category && catalog.category != *category) continue;
        if (catalog.source == LoadSource::Resources) {
            // The first find stays; a later LoadAll does not replace it.
            builtins.try_emplace(name, BuiltinAssets::Find(catalog.path));
        } else if (!catalog.use || catalog.use->CameToNothing()) {
            Log::Debug("LoadAll() : {} - {}", name, catalog.path);
            // A load under way or finished is left alone, so LoadAll may be called again; one that
            // came to nothing is tried afresh.
            catalog.use = ArchiveUse::Of(catalog.path);
        }
    }
}

} // namespace

Task<LoadedAssets> AppAssetManager::Load(std::vector<std::string> paths) {
    LoadedAssets assets;
    for (const std::string& path : paths)
        if (!path.empty()) assets.Add(ArchiveUse::Of(path));

    const auto anyIs = [&](State state) {
        return std::ranges::any_of(assets.archives, [&](const auto& use) { return use->Poll() == state; });
    };
    // Any state other than Loading ends the wait, so a returned use has not necessarily got its
    // archive.
    co_await Until([&] { return !anyIs(State::Loading); });
    if (anyIs(State::Dropped)) co_await Abandon();
    co_return assets;
}

Task<LoadedAssets> AppAssetManager::Load(std::initializer_list<std::string_view> paths) {
    // Copied into strings at once: a coroutine that kept the views could outlive the text they
    // point to.
    return Load(std::vector<std::string>(paths.begin(), paths.end()));
}

void AppAssetManager::Keep(const LoadedAssets& assets) {
    Service<Holdings>().kept.Add(assets);
}

std::optional<std::vector<std::string>> AppAssetManager::GetAssetNames(std::string_view catalog) {
    const auto archive = FindArchive(catalog);
    return archive ? std::optional(archive->Names()) : std::nullopt;
}

Shared<ResourceAssetBundle> AppAssetManager::GetAssetBundle(std::string_view catalog) {
    const auto use = FindUse(catalog);
    return use ? use->Bundle() : nullptr;
}

void AppAssetManager::RegisterCatalog(std::string name, std::string path, LoadSource source) {
    RegisterCatalog(std::move(name), std::move(path), false, "general", source);
}

void AppAssetManager::RegisterCatalog(std::string name, std::string path, std::string category, LoadSource source) {
    // Giving a category also sets preserve, so ReleaseAssets() without an argument spares the
    // catalog.
    RegisterCatalog(std::move(name), std::move(path), true, std::move(category), source);
}

void AppAssetManager::RegisterCatalog(std::string name, std::string path, bool preserve, std::string category,
                                      LoadSource source) {
    if (name.empty() || path.empty()) return;
    // A known name only gains a user; the new path, category, source and preserve are ignored.
    // Registered twice, it takes two calls of ReleaseAssetBundle to go.
    if (Catalog* known = FindCatalog(name))
        ++known->users;
    else
        Catalogs()[std::move(name)] = {std::move(path), std::move(category), source, preserve};
}

void AppAssetManager::RegisterCommonAssetBundle(std::string name, Shared<ResourceAssetBundle> bundle) {
    // The assignment below would silently replace an existing catalog, hence the throw.
    if (FindCatalog(name)) throw std::invalid_argument("There is a catalog " + name + " already");
    const auto use = std::make_shared<ArchiveUse>(name, std::move(bundle));
    use->Poll();
    Catalogs()[name] = {.path = name, .use = use};
}

void AppAssetManager::LoadAll() {
    BeginLoads(std::nullopt);
}

void AppAssetManager::LoadCategoryAll(std::string_view category) {
    BeginLoads(category);
}

bool AppAssetManager::IsLoaded() {
    // Catalogs whose load has not begun do not count, so this is also true when LoadAll was never
    // called.
    return std::ranges::none_of(
        Catalogs(), [](const auto& entry) { return entry.second.use && entry.second.use->Poll() == State::Loading; });
}

void AppAssetManager::ResetCatalogs() {
    // Catalogs of the source Resources never get a use, so they go even after LoadAll; what they
    // loaded stays in builtins.
    std::erase_if(Catalogs(), [](const auto& entry) { return !entry.second.use; });
}

void AppAssetManager::ReleaseAssetBundle(std::string_view name) {
    if (Catalog* catalog = FindCatalog(name); catalog && --catalog->users == 0) Catalogs().erase(std::string(name));
}

void AppAssetManager::RemoveAssetBundle(std::string_view name) {
    // The archive is fetched before the release, which may erase the catalog it is found through.
    // It is stored even if other users keep the catalog.
    if (auto archive = FindArchive(name)) Service<Holdings>().removed[std::string(name)] = std::move(archive);
    ReleaseAssetBundle(name);
}

void AppAssetManager::ReleaseAssets(std::string_view category) {
    // Neither the users nor preserve count here: the whole category goes.
    std::erase_if(Catalogs(), [&](const auto& entry) { return entry.second.category == category; });
}

void AppAssetManager::ReleaseAssets() {
    // Preserved catalogs stay, but builtins is emptied for them as well; the next LoadAll fills in
    // their entries again.
    std::erase_if(Catalogs(), [](const auto& entry) { return !entry.second.preserve; });
    Service<Holdings>().builtins.clear();
    Service<Holdings>().removed.clear();
}

void AppAssetManager::RemoveReservedAsset(std::string_view name) {
    // Only lifts the protection; the catalog itself stays until a release takes it.
    if (Catalog* catalog = FindCatalog(name)) catalog->preserve = false;
}

std::vector<std::string> AppAssetManager::RegisterAssetBundleList() {
    std::vector<std::string> names;
    // A load that has begun is enough to be listed; it need not have finished.
    for (const auto& [name, catalog] : Catalogs())
        if (catalog.use) names.push_back(name);
    return names;
}

std::vector<std::string> AppAssetManager::RegisterAssetList() {
    // A set, since the same name may occur in several archives; the list comes out sorted and
    // without duplicates. Archives loaded by path alone are included.
    std::set<std::string> names;
    for (const auto& [name, asset] : Service<Holdings>().builtins) names.insert(name);
    for (const auto& use : ArchiveUse::All())
        if (const auto archive = use->Archive()) names.insert(archive->Names().begin(), archive->Names().end());
    return {names.begin(), names.end()};
}

std::shared_ptr<const void> AppAssetManager::FindAsset(std::string_view name, const AssetType& type) {
    const auto take = [&](const NamedAsset& asset) {
        return asset.archive ? asset.archive->Get(asset.name, type) : nullptr;
    };
    const auto& builtins = Service<Holdings>().builtins;
    // A hit here is final: even if it yields null for this type, the library is not asked.
    if (const auto named = builtins.find(name); named != builtins.end()) return take(named->second);
    if (auto asset = AssetLibrary::Find(name, type)) return asset;
    return take(BuiltinAssets::Find(name));
}

std::shared_ptr<const void> AppAssetManager::FindAsset(std::string_view catalog, std::string_view name,
                                                       const AssetType& type) {
    Log::Debug("Asset Load :{}:{}", catalog, name);
    const auto archive = FindArchive(catalog);
    return archive ? archive->Get(name, type) : nullptr;
}

std::shared_ptr<const AssetArchive> AppAssetManager::FindArchive(std::string_view catalog) {
    // A catalog whose archive has not arrived does not end the search: a removed archive of that
    // name can still answer, and after it the library.
    if (const auto use = FindUse(catalog); use && use->Archive()) return use->Archive();
    const auto& removed = Service<Holdings>().removed;
    if (const auto found = removed.find(catalog); found != removed.end()) return found->second;
    return AssetLibrary::FindArchive(catalog);
}

} // namespace orvane
