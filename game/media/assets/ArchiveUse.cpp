#include "game/media/assets/ArchiveUse.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/data/AssetLibrary.h"
#include "game/framework/resource/ResourceLoader.h"
#include "game/media/assets/ResourceDownloader.h"

namespace orvane {
namespace {

// Always as a dependency, which keeps its sub-assets at hand: a later user may want them, and it costs nothing.
Shared<ResourceAssetBundle> BeginLoad(const std::string& path) {
    const ResourceCatalog catalog{.name = path, .archiveFilePath = path};
    if (auto mounted = AssetLibrary::FindArchive(path)) {
        auto bundle = MakeShared<ResourceAssetBundle>(path, "", std::string(catalog.ResourceTypeName()));
        bundle->SetDependencies();
        bundle->Adopt(std::move(mounted));
        return bundle;
    }
    // To ask for it would be a failure, with a retry that can never succeed.
    if (!ResourceVersionList::MayName(path) && !ResourceLoader::Global().ExistLocalStorage(catalog)) return nullptr;
    Log::Debug("Loading {}", path);
    return ResourceLoader::Global().Load(catalog, /*isDependencies=*/true).As<ResourceAssetBundle>();
}

} // namespace

// Knows the archives in use without keeping them.
class ArchiveUse::Registry : public Owner {
public:
    // The library must be the older service: it is then there for as long as this one is.
    Registry() { AssetLibrary::FindArchive({}); }

    // Not before the first load: archives that are mounted already need no loader.
    void ListenToLoader() {
        if (std::exchange(listening, true)) return;
        ResourceLoader::Global().Dropped.Connect(this, [](const Resource& resource) {
            const auto use = Find(resource.Name());
            if (use && use->bundle.Get() == &resource) use->state = State::Dropped;
        });
    }

    bool listening = false;
    std::map<std::string, std::weak_ptr<ArchiveUse>, std::less<>> uses;
};

std::shared_ptr<ArchiveUse> ArchiveUse::Of(const std::string& path) {
    if (auto use = Find(path); use && !use->CameToNothing()) return use;
    auto use = std::make_shared<ArchiveUse>(path, BeginLoad(path));
    Service<Registry>().uses[path] = use;
    if (use->Poll() == State::Loading) Service<Registry>().ListenToLoader();
    return use;
}

std::shared_ptr<ArchiveUse> ArchiveUse::Find(std::string_view path) {
    const auto& uses = Service<Registry>().uses;
    const auto found = uses.find(path);
    return found == uses.end() ? nullptr : found->second.lock();
}

std::vector<std::shared_ptr<ArchiveUse>> ArchiveUse::All() {
    std::vector<std::shared_ptr<ArchiveUse>> all;
    for (const auto& [path, known] : Service<Registry>().uses)
        if (auto use = known.lock()) all.push_back(std::move(use));
    return all;
}

ArchiveUse::ArchiveUse(std::string path, Shared<ResourceAssetBundle> bundle)
    : path(std::move(path)), bundle(std::move(bundle)), run(Service<Registry>()) {}

ArchiveUse::~ArchiveUse() {
    if (state == State::Loaded && run) AssetLibrary::Unmount(*bundle->Assets());
}

ArchiveUse::State ArchiveUse::Poll() {
    if (state != State::Loading) return state;
    if (bundle && bundle->Assets()) {
        AssetLibrary::Mount(bundle->Assets());
        state = State::Loaded;
    } else if (!bundle || !ResourceLoader::Global().IsLoading(*bundle)) {
        Log::Warn("{} could not be loaded and has no assets", path);
        state = State::Failed;
    }
    return state;
}

} // namespace orvane
