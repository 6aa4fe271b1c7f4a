/*
 * Works out how loud a layer is at a control value, and answers for a whole cue from its first
 * layer.
 */
#include "engine/audio/Cue.h"

#include "engine/audio/AudioClip.h"

#include <algorithm>
#include <cmath>

namespace orvane {

float Cue::Layer::GainAt(float control) const {
    if (curve.empty()) return gain;
    // The first point above `control`. Between 0.1:0 and 0.2:1, a control of 0.15 is halfway, so a
    // layer gain of 0.75 gives 0.375.
    const auto next = std::ranges::upper_bound(curve, control, {}, &Point::control);
    if (next == curve.begin()) return gain * curve.front().gain;
    if (next == curve.end()) return gain * curve.back().gain;
    const Point& previous = next[-1];
    return gain *
           std::lerp(previous.gain, next->gain, (control - previous.control) / (next->control - previous.control));
}

std::shared_ptr<const Cue> Cue::Of(std::shared_ptr<const AudioClip> clip) {
    return std::make_shared<const Cue>(Cue{.name = clip->name, .layers = {{.clip = clip}}});
}

std::int64_t Cue::Frames() const {
    return layers.front().clip->frames;
}

int Cue::FramesPerSecond() const {
    return layers.front().clip->framesPerSecond;
}

} // namespace orvane
