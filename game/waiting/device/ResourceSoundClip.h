#pragma once

#include "game/framework/resource/Resource.h"

namespace orvane {

struct AudioClip;

// One bare clip, for the `ClipSoundDriver`.
class ResourceSoundClip final : public Resource {
public:
    using Resource::Resource;

    Task<> Setup(std::string bytes) override;
    // Throws `std::bad_cast` for an asset that is no clip.
    Task<> Setup(NamedAsset asset) override;
    void Dispose() override;

    const std::shared_ptr<const AudioClip>& Clip() const { return clip; }

private:
    std::shared_ptr<const AudioClip> clip;
};

} // namespace orvane
