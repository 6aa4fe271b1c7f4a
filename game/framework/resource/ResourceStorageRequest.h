#pragma once

#include "game/framework/resource/IResourceRequest.h"

namespace orvane {

// Loads a resource whose file is on the device, reading it off the main thread. A path with "://" is fetched with a
// plain GET instead.
class ResourceStorageRequest final : public Owner, public IResourceRequest {
public:
    ResourceStorageRequest(Shared<Resource> resource, std::string path, Check isWhole = nullptr);

    void Start(FinishCallback onFinish) override;
    void Update() override;
    void Stop() override {} // A read costs nothing to leave running.
    bool IsDone() const override { return completed; }
    // The file could not be read, or is damaged.
    bool IsError() const { return completed && !resource->IsAvailable(); }

    std::string_view Body() const override { return bytes; }
    std::string Path() const override { return path; }

private:
    Task<> Process(FinishCallback onFinish);
    Task<std::expected<std::string, std::string>> ReadBytes();

    Shared<Resource> resource;
    std::string path;
    Check isWhole;
    std::string bytes;
    bool completed = false;
    std::optional<SteppedRoutine> process;
};

} // namespace orvane
