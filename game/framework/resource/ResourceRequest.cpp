#include "game/framework/resource/ResourceRequest.h"

#include "engine/base/Log.h"
#include "game/framework/http/HttpDaemon.h"

namespace orvane {

ResourceRequest::ResourceRequest(kernel::HttpConnection connection, Shared<Resource> resource, std::string path,
                                 bool useLocalStorageCache, Check isWhole, std::int64_t size)
    : resource(std::move(resource)), useLocalStorageCache(useLocalStorageCache), isWhole(std::move(isWhole)) {
    longestAnswer = std::max(longestAnswer, size);
    Initialize(std::move(connection), std::move(path));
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
    for (bool first = true; co_await Arrival(); first = false) {
        if (!isWhole || isWhole(Body())) co_await resource->Setup(std::string(Body()));
        if (resource->IsAvailable()) {
            if (onFinish) onFinish(*this);
            co_return;
        }
        if (first)
            SendAgain();
        else
            co_await ReportDamage();
    }
}

// False when the daemon lets go of the request. A failed transfer is waited out: the player's retry goes on with it.
Task<bool> ResourceRequest::Arrival() {
    co_await Until([this] { return arrived || WasDropped() || WasGivenUp(); });
    co_return std::exchange(arrived, false);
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

} // namespace orvane
