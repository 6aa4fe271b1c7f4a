#include "engine/audio/AudioSource.h"

#include "engine/audio/AudioDevice.h"
#include "engine/audio/AudioStream.h"
#include "engine/base/Clock.h"

#include <algorithm>

namespace orvane {
namespace {

constexpr float slowestSpeed = 0.01f; // Nothing plays backwards.

} // namespace

AudioSource::AudioSource() = default;

AudioSource::~AudioSource() = default;

void AudioSource::Play(std::shared_ptr<const Cue> newCue, const Mix& newMix, bool loop, double startSeconds) {
    Stop();
    cue = std::move(newCue);
    mix = newMix;
    repeats = loop || cue->loop;
    playedSeconds = std::max(startSeconds, 0.0);
    status = Status::Playing;

    auto device = AudioDevice::Current();
    if (!device) return;
    const Cue::Loop span = cue->loop.value_or(Cue::Loop{0, cue->Frames()});
    auto frame = static_cast<std::int64_t>(playedSeconds * cue->FramesPerSecond());
    if (frame >= span.end) frame = repeats ? span.start + (frame - span.start) % (span.end - span.start) : span.end;
    stream =
        std::make_unique<AudioStream>(std::move(device), *cue, frame, repeats ? std::optional(span) : std::nullopt);
    ApplyMix();
    stream->Run();
}

void AudioSource::Stop() {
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
    if (status != Status::Playing) return;
    playedSeconds += Clock::RealDeltaTime() * std::max(mix.speed, slowestSpeed);
    const bool goesOn = stream ? stream->Run() : repeats || playedSeconds * cue->FramesPerSecond() < cue->Frames();
    if (goesOn) return;
    Stop();
    status = Status::PlayEnd;
}

void AudioSource::ApplyMix() {
    for (std::size_t index = 0; index < cue->layers.size(); ++index) {
        const Cue::Layer& layer = cue->layers[index];
        const auto control = mix.controls.find(layer.controlId);
        stream->SetGain(index, mix.volume * layer.GainAt(control == mix.controls.end() ? 0 : control->second));
    }
    stream->SetPan(mix.panDegrees);
    stream->SetSpeed(std::max(mix.speed, slowestSpeed));
}

} // namespace orvane
