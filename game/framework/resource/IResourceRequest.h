#pragma once

#include "game/framework/resource/Resource.h"

namespace orvane {

// A load that the resource loader drives: it gets a resource's bytes and lets the resource set itself up.
class IResourceRequest {
public:
    using FinishCallback = std::function<void(IResourceRequest&)>;
    // Says whether the bytes that came are those that were expected.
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

} // namespace orvane
