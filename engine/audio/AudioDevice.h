#pragma once

#include <memory>
#include <vector>

namespace orvane {

// Where sound is heard. Until one is opened, sources are silent: they decode nothing and only follow the clock.
class AudioDevice {
public:
    // The machine's own. False, and a warning in the log, when it has none; the game goes on in silence.
    static bool Open();
    // To be called in each frame: when there were no speakers, or they have gone, as with the desktop's sound server,
    // it waits for new ones.
    static void Tend();
    // One that plays into memory, and only as far as `Record` asks.
    static bool OpenLoopback();
    // Null when none is open. A sound that is heard keeps its device alive.
    static std::shared_ptr<AudioDevice> Current();

    ~AudioDevice();

    // All that sounds is turned down to this. Only a fight's loudest blows and cries need the `Limiter` then.
    static constexpr float headroom = 0.8f;

    // Of the loopback device: the next frames of the mix, left and right in turn.
    static constexpr int loopbackFramesPerSecond = 44'100;
    std::vector<float> Record(int frames);

private:
    struct Output;
    explicit AudioDevice(std::unique_ptr<Output> output);
    static bool Adopt(std::unique_ptr<Output> output);

    std::unique_ptr<Output> output;
};

} // namespace orvane
