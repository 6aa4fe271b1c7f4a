/*
 * Gathers the film archives for a show, each from the cache if it is there and whole, otherwise
 * from the server, and later finds films in them by name. OpenCached and Fetch both answer with an
 * archive or a reason, so Bind can try one after the other and go on without an archive that fails
 * both. Reading and checking whole files is left to jobs, while the coroutine waits for them.
 */
#include "game/screens/gacha/presentation/MovieArchives.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Zip.h"
#include "engine/jobs/Job.h"
#include "engine/jobs/RemoveFile.h"
#include "engine/net/HttpClient.h"
#include "game/data/settings/ConnectConfig.h"
#include "game/framework/resource/CacheControl.h"
#include "game/framework/resource/ResourceLoader.h"
#include "game/media/assets/Archives.h"

namespace orvane {

namespace {

constexpr std::array names{"movie_cutin",  "movie_loading", "movie_revers",
                           "movie_result", "movie_step01",  "movie_step02"};
// For all downloads together. What a slow line has brought by then is kept for the next draw.
constexpr double secondsToFetch = 15;

std::filesystem::path CachedFile(const std::string& path) {
    return CacheControl::Instance().GetFullPath({.archiveFilePath = path});
}

// Checking an archive reads all of it.
Task<AssetArchive::Opened> OpenCached(std::string path) {
    const std::filesystem::path file = CachedFile(path);
    if (!Files::Exists(file)) co_return std::unexpected("it is not cached");
    const Job<std::expected<void, std::string>> check(Workplace::Files, [file] -> std::expected<void, std::string> {
        const auto bytes = SharedBytes::MapFile(file);
        return bytes ? Zip::Verify(bytes->view) : std::unexpected(bytes.error());
    });
    // Waiting here first means that the Wait below finds a finished job and does not block the
    // caller.
    co_await Until([&] { return check.IsDone(); });
    if (check.Wait()) co_return AssetArchive::OpenFile(file, path);
    Log::Warn("The cached {} is damaged and is fetched again: {}", path, check.Wait().error());
    // If the fetch fails too, a file left behind would be read, checked and refused again at the
    // next draw.
    RemoveFile(file);
    co_return std::unexpected(check.Wait().error());
}

Task<AssetArchive::Opened> Fetch(std::string path, double deadline) {
    // The time is shared: if 12 of the 15 seconds are gone, this request gets 3. Once they are
    // used up, the remaining archives can still come from the cache, but no request is sent.
    const double secondsLeft = deadline - Clock::RealTime();
    if (secondsLeft <= 0) co_return std::unexpected("there is no time left");
    // The version in the address keeps caches on the way from answering with an old file.
    const std::string address =
        fmt::format("{}{}{}?={}", ConnectConfig::GetCurrentServerInfo().cdn, ResourceLoader::GetPlatformPath(), path,
                    CacheControl::Instance().VersionOf(path));
    auto answer = co_await HttpClient::Get(address, secondsLeft);
    if (!answer) co_return std::unexpected(answer.error());

    using Whole = std::expected<std::string, std::string>;
    // The check comes before the write, so that a broken download never enters the cache. The job
    // owns the bytes and hands them back, which lets the archive be opened from memory without
    // reading the new file.
    const Job<Whole> arrival(Workplace::Files, [bytes = std::move(*answer), file = CachedFile(path)] mutable -> Whole {
        if (const auto whole = Zip::Verify(bytes); !whole) return std::unexpected(whole.error());
        CacheControl::WriteFile(file, bytes);
        return std::move(bytes);
    });
    co_await Until([&] { return arrival.IsDone(); });
    if (!arrival.Wait()) co_return std::unexpected(arrival.Wait().error());
    co_return AssetArchive::Open(std::move(*arrival.Wait()), path);
}

} // namespace

Task<MovieArchives> MovieArchives::Bind() {
    MovieArchives bound;
    const double deadline = Clock::RealTime() + secondsToFetch;
    for (const char* name : names) {
        const std::string path = Archives::Movie(name);
        AssetArchive::Opened archive = co_await OpenCached(path);
        // The cache is tried before the deadline matters, and the loop never stops early: one lost
        // archive costs only its own films.
        if (!archive) archive = co_await Fetch(path, deadline);
        if (archive)
            bound.archives.push_back(std::move(*archive));
        else
            Log::Warn("{} is left out: {}", path, archive.error());
    }
    co_return bound;
}

std::shared_ptr<const MovieFile> MovieArchives::Find(std::string_view name) const {
    // The first archive that has the name decides, in the order of `names`; later ones are not
    // asked, even if it gives null.
    for (const auto& archive : archives)
        if (archive->Has<MovieFile>(name)) return archive->Get<MovieFile>(name);
    Log::Warn("The movie {} is in none of the archives.", name);
    return nullptr;
}

} // namespace orvane
