/*
 * Reads a resource's file, or fetches it when the path is an address, and hands the bytes to the
 * resource. `Start` takes the first step at once and later `Update` calls take the rest. `Process`
 * marks the end after success and failure alike, so only the resource's availability tells them
 * apart.
 */
#include "game/framework/resource/ResourceStorageRequest.h"

#include "engine/base/Log.h"
#include "engine/net/HttpClient.h"
#include "engine/platform/FileJob.h"
#include "game/framework/resource/ResourceAssetBundle.h"

namespace orvane {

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
        // Bytes that fail the check remain in `Body`, but the resource is not set up with them,
        // which makes `IsError` true.
        if (!isWhole || isWhole(bytes)) co_await resource->Setup(bytes);
    } else {
        Log::Warn("{}", content.error());
    }
    // Set before the callback, so that it finds `IsDone` true.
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
