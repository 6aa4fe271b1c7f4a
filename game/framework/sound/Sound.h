#pragma once

#include "engine/base/Shared.h"
#include "game/framework/resource/SystemCall.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

namespace orvane {
class Resource;
struct AudioClip;
} // namespace orvane

namespace orvane::kernel {

// One sound that was started. It may be kept for any time: once its sound is over, it touches no other.
// Durations are seconds of game time.
class SoundHandle {
public:
    enum class PhraseState { STAY, PLAY, PAUSE, STOP, END };

    virtual ~SoundHandle() = default;

    // Starts it again, under the rules it was first started with.
    virtual void Play() = 0;
    virtual void Stop() = 0;
    virtual void Pause() = 0;
    virtual void Resume() = 0;

    virtual void SetVolume(float volume) = 0;
    virtual void SetMute(bool mute) = 0;
    virtual void SetFade(float duration, float target, bool stopAtEnd) = 0; // 0 to 1
    virtual void SetPan(float duration, float target) = 0;                  // -1 (left) to 1 (right)
    virtual void SetPitch(float duration, float target) = 0;                // -3 to 3
    // Control 0 blends the layers of the battle music.
    virtual void SetCueControl(int controlId, float value) = 0;

    // END from the frame after its sound ended or was stopped.
    virtual PhraseState GetState() const = 0;
    // Milliseconds played.
    virtual std::int64_t GetTime() const = 0;

    // The driver calls these: once a frame, and when the sound is over.
    virtual void Update() = 0;
    virtual void Release() = 0;
};

// All sounds that were started under one group name. Durations and targets are those of `SoundHandle`.
class SoundGroup {
public:
    virtual ~SoundGroup() = default;

    virtual void Pause() = 0;
    virtual void Stop() = 0;
    virtual void SetMute(bool mute) = 0;
    virtual void SetFade(float duration, float target) = 0;
    virtual void SetPan(float duration, float target) = 0;
    virtual void SetPitch(float duration, float target) = 0;
};

// All sounds on one channel. Unlike a group it has a volume, and sub-channels that follow whatever is done to it.
// Stopping a channel also removes its sub-channels.
class SoundChannel : public SoundGroup {
public:
    virtual void SetVolume(float volume) = 0;
    virtual float GetVolume() const = 0;

    // A new sub-channel starts at this channel's volume. Removing one stops its sounds.
    virtual void AddSubChannel(std::string_view name) = 0;
    virtual void RemoveSubChannel(std::string_view name) = 0;
    virtual void RemoveSubChannelAll() = 0;
    virtual bool ContainsSubChannel(std::string_view name) const = 0;
};

// The volume of one cue, wherever it plays. Sounds that already play do not follow at once.
class SoundFile {
public:
    virtual ~SoundFile() = default;

    virtual void SetVolume(float volume) = 0;
    virtual float GetVolume() const = 0;
};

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

    // `name` is "sheet:cue" and `startTime` is in milliseconds. Absent when the sound is unknown or refused.
    static Shared<SoundHandle> Play(std::string_view name, std::string_view channel, float volume, bool loop);
    static Shared<SoundHandle> Play(std::string_view name, std::string_view channel, std::string_view group,
                                    float volume, bool loop, OverlapType overlap, OverlapType channelOverlap,
                                    std::int64_t startTime);

    static std::unique_ptr<SoundChannel> Channel(std::string_view name);

    // No caller yet.
    static void Initialize() {}
    static std::unique_ptr<SoundGroup> Group(std::string_view name);
    static std::unique_ptr<SoundFile> File(std::string_view name);
    // A resource goes to the driver that is named like its type; several go to the driver of the first.
    static void Register(const Resource& resource);
    static void Register(std::span<const Resource* const> resources);
    static void UnRegister(std::string_view name);
    static void UnRegisterAll();
};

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
        for (const Resource* resource : resources) Register(*resource);
    }
    virtual void UnRegister(std::string_view name) = 0;
    virtual void UnRegisterAll() = 0;

    Shared<SoundHandle> Play(std::string_view name, std::string_view channel, float volume, bool loop) {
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
