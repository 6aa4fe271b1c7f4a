#pragma once

#include "engine/audio/Cue.h"

namespace orvane {

class AudioDevice;

// One playing of a cue on a device. Each layer has a queue of decoded samples there. The queues start short, so that
// starting costs little, and grow to more than a second, so that a slow frame is not heard.
class AudioStream {
public:
    // It is not heard before `Run`.
    AudioStream(std::shared_ptr<AudioDevice> device, const Cue& cue, std::int64_t startFrame,
                std::optional<Cue::Loop> loop);
    ~AudioStream();

    // Decodes a little more, and starts the layers together unless they are running: at first, after a pause, or
    // after they ran dry. False once all has been heard.
    bool Run();
    void Pause();

    void SetGain(std::size_t layer, float gain);
    // Leaves only that share of all gains. The device glides there, so nothing clicks.
    void Dampen(float share);
    void SetPan(float degrees);
    void SetSpeed(float speed);

private:
    class Queue;

    std::shared_ptr<AudioDevice> device; // Outlives the queues.
    std::vector<std::unique_ptr<Queue>> queues;
    std::vector<unsigned> sources; // The device's name for each queue.
};

} // namespace orvane
