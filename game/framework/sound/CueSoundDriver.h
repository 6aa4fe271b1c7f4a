#pragma once

#include "game/framework/sound/PooledSoundDriver.h"

namespace orvane {

// The game's sound driver. It plays the cues of cue sheets, each under the name "sheet:cue".
class CueSoundDriver final : public PooledSoundDriver {
public:
    static constexpr std::string_view name = "SoundCue";

    // The registered one. The first call registers it, so that a button can click in a world that was never booted.
    static CueSoundDriver& Get();

    CueSoundDriver() : PooledSoundDriver(SoundManager::Kind::Cues) {}

    std::string_view Name() const override { return name; }

    using SoundDriver::Register;
    void Register(std::shared_ptr<const AudioClip>) override {} // It plays no bare clips.
    void Register(const Resource& resource) override;
};

} // namespace orvane
