/*
 * Declares what a sound driver must offer, and builds the list forms of Register() and the short
 * Play() on the virtual ones. An override hides the other overloads of its name, so a derived
 * driver needs `using` declarations to keep them callable on its own type.
 */
#pragma once

#include "game/framework/sound/Sound.h"

namespace orvane {
struct AudioClip;
}

namespace orvane::kernel {

// What stands behind the facade `Sound`, which describes the operations.
class SoundDriver : public IDriver {
public:
    using OverlapType = Sound::OverlapType;

    virtual void Register(std::shared_ptr<const AudioClip> clip) = 0;
    // Throws `std::bad_cast` for a resource of another driver.
    virtual void Register(const Resource& resource) = 0;
    void Register(std::span<const std::shared_ptr<const AudioClip>> clips) {
        for (const auto& clip : clips) Register(clip);
    }
    void Register(std::span<const Resource* const> resources) {
        // Each pointer is dereferenced, so the list must hold no null.
        for (const Resource* resource : resources) Register(*resource);
    }
    virtual void UnRegister(std::string_view name) = 0;
    virtual void UnRegisterAll() = 0;

    Shared<SoundHandle> Play(std::string_view name, std::string_view channel, float volume, bool loop) {
        // With OTHER twice, neither the same cue nor a busy channel is stopped for the new sound.
        return Play(name, channel, "anonymous", volume, loop, OverlapType::OTHER, OverlapType::OTHER, 0);
    }
    virtual Shared<SoundHandle> Play(std::string_view name, std::string_view channel, std::string_view group,
                                     float volume, bool loop, OverlapType overlap, OverlapType channelOverlap,
                                     std::int64_t startTime) = 0;

    virtual std::unique_ptr<SoundGroup> Group(std::string_view name) = 0;
    virtual std::unique_ptr<SoundChannel> Channel(std::string_view name) = 0;
    virtual std::unique_ptr<SoundFile> File(std::string_view name) = 0;
};

} // namespace orvane::kernel
