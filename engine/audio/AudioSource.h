#pragma once

#include "engine/audio/Cue.h"

#include <map>
#include <vector>

namespace orvane {

class AudioStream;

// Plays one cue at a time. Without an `AudioDevice` it goes through the same states in silence, on the real time of
// the stepped clock. A cue ends only in `Update`, so the status is constant within a frame.
class AudioSource {
public:
    enum class Status { Stop, Playing, Paused, PlayEnd };

    // How it sounds; a change is heard at once.
    struct Mix {
        float volume = 1;
        float panDegrees = 0;          // -90 is left, 90 is right.
        float speed = 1;               // 2 is an octave higher.
        std::map<int, float> controls; // By id; an absent one is 0.
    };

    AudioSource();
    ~AudioSource();

    // `loop` repeats the whole of a cue that has no loop points of its own.
    void Play(std::shared_ptr<const Cue> cue, const Mix& mix, bool loop = false, double startSeconds = 0);
    // It counts as stopped at once, but what was heard fades: music for a moment, anything else too briefly to notice.
    void Stop();
    void Pause();
    void Resume();
    void SetMix(const Mix& value);

    // Its owner calls this once a frame, also when nothing plays.
    void Update();

    Status GetStatus() const { return status; }
    const Mix& GetMix() const { return mix; }
    // The start time plus what has been played since, every pass of a loop included.
    double PlayedSeconds() const { return playedSeconds; }

private:
    struct Fading {
        std::unique_ptr<AudioStream> stream;
        double secondsLeft;
    };

    // From where it has come to, if there is a device.
    void BeHeard();
    void ApplyMix();
    void FadeStopped();
    float Speed() const;

    std::shared_ptr<const Cue> cue;
    std::unique_ptr<AudioStream> stream; // Only while a device hears it.
    std::vector<Fading> fading;
    Mix mix;
    float detune = 0; // In semitones; a new one at each start.
    float turn = 0;   // From 0 to 1, where the next one is taken from the cue's range.
    Status status = Status::Stop;
    bool repeats = false;
    double playedSeconds = 0;
};

} // namespace orvane
