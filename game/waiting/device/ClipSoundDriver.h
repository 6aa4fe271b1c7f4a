#pragma once

#include "game/framework/sound/CueSoundDriver.h"
#include "game/waiting/device/ResourceSoundClip.h"

namespace orvane {

// A sound driver that plays bare clips, each under its own name. The game does not register it.
class ClipSoundDriver final : public PooledSoundDriver {
public:
    ClipSoundDriver() : PooledSoundDriver(SoundManager::Kind::Clips) {}

    std::string_view Name() const override { return "SoundMirel"; }

    using SoundDriver::Register;
    void Register(std::shared_ptr<const AudioClip> clip) override { Manager().SetSound(std::move(clip)); }
    void Register(const Resource& resource) override {
        Register(dynamic_cast<const ResourceSoundClip&>(resource).Clip());
    }
};

} // namespace orvane
