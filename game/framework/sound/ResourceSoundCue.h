#pragma once

#include "engine/audio/CueSheet.h"
#include "game/framework/resource/Resource.h"

namespace orvane {

// One cue sheet of an archive, with the clips that it names there.
class ResourceSoundCue final : public Resource {
public:
    using Resource::Resource;

    Task<> Setup(std::string bytes) override;
    // A sheet comes only from an archive's bytes; this leaves it empty.
    Task<> Setup(NamedAsset asset) override;
    void Dispose() override;

    const std::string& Data() const { return data; }
    const CueSheet& Sheet() const { return sheet; }

private:
    std::string data;
    CueSheet sheet;
};

} // namespace orvane
