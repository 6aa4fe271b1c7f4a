#pragma once

#include "game/framework/sound/SoundGroup.h"

#include <string_view>

namespace orvane::kernel {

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

} // namespace orvane::kernel
