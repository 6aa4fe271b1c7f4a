/*
 * Sends the static calls of `Sound` to the cue driver, which Cues() registers on first use, so no
 * call needs a setup step before it. Only the registering of resources may go to another driver,
 * chosen by the resource's type name.
 */
#include "game/framework/sound/Sound.h"

#include "game/framework/resource/Resource.h"
#include "game/framework/sound/CueSoundDriver.h"

namespace orvane::kernel {
namespace {

SoundDriver& Cues() {
    // A driver that already holds the name is used as it is, without the cast to CueSoundDriver in
    // Get().
    return Sound::HasDriver(CueSoundDriver::name) ? Sound::Driver(CueSoundDriver::name) : CueSoundDriver::Get();
}

SoundDriver& DriverFor(const Resource& resource) {
    return resource.Type() == CueSoundDriver::name ? Cues() : Sound::Driver(resource.Type());
}

} // namespace

void Sound::Register(const Resource& resource) {
    DriverFor(resource).Register(resource);
}

void Sound::Register(std::span<const Resource* const> resources) {
    // The check guards front(), which is undefined on an empty span. Resources should share one
    // type, as the first one decides for all.
    if (!resources.empty()) DriverFor(*resources.front()).Register(resources);
}

void Sound::UnRegister(std::string_view name) {
    Cues().UnRegister(name);
}

void Sound::UnRegisterAll() {
    Cues().UnRegisterAll();
}

Shared<SoundHandle> Sound::Play(std::string_view name, std::string_view channel, float volume, bool loop) {
    return Cues().Play(name, channel, volume, loop);
}

Shared<SoundHandle> Sound::Play(std::string_view name, std::string_view channel, std::string_view group, float volume,
                                bool loop, OverlapType overlap, OverlapType channelOverlap, std::int64_t startTime) {
    return Cues().Play(name, channel, group, volume, loop, overlap, channelOverlap, startTime);
}

std::unique_ptr<SoundChannel> Sound::Channel(std::string_view name) {
    return Cues().Channel(name);
}

std::unique_ptr<SoundGroup> Sound::Group(std::string_view name) {
    return Cues().Group(name);
}

std::unique_ptr<SoundFile> Sound::File(std::string_view name) {
    return Cues().File(name);
}

} // namespace orvane::kernel
