#pragma once

namespace orvane::kernel {

// The volume of one cue, wherever it plays. Sounds that already play do not follow at once.
class SoundFile {
public:
    virtual ~SoundFile() = default;

    virtual void SetVolume(float volume) = 0;
    virtual float GetVolume() const = 0;
};

} // namespace orvane::kernel
