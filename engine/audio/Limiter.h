#pragma once

#include <span>
#include <vector>

namespace orvane {

// Turns the mix down for a moment wherever it would rise above the ceiling. It hears what comes a little ahead, so the
// volume glides there in time and nothing crackles.
class Limiter {
public:
    static constexpr float ceiling = 0.75f; // -2.5 dBFS: between two samples the sound may be 1 dB higher still.

    explicit Limiter(int framesPerSecond);

    // How many frames later the sound comes out.
    int Delay() const { return static_cast<int>(ahead.size()); }
    // Left and right in turn.
    void Apply(std::span<float> samples);

private:
    struct Frame {
        float left = 0;
        float right = 0;
        float gain = 1;
    };

    std::vector<Frame> ahead; // A ring, whose oldest frame is at `next`.
    std::size_t next = 0;
    double gains; // The sum of those ahead.
    float gain = 1;
    int held = 0; // For how many frames the gain may not rise yet.
    float rise;   // A frame.
};

} // namespace orvane
