#pragma once

#include "game/framework/http/HttpDaemon.h"
#include "game/framework/http/WebApiRequest.h"
#include "game/framework/resource/Resource.h"

namespace orvane {

// A load that the resource loader drives: it gets a resource's bytes and lets the resource set itself up.
class IResourceRequest {
public:
    using FinishCallback = std::function<void(IResourceRequest&)>;
    // Says whether the bytes that came are those that were expected. It is called beside the main thread.
    using Check = std::function<bool(std::string_view)>;

    virtual ~IResourceRequest() = default;

    virtual void Start(FinishCallback onFinish) = 0;
    virtual void Update() = 0;
    virtual void Stop() = 0;
    // Nothing more will happen; the resource says whether it went well.
    virtual bool IsDone() const = 0;
    // The HTTP daemon was cleared under it.
    virtual bool WasDropped() const { return false; }

    virtual std::string_view Body() const = 0;
    virtual std::string Path() const = 0;
    virtual bool UseLocalStorageCache() const { return false; }
    virtual std::shared_ptr<const AssetArchive> AssetBundle() const { return nullptr; }
    bool HasAssetBundle() const { return AssetBundle() != nullptr; }
};

// Loads a resource by a download. Its body is checked, and written to the cache, beside the main thread. A damaged one
// is fetched once more in silence, from where it lies now; after that it counts as a failed transfer. That halts the
// HTTP daemon until the player retries, but only once all other files have come or the line is dead, and once for all
// that have not come.
class ResourceRequest final : public WebApiRequest, public IResourceRequest {
public:
    struct Source {
        std::string path;
        Check isWhole;
        std::filesystem::path file = {}; // In the cache; empty for what is not kept there.
        std::string md5 = {};            // Seals that file.
    };
    using Renewal = std::function<Task<Source>()>;

    // `size` is the body's, if it is known.
    ResourceRequest(kernel::HttpConnection connection, Shared<Resource> resource, Source source, std::int64_t size = 0,
                    Renewal renew = nullptr);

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
    bool UseLocalStorageCache() const override { return !source.file.empty(); }
    std::shared_ptr<const AssetArchive> AssetBundle() const override { return resource->AssetBundle(); }

private:
    Task<> Process(FinishCallback onFinish);
    Task<bool> Arrival();
    Task<> SetUp();
    bool HasCome() const;
    Task<> FetchAgain();
    Task<bool> AskForRetry();
    bool OnHttpComplete(const kernel::HttpResponse& response) override;
    bool OnRequestComplete(const kernel::HttpResponse& response) override;

    Shared<Resource> resource;
    Source source;
    Renewal renew;
    HttpDaemon::Backlog backlog; // From its arrival until the file is written.
    bool arrived = false;
    bool finished = false;
    std::optional<SteppedRoutine> process;
};

// Loads a resource whose file is on the device, reading and checking it beside the main thread. A path with "://" is
// fetched with a plain GET instead.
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
