#pragma once

#include "engine/base/Shared.h"
#include "game/framework/resource/SystemCall.h"
#include "game/framework/sound/SoundChannel.h"
#include "game/framework/sound/SoundFile.h"
#include "game/framework/sound/SoundHandle.h"

#include <memory>
#include <span>
#include <string_view>

namespace orvane {
class Resource;
}

namespace orvane::kernel {

class SoundDriver;

// The way to the sound drivers. Screens use `AppSound`, which knows the game's channels and names.
class Sound : public SystemCall<SoundDriver> {
public:
    // What happens when the same cue, or the same channel, already sounds.
    enum class OverlapType {
        EARLIER, // The new sound is refused.
        AFTER,   // What sounds is stopped.
        OTHER,   // Both sound.
    };

    static void Initialize() {}

    // A resource goes to the driver that is named like its type; several go to the driver of the first.
    static void Register(const Resource& resource);
    static void Register(std::span<const Resource* const> resources);
    static void UnRegister(std::string_view name);
    static void UnRegisterAll();

    // `name` is "sheet:cue" and `startTime` is in milliseconds. Absent when the sound is unknown or refused.
    static Shared<SoundHandle> Play(std::string_view name, std::string_view channel, float volume, bool loop);
    static Shared<SoundHandle> Play(std::string_view name, std::string_view channel, std::string_view group,
                                    float volume, bool loop, OverlapType overlap, OverlapType channelOverlap,
                                    std::int64_t startTime);

    static std::unique_ptr<SoundChannel> Channel(std::string_view name);
    static std::unique_ptr<SoundGroup> Group(std::string_view name);
    static std::unique_ptr<SoundFile> File(std::string_view name);
};

} // namespace orvane::kernel
