#pragma once

namespace orvane::kernel {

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

} // namespace orvane::kernel
