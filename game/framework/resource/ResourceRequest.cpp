#include "game/framework/resource/ResourceRequest.h"

#include "engine/base/Log.h"
#include "engine/net/HttpClient.h"
#include "engine/platform/FileJob.h"
#include "game/framework/http/HttpDaemon.h"
#include "game/framework/resource/ResourceAssetBundle.h"

namespace orvane {
namespace {

constexpr std::int64_t usualArchive = 16 << 20; // Bytes. The sample's largest has ten million.
constexpr std::int64_t largestArchive = 2 * HttpCall::usualLimit;

} // namespace

ResourceRequest::ResourceRequest(kernel::HttpConnection connection, Shared<Resource> resource, Source source,
                                 bool useLocalStorageCache, std::int64_t size, Renewal renew)
    : resource(std::move(resource)),
      useLocalStorageCache(useLocalStorageCache),
      isWhole(std::move(source.isWhole)),
      renew(std::move(renew)) {
    // A larger one may have taken its place since it was listed.
    if (size > 0) longestAnswer = 2 * std::clamp(size, usualArchive / 2, largestArchive / 2);
    isSingle = size > usualArchive; // All that is under way lies in memory.
    Initialize(std::move(connection), std::move(source.path));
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
    for (bool isReported = true; co_await Arrival();) {
        if (!isWhole || isWhole(Body())) co_await resource->Setup(std::string(Body()));
        if (resource->IsAvailable()) {
            if (onFinish) onFinish(*this);
            co_return;
        }
        isReported = !isReported;
        if (isReported)
            co_await ReportDamage();
        else
            co_await FetchAgain();
    }
}

// False when the daemon lets go of the request. A failed transfer is waited out: the player's retry goes on with it.
Task<bool> ResourceRequest::Arrival() {
    co_await Until([this] { return arrived || WasDropped() || WasGivenUp(); });
    co_return std::exchange(arrived, false);
}

Task<> ResourceRequest::FetchAgain() {
    std::string path = Path();
    if (renew) {
        Source source = co_await renew();
        isWhole = std::move(source.isWhole);
        path = std::move(source.path);
    }
    SendAgain(std::move(path));
}

Task<> ResourceRequest::ReportDamage() {
    Log::Error("The download of {} is damaged", Path());
    co_await Until([] { return !HttpDaemon::Instance().ErrorRequest(); }); // The daemon keeps one failure at a time.
    Fail();
}

bool ResourceRequest::OnRequestComplete(const kernel::HttpResponse&) {
    arrived = true;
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
    auto* bundle = dynamic_cast<ResourceAssetBundle*>(resource.Get());
    if (bundle && bundle->IsExpansion() && !isWhole && !onFinish && !path.contains("://")) { // Nobody wants the bytes.
        co_await NextFrame();
        bundle->OpenFile(path);
    } else if (auto content = co_await ReadBytes()) {
        bytes = std::move(*content);
        if (!isWhole || isWhole(bytes)) co_await resource->Setup(bytes);
    } else {
        Log::Warn("{}", content.error());
    }
    completed = true;
    if (onFinish) onFinish(*this);
}

Task<std::expected<std::string, std::string>> ResourceStorageRequest::ReadBytes() {
    if (path.contains("://")) {
        auto body = co_await HttpClient::Get(path);
        if (body && body->empty()) co_return std::unexpected(path + " is empty");
        co_return body;
    }
    const FileJob job = FileJob::Read(path);
    // Never in the first stretch, so that a load takes the same frames however fast the disk is.
    co_await NextFrame();
    co_await Until([&] { return job.IsDone(); });
    co_return std::move(job.Wait());
}

} // namespace orvane
