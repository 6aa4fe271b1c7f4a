#include "game/screens/gacha/presentation/MovieArchives.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/net/HttpClient.h"
#include "game/data/settings/ConnectConfig.h"
#include "game/framework/resource/CacheControl.h"
#include "game/framework/resource/ResourceLoader.h"
#include "game/framework/storage/File.h"
#include "game/media/assets/Archives.h"

namespace orvane {

namespace {

constexpr std::array names{"movie_cutin",  "movie_loading", "movie_revers",
                           "movie_result", "movie_step01",  "movie_step02"};
// For all downloads together. What a slow line has brought by then is kept for the next draw.
constexpr double secondsToFetch = 15;

AssetArchive::Opened IfWhole(AssetArchive::Opened archive) {
    if (!archive) return archive;
    if (const auto whole = (*archive)->Verify(); !whole) return std::unexpected(whole.error());
    return archive;
}

AssetArchive::Opened OpenCached(const std::string& path) {
    const std::string file = CacheControl::Instance().GetFullPath({.archiveFilePath = path});
    if (!kernel::File::IsExists(file)) return std::unexpected("it is not cached");
    auto archive = IfWhole(AssetArchive::OpenFile(file, path));
    if (!archive) {
        Log::Warn("The cached {} is damaged and is fetched again: {}", path, archive.error());
        kernel::File::DeleteFile(file);
    }
    return archive;
}

Task<AssetArchive::Opened> Fetch(std::string path, double deadline) {
    const double secondsLeft = deadline - Clock::RealTime();
    if (secondsLeft <= 0) co_return std::unexpected("there is no time left");
    // The version in the address keeps caches on the way from answering with an old file.
    const std::string address =
        fmt::format("{}{}{}?={}", ConnectConfig::GetCurrentServerInfo().cdn, ResourceLoader::GetPlatformPath(), path,
                    CacheControl::Instance().VersionOf(path));
    const auto bytes = co_await HttpClient::Get(address, secondsLeft);
    if (!bytes) co_return std::unexpected(bytes.error());

    auto archive = IfWhole(AssetArchive::Open(*bytes, path));
    if (archive) CacheControl::Instance().WriteFile(path, *bytes);
    co_return archive;
}

} // namespace

Task<MovieArchives> MovieArchives::Bind() {
    MovieArchives bound;
    const double deadline = Clock::RealTime() + secondsToFetch;
    for (const char* name : names) {
        co_await NextFrame(); // Checking an archive reads all of it.
        const std::string path = Archives::Movie(name);
        AssetArchive::Opened archive = OpenCached(path);
        if (!archive) archive = co_await Fetch(path, deadline);
        if (archive)
            bound.archives.push_back(std::move(*archive));
        else
            Log::Warn("{} is left out: {}", path, archive.error());
    }
    co_return bound;
}

std::shared_ptr<const MovieFile> MovieArchives::Find(std::string_view name) const {
    for (const auto& archive : archives)
        if (archive->Has<MovieFile>(name)) return archive->Get<MovieFile>(name);
    Log::Warn("The movie {} is in none of the archives.", name);
    return nullptr;
}

} // namespace orvane
