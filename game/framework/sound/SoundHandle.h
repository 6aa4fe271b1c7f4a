#pragma once

#include <cstdint>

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

} // namespace orvane::kernel
