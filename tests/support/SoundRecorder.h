#pragma once

#include "tests/support/TestWorld.h"

#include <cstdio>

namespace orvane {
class AudioDevice;
}

namespace orvane::test {

// Records what the client plays while it is stepped, for tools/measure_sound.py. `ORVANE_RECORD` names the file, of
// 32-bit stereo samples, and ORVANE_RECORD_CHANNEL the one channel to be heard: bgm, voice or se. With a log named by
// ORVANE_RECORD_LOG, each step writes its time, its scene and what sounds there.
class SoundRecorder {
public:
    // Null unless the environment asks for it.
    static std::unique_ptr<SoundRecorder> FromEnvironment();
    ~SoundRecorder();

private:
    explicit SoundRecorder(const char* path);
    void Record();
    void WriteLog() const;

    std::FILE* samples;
    std::FILE* log;
    std::weak_ptr<AudioDevice> device; // Of one client: the others of a company are not heard.
    std::int64_t step = 0;
    StepHook hook{[this](double) { Record(); }};
};

} // namespace orvane::test
