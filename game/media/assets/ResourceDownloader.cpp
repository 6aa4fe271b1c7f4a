#include "game/media/assets/ResourceDownloader.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/data/Record.h"
#include "engine/net/HttpClient.h"
#include "game/data/settings/ConnectConfig.h"
#include "game/framework/resource/ResourceLoader.h"
#include "game/server/AppTime.h"

ORVANE_RECORD(orvane::ResourceVersionList);

namespace orvane {
namespace {

// Beginning a load looks into the cache, so a list of hundreds is spread over frames.
constexpr std::size_t loadsInFirstFrame = 12;
constexpr std::size_t loadsInLaterFrames = 11;
constexpr std::size_t longestList = 4 << 20; // Bytes. The sample's has 50,000.

std::expected<ResourceVersionList, std::string> ListIn(std::string_view body) {
    if (body.size() > longestList) return std::unexpected(fmt::format("it has more than {} bytes", longestList));
    return FromJson<ResourceVersionList>(body);
}

Task<ResourceCatalog> Renewed(ResourceCatalog catalog);

ResourceCatalog CatalogOf(const ResourceVersionData& entry) {
    return {.name = entry.file,
            .archiveFilePath = entry.file,
            .loadedExpansion = false,
            .version = entry.version,
            .size = entry.size,
            .md5 = entry.md5,
            .renew = &Renewed};
}

Task<ResourceCatalog> Renewed(ResourceCatalog catalog) {
    const auto list = co_await ResourceVersionList::Fetch();
    if (!list) co_return catalog;
    const auto entry = std::ranges::find(list->files, catalog.archiveFilePath, &ResourceVersionData::file);
    co_return entry == list->files.end() ? catalog : CatalogOf(*entry);
}

// Puts the file where another name has brought it already.
bool TakeFrom(const ResourceCatalog& twin, const ResourceCatalog& catalog) {
    CacheControl& cache = CacheControl::Instance();
    if (!CacheControl::IsSafePath(catalog.archiveFilePath) || !cache.IsAvailable(twin) || !cache.IsSealed(twin))
        return false;
    cache.DeleteFileIfUpdatable(catalog);
    cache.UpdateVersion(catalog);
    const std::filesystem::path file = cache.GetFullPath(catalog);
    std::error_code error;
    std::filesystem::create_directories(file.parent_path(), error);
    std::filesystem::create_hard_link(cache.GetFullPath(twin), file, error); // Nobody writes into a cached file.
    return !error;
}

struct NamedFiles {
    std::optional<std::set<std::string>> paths; // None before the first list.
};

} // namespace

Task<std::expected<ResourceVersionList, std::string>> ResourceVersionList::Fetch() {
    // The time in the address keeps caches on the way from answering with an old list.
    const auto body = co_await HttpClient::Get(
        fmt::format("{}{}resource_version.json?t={}", ConnectConfig::GetCurrentServerInfo().cdn,
                    ResourceLoader::GetPlatformPath(), AppTime::FromDateTime(DateTime::UtcNow())));
    auto list = body ? ListIn(*body) : std::unexpected(body.error());
    if (list) {
        auto& paths = Service<NamedFiles>().paths.emplace();
        for (const ResourceVersionData& entry : list->files) paths.insert(entry.file);
        co_return std::move(*list);
    }
    Log::Warn("resource_version.json: {}", list.error());
    co_return std::unexpected("データを確認できませんでした。\n通信環境の良い場所で、もう一度お試しください。");
}

bool ResourceVersionList::MayName(const std::string& path) {
    const auto& paths = Service<NamedFiles>().paths;
    return !paths || paths->contains(path);
}

void ResourceDownloader::SetResourceVersionList(const ResourceVersionList& list) {
    for (const ResourceVersionData& entry : list.files) {
        if (!listedPaths.insert(entry.file).second) continue; // The first of a repeated path counts.
        catalogs.push_back(CatalogOf(entry));
    }
}

void ResourceDownloader::ClearList() {
    catalogs.clear();
    listedPaths.clear();
}

void ResourceDownloader::DownloadStart() {
    allStarted = complete = false;
    Start(Download());
}

Routine ResourceDownloader::Download() {
    std::map<std::string, ResourceCatalog> fetched; // By digest. The same bytes under another name need not come again.
    std::vector<ResourceCatalog> twins;
    std::size_t nextPause = loadsInFirstFrame;
    for (std::size_t index = 0; index < catalogs.size(); ++index) {
        if (index == nextPause) {
            nextPause += loadsInLaterFrames;
            co_await NextFrame();
        }
        const ResourceCatalog& catalog = catalogs[index];
        const bool isNew = catalog.md5.empty() || fetched.try_emplace(catalog.md5, catalog).second;
        if (!isNew && CacheControl::Instance().IsNeedDownload(catalog))
            twins.push_back(catalog);
        else // Not registered by name: a screen that asks for the same path must get a catalog that opens its archive.
            ResourceLoader::Global().Load(catalog);
    }
    allStarted = true;

    co_await NextFrame();
    co_await Until([] { return ResourceLoader::Global().IsLoadCompleted(); });
    for (const ResourceCatalog& twin : twins)
        if (!TakeFrom(fetched.at(twin.md5), twin)) ResourceLoader::Global().Load(twin);
    co_await Until([] { return ResourceLoader::Global().IsLoadCompleted(); });
    // In whichever version: it may have been replaced meanwhile.
    const auto isLost = [](const ResourceCatalog& catalog) {
        return CacheControl::Instance().IsNeedDownload({.archiveFilePath = catalog.archiveFilePath});
    };
    lostFiles = static_cast<int>(std::ranges::count_if(catalogs, isLost));
    ClearList();
    complete = true;
    onComplete();
}

void ResourceDownloader::Stop() {
    StopRoutines();
    ResourceLoader::Global().RequestClear();
    ClearList();
}

float ResourceDownloader::GetProgress() const {
    if (complete) return 1;
    if (!allStarted || catalogs.empty()) return 0;
    const int total = static_cast<int>(catalogs.size());
    return float(std::max(total - ResourceLoader::Global().NumRequesting(), 0)) / total;
}

} // namespace orvane
