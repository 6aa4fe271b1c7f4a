/*
 * Gets a resource's bytes from the server or from the device and sets the resource up with them,
 * each as a coroutine that `Update` steps. For a download the HTTP callbacks merely note the
 * arrival; `Process` then has the body checked and stored on a worker, sets the resource up, and
 * chooses between finishing, a silent second fetch and a retry by the player. Success is read from
 * the resource's `IsAvailable`, not from a return value.
 */
#include "game/framework/resource/ResourceRequest.h"

#include "engine/base/Log.h"
#include "engine/data/Files.h"
#include "engine/jobs/RemoveFile.h"
#include "engine/net/HttpClient.h"
#include "game/framework/resource/ResourceAssetBundle.h"

namespace orvane {
namespace {

constexpr std::int64_t usualArchive = 16 << 20; // Bytes. The sample's largest has ten million.
constexpr std::int64_t largestArchive = 2 * HttpCall::usualLimit;

enum class Arrived { Damaged, Whole, Stored };

// Runs on the worker. Without a cache file, or when the write fails, the result is still `Whole`,
// so that the resource can be set up from memory.
Arrived CheckAndStore(std::string_view body, const ResourceRequest::Source& source) {
    if (source.isWhole && !source.isWhole(body)) return Arrived::Damaged;
    const bool isStored = !source.file.empty() && CacheControl::WriteFile(source.file, body, source.md5);
    return isStored ? Arrived::Stored : Arrived::Whole;
}

// An archive is read where it lies. False for any other resource, which wants the bytes.
bool SetUpArchive(Resource& resource, const std::filesystem::path& file) {
    auto* bundle = dynamic_cast<ResourceAssetBundle*>(&resource);
    if (bundle && bundle->IsExpansion())
        bundle->OpenFile(file);
    else if (bundle)
        bundle->Load(std::string());
    // True says only that the resource is a bundle, not that it opened; `SetUp` asks `IsAvailable`
    // for that.
    return bundle;
}

// Or not for long, or traffic is halted already.
bool NothingElseComes() {
    const HttpDaemon& daemon = HttpDaemon::Instance();
    return daemon.ErrorRequest() || daemon.IsIdle() || daemon.IsLineDead();
}

} // namespace

// A known size allows an answer of twice that size, but no less than `usualArchive` and no more
// than `largestArchive`: 1,000,000 bytes are raised to 8,388,608 and so allow 16,777,216. A size
// of 0 leaves the limit as it was.
ResourceRequest::ResourceRequest(kernel::HttpConnection connection, Shared<Resource> resource, Source source,
                                 std::int64_t size, Renewal renew)
    : resource(std::move(resource)), source(std::move(source)), renew(std::move(renew)) {
    // A larger one may have taken its place since it was listed.
    if (size > 0) longestAnswer = 2 * std::clamp(size, usualArchive / 2, largestArchive / 2);
    isSingle = size > usualArchive; // All that is under way lies in memory.
    // The parameter `source` has been moved from by now, hence the member.
    Initialize(std::move(connection), this->source.path);
}

void ResourceRequest::Start(FinishCallback onFinish) {
    process.emplace(Process(std::move(onFinish)));
    SendToServer();
}

void ResourceRequest::Update() {
    if (!process || process->Step()) return;
    process.reset();
    finished = true;
    EndRequest();
}

std::string_view ResourceRequest::Body() const {
    const auto response = HttpResponse();
    return response ? std::string_view(response->Body()) : "";
}

Task<> ResourceRequest::Process(FinishCallback onFinish) {
    // `isReported` flips with each damaged body: the first makes it false and is fetched again
    // silently, the second makes it true and is reported, a third would be silent again. Failed
    // transfers do not touch it.
    for (bool isReported = true; co_await Arrival();) {
        if (!HasCome()) {
            if (!co_await AskForRetry()) co_return;
            continue;
        }
        co_await SetUp();
        if (resource->IsAvailable()) {
            // `IsDone` is still false inside the callback, because `Update` sets `finished` only
            // after this routine has ended.
            if (onFinish) onFinish(*this);
            co_return;
        }
        isReported = !isReported;
        if (!isReported) {
            co_await FetchAgain();
            continue;
        }
        Log::Error("The download of {} is damaged", Path());
        if (!co_await AskForRetry()) co_return;
    }
}

// False when the daemon lets go of the request.
Task<bool> ResourceRequest::Arrival() {
    co_await Until([this] { return arrived || WasDropped() || WasGivenUp(); });
    // Cleared as it is read, so that the next round waits for an arrival of its own.
    co_return std::exchange(arrived, false);
}

Task<> ResourceRequest::SetUp() {
    const auto answer = HttpResponse();
    // The job works on copies of the answer and the source, so it touches no member of this
    // request while the main thread goes on. The backlog moves into the closure and is held there.
    const Job<Arrived> arrival(Workplace::Files, [answer, from = source, held = std::exchange(backlog, {})] {
        return CheckAndStore(answer->Body(), from);
    });
    co_await Until([&] { return arrival.IsDone(); });
    const Arrived state = arrival.Wait();
    // The resource stays unavailable, which is how `Process` learns of the damage.
    if (state == Arrived::Damaged) co_return;
    // An archive is opened from the file just written. When nothing was stored, even an archive is
    // set up from the bytes in memory.
    if (state == Arrived::Whole || !SetUpArchive(*resource, source.file)) co_await resource->Setup(answer->Body());
    // A file that the resource could not use must not stay in the cache as if it were good.
    if (state == Arrived::Stored && !resource->IsAvailable()) RemoveFile(source.file);
}

Task<> ResourceRequest::FetchAgain() {
    // Path, check, cache file and seal change together, so the next body is judged by the source
    // it came from.
    if (renew) source = co_await renew();
    SendAgain(source.path);
}

// False when the player goes to the title instead.
Task<bool> ResourceRequest::AskForRetry() {
    co_await Until(&NothingElseComes);
    // If another request has halted the daemon, its outcome decides for this one too. Otherwise
    // this one fails itself, and `Process` goes back to waiting for an arrival.
    const Shared<WebApiRequest> asked = HttpDaemon::Instance().ErrorRequest();
    if (!asked) {
        Fail();
        co_return true;
    }
    co_await Until([] { return !HttpDaemon::Instance().ErrorRequest(); });
    // `asked` is held here, so its fate can still be read after the daemon has let go of it.
    if (asked->WasDropped() || asked->WasGivenUp()) co_return false;
    SendAgain(source.path);
    co_return true;
}

bool ResourceRequest::HasCome() const {
    const auto answer = HttpResponse();
    return answer && answer->Status() == static_cast<int>(kernel::HttpResponse::StatusCode::Ok);
}

// To the daemon a failed transfer is over like any other, so that the next files have their turn.
bool ResourceRequest::OnHttpComplete(const kernel::HttpResponse& response) {
    if (HasCome()) return WebApiRequest::OnHttpComplete(response);
    Log::Error("onHttpComplete : {} from {}", response.StatusName(), Path());
    EndRequest();
    return true;
}

bool ResourceRequest::OnRequestComplete(const kernel::HttpResponse&) {
    arrived = true;
    if (HasCome()) backlog = HttpDaemon::Instance().JoinBacklog(isSingle);
    return true;
}

ResourceStorageRequest::ResourceStorageRequest(Shared<Resource> resource, std::string path, Check isWhole)
    : resource(std::move(resource)), path(std::move(path)), isWhole(std::move(isWhole)) {}

void ResourceStorageRequest::Start(FinishCallback onFinish) {
    process.emplace(Process(std::move(onFinish)));
    Update();
}

void ResourceStorageRequest::Update() {
    if (process && !process->Step()) process.reset();
}

Task<> ResourceStorageRequest::Process(FinishCallback onFinish) {
    const bool isAddress = path.contains("://");
    // Only a bundle on the device with neither check nor callback is spared the read; `Body` then
    // stays empty.
    const bool wantsBytes = isWhole || onFinish || isAddress || !dynamic_cast<ResourceAssetBundle*>(resource.Get());
    std::optional<std::string> problem;
    if (!wantsBytes)
        co_await NextFrame();
    else if (auto content = co_await ReadBytes())
        bytes = std::move(*content);
    else
        problem = content.error();

    if (problem)
        Log::Warn("{}", *problem);
    else if (isAddress || !SetUpArchive(*resource, path))
        co_await resource->Setup(bytes);
    // Set before the callback, which therefore finds `IsDone` true. Unlike a download's, this
    // callback also comes after a failure.
    completed = true;
    if (onFinish) onFinish(*this);
}

Task<std::expected<std::string, std::string>> ResourceStorageRequest::ReadBytes() {
    if (path.contains("://")) {
        auto body = co_await HttpClient::Get(path);
        if (body && body->empty()) co_return std::unexpected(path + " is empty");
        co_return body;
    }
    using Content = std::expected<std::string, std::string>;
    const Job<Content> reading(Workplace::Files, [file = path, check = isWhole]() -> Content {
        auto content = Files::Read(file);
        if (content && check && !check(*content)) return std::unexpected(file + " is not what was expected");
        return content;
    });
    co_await Until([&] { return reading.IsDone(); });
    co_return std::move(reading.Wait());
}

} // namespace orvane
