/*
 * Forwards playing and removal to one SoundManager, and makes the objects that steer groups,
 * channels and files. A derived driver picks the manager's kind and adds Register() and Name().
 */
#pragma once

#include "game/framework/sound/SoundDriver.h"
#include "game/framework/sound/SoundManager.h"

namespace orvane {

// A sound driver over a `SoundManager` of its own. The two drivers differ only in what they register.
class PooledSoundDriver : public kernel::SoundDriver {
public:
    SoundManager& Manager() { return manager; }

    // Takes the name of a sheet, not "sheet:cue". Sounds that already play go on, since only the
    // library entries are removed.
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

} // namespace orvane
