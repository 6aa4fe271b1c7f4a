#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace orvane {

struct AudioClip;

// A named sound: one clip, or several that run in step and are blended by a control value.
struct Cue {
    struct Point {
        float control;
        float gain;
    };

    struct Layer {
        // Its gain while its control has that value: straight lines between the points, level beyond them.
        float GainAt(float control) const;

        std::shared_ptr<const AudioClip> clip;
        float gain = 1;
        int controlId = 0;
        std::vector<Point> curve; // By rising control value. Without points the layer always sounds.
    };

    // Frames; `end` is the first that is not heard.
    struct Loop {
        std::int64_t start;
        std::int64_t end;
    };

    // One clip as it is, under its own name.
    static std::shared_ptr<const Cue> Of(std::shared_ptr<const AudioClip> clip);

    std::int64_t Frames() const;
    int FramesPerSecond() const;

    std::string name;
    std::vector<Layer> layers; // At least one; all have the same length and rate.
    std::optional<Loop> loop;  // A cue with loop points repeats whether or not its source is told to.
    float detune = 0;          // Semitones up or down by which one start may differ from the next.
    float hush = 1;            // How loud the music may be while this sounds.
};

} // namespace orvane
