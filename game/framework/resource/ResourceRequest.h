#pragma once

#include "game/framework/http/WebApiRequest.h"
#include "game/framework/resource/IResourceRequest.h"

namespace orvane {

// Loads a resource by a download. A damaged body is fetched once more in silence; after that it counts as a failed
// transfer, which halts the HTTP daemon until the player retries.
class ResourceRequest final : public WebApiRequest, public IResourceRequest {
public:
    // `size` is the body's, if it is known.
    ResourceRequest(kernel::HttpConnection connection, Shared<Resource> resource, std::string path,
                    bool useLocalStorageCache, Check isWhole = nullptr, std::int64_t size = 0);

    // `onFinish` is called once the resource is set up, so only with a good body.
    void Start(FinishCallback onFinish) override;
    void Update() override;
    void Stop() override { WebApiRequest::Stop(); }
    bool IsDone() const override { return finished; }
    bool WasDropped() const override { return WebApiRequest::WasDropped(); }

    // The part of the path after its last "/".
    std::string Name() const { return Path().substr(Path().rfind('/') + 1); }
    std::string Path() const override { return WebApiRequest::Path(); }
    std::string_view Body() const override;
    bool UseLocalStorageCache() const override { return useLocalStorageCache; }
    std::shared_ptr<const AssetArchive> AssetBundle() const override { return resource->AssetBundle(); }

private:
    Task<> Process(FinishCallback onFinish);
    Task<bool> Arrival();
    Task<> ReportDamage();
    bool OnRequestComplete(const kernel::HttpResponse& response) override;

    Shared<Resource> resource;
    bool useLocalStorageCache;
    Check isWhole;
    bool arrived = false;
    bool finished = false;
    std::optional<SteppedRoutine> process;
};

} // namespace orvane
