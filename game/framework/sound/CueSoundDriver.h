#pragma once

#include "engine/audio/CueSheet.h"
#include "game/framework/resource/Resource.h"
#include "game/framework/sound/Sound.h"
#include "game/framework/sound/SoundManager.h"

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

// A sound driver over a `SoundManager` of its own. The two drivers differ only in what they register.
class PooledSoundDriver : public kernel::SoundDriver {
public:
    SoundManager& Manager() { return manager; }

    void UnRegister(std::string_view name) override { manager.Remove(name); }
    void UnRegisterAll() override { manager.AllRemove(); }

    using SoundDriver::Play;
    Shared<kernel::SoundHandle> Play(std::string_view name, std::string_view channel, std::string_view group,
                                     float volume, bool loop, OverlapType overlap, OverlapType channelOverlap,
                                     std::int64_t startTime) override;

    std::unique_ptr<kernel::SoundGroup> Group(std::string_view name) override;
    std::unique_ptr<kernel::SoundChannel> Channel(std::string_view name) override;
    std::unique_ptr<kernel::SoundFile> File(std::string_view name) override;

protected:
    explicit PooledSoundDriver(SoundManager::Kind kind) : manager(kind) {}

private:
    SoundManager manager;
};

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
