/*
 * Keeps the state and the time of one cue, and a stream beside them when there is a device to hear
 * it. Update adds the real time that has passed, at the cue's speed, so a device that opens later
 * joins at the right place through BeHeard. Streams stopped while playing move to a list of their
 * own, which Update fades and clears even when nothing plays.
 */
#include "engine/audio/AudioSource.h"

#include "engine/audio/AudioDevice.h"
#include "engine/audio/AudioStream.h"
#include "engine/base/Clock.h"

#include <algorithm>
#include <cmath>

namespace orvane {
namespace {

constexpr float slowestSpeed = 0.01f; // Nothing plays backwards.
constexpr double musicFadeSeconds = 0.25;
constexpr float goldenStep = 0.618f; // Steps of this length never come close to the last few places.

} // namespace

AudioSource::AudioSource() = default;

AudioSource::~AudioSource() = default;

void AudioSource::Play(std::shared_ptr<const Cue> newCue, const Mix& newMix, bool loop, double startSeconds) {
    // Before anything else, while `repeats` still tells how the old cue has to fade.
    Stop();
    cue = std::move(newCue);
    mix = newMix;
    repeats = loop || cue->loop;
    turn = std::fmod(turn + goldenStep, 1.0f);
    // The first turns, 0.618, 0.236 and 0.854, give about +0.24, -0.53 and +0.71 semitones for a
    // range of 1.
    detune = std::lerp(-cue->detune, cue->detune, turn);
    playedSeconds = std::max(startSeconds, 0.0);
    status = Status::Playing;
    BeHeard();
}

void AudioSource::BeHeard() {
    auto device = AudioDevice::Current();
    if (!device) return;
    const Cue::Loop span = cue->loop.value_or(Cue::Loop{0, cue->Frames()});
    auto frame = static_cast<std::int64_t>(playedSeconds * cue->FramesPerSecond());
    // In a loop from 100 to 400, frame 950 becomes 100 + 850 % 300 = 350.
    if (frame >= span.end) frame = repeats ? span.start + (frame - span.start) % (span.end - span.start) : span.end;
    stream =
        std::make_unique<AudioStream>(std::move(device), *cue, frame, repeats ? std::optional(span) : std::nullopt);
    ApplyMix();
    stream->Run();
}

void AudioSource::Stop() {
    if (stream && status == Status::Playing) {
        if (!repeats) stream->Dampen(0);
        fading.push_back({std::move(stream), repeats ? musicFadeSeconds : 0});
    }
    stream = nullptr;
    cue = nullptr;
    status = Status::Stop;
}

void AudioSource::Pause() {
    if (status != Status::Playing) return;
    status = Status::Paused;
    if (stream) stream->Pause();
}

void AudioSource::Resume() {
    if (status != Status::Paused) return;
    status = Status::Playing;
    if (stream) stream->Run();
}

void AudioSource::SetMix(const Mix& value) {
    mix = value;
    if (stream) ApplyMix();
}

void AudioSource::Update() {
    FadeStopped();
    if (status != Status::Playing) return;
    if (!stream) BeHeard();
    playedSeconds += Clock::RealDeltaTime() * Speed();
    const bool goesOn = stream ? stream->Run() : repeats || playedSeconds * cue->FramesPerSecond() < cue->Frames();
    if (goesOn) return;
    // The stream has played out, so it is dropped before Stop could put it among the fading ones.
    stream = nullptr;
    Stop();
    status = Status::PlayEnd;
}

// A stream goes one frame after it has become silent, so that the device has had the time to glide there.
void AudioSource::FadeStopped() {
    std::erase_if(fading, [](const Fading& stopped) { return stopped.secondsLeft <= 0; });
    for (Fading& stopped : fading) {
        const double before = stopped.secondsLeft;
        stopped.secondsLeft = std::max(before - Clock::RealDeltaTime(), 0.0);
        // Dampen scales the gain as it is now, so each share is relative to the last: from 0.25 s,
        // steps of 0.05 s give 0.8 and then 0.75, together 0.6 = 0.15 / 0.25. `before` is never 0,
        // as those streams were erased above.
        stopped.stream->Dampen(static_cast<float>(stopped.secondsLeft / before));
    }
}

float AudioSource::Speed() const {
    // Twelve semitones double the speed, so a detune of 3 multiplies it by 2^0.25, about 1.19.
    return std::max(mix.speed, slowestSpeed) * std::exp2(detune / 12);
}

void AudioSource::ApplyMix() {
    for (std::size_t index = 0; index < cue->layers.size(); ++index) {
        const Cue::Layer& layer = cue->layers[index];
        const auto control = mix.controls.find(layer.controlId);
        stream->SetGain(index, mix.volume * layer.GainAt(control == mix.controls.end() ? 0 : control->second));
    }
    stream->SetPan(mix.panDegrees);
    stream->SetSpeed(Speed());
}

} // namespace orvane
