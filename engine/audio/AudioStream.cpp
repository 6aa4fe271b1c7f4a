/*
 * Plays the layers of a cue as one, with an OpenAL source for each layer and the decoding spread
 * over many calls. A Queue owns a source and its buffers, which go round: filled from the decoder,
 * queued, played, and taken back as spare. Run has to be called again and again to keep them
 * going, and returns false when the first layer has nothing left to play. `queues` and `sources`
 * follow the order of the cue's layers, so an index means the same in each.
 */
#include "engine/audio/AudioStream.h"

#include "engine/audio/AudioClip.h"
#include "engine/audio/ClipDecoder.h"

#include <AL/al.h>
#include <AL/alext.h>

#include <array>
#include <cmath>
#include <numbers>

namespace orvane {
namespace {

constexpr int framesPerBuffer = 4096; // 93 ms at 44.1 kHz.
constexpr int buffersPerQueue = 16;
// One Run decodes at most 3 * 4096 frames a layer, 0.28 s at 44.1 kHz, which bounds its cost; a
// full queue of 16 holds about 1.5 s against late calls.
constexpr int buffersPerRun = 3;
constexpr float radiansPerDegree = std::numbers::pi_v<float> / 180;

ALint Ask(ALuint source, ALenum property) {
    ALint value = 0;
    alGetSourcei(source, property, &value);
    return value;
}

} // namespace

class AudioStream::Queue {
public:
    Queue(const std::shared_ptr<const AudioClip>& clip, std::int64_t startFrame, std::optional<Cue::Loop> loop)
        : decoder(clip, startFrame, loop), channels(clip->channels), framesPerSecond(clip->framesPerSecond) {
        alGenSources(1, &source);
        alGenBuffers(buffers.size(), buffers.data());
        spare.assign(buffers.begin(), buffers.end());
    }
    ~Queue() {
        // The source goes first: OpenAL refuses to delete buffers that are still queued on one.
        alDeleteSources(1, &source);
        alDeleteBuffers(buffers.size(), buffers.data());
    }

    ALuint Source() const { return source; }
    bool IsEmpty() const { return spare.size() == buffers.size(); }

    void TakeBackPlayed() {
        for (int played = Ask(source, AL_BUFFERS_PROCESSED); played > 0; --played)
            alSourceUnqueueBuffers(source, 1, &spare.emplace_back());
    }

    void Fill() {
        std::array<std::int16_t, 2 * framesPerBuffer> room;
        for (int count = 0; count < buffersPerRun && !spare.empty(); ++count) {
            // Mono fills only the first half of the room and is then spread from the back: with
            // two frames, room[1] goes to 2 and 3 before room[0] is copied over it.
            const std::size_t read = decoder.Read(std::span(room).first(channels * framesPerBuffer)).size();
            if (read == 0) return;
            // The device plays a mono buffer as a point in space, 4.5 dB more quietly than the same sound on both
            // sides.
            if (channels == 1)
                for (std::size_t frame = read; frame-- > 0;) room[2 * frame] = room[2 * frame + 1] = room[frame];
            const std::size_t frames = read / channels;
            alBufferData(spare.back(), AL_FORMAT_STEREO16, room.data(), 2 * frames * sizeof room[0], framesPerSecond);
            alSourceQueueBuffers(source, 1, &spare.back());
            spare.pop_back();
        }
    }

private:
    ClipDecoder decoder;
    int channels;
    int framesPerSecond;
    ALuint source = 0;
    std::array<ALuint, buffersPerQueue> buffers{};
    std::vector<ALuint> spare;
};

AudioStream::AudioStream(std::shared_ptr<AudioDevice> device, const Cue& cue, std::int64_t startFrame,
                         std::optional<Cue::Loop> loop)
    : device(std::move(device)) {
    for (const Cue::Layer& layer : cue.layers) {
        queues.push_back(std::make_unique<Queue>(layer.clip, startFrame, loop));
        sources.push_back(queues.back()->Source());
    }
}

AudioStream::~AudioStream() = default;

bool AudioStream::Run() {
    // Asked first: a source that runs dry a moment later still holds buffers that it must not play again.
    const bool running = Ask(sources.front(), AL_SOURCE_STATE) == AL_PLAYING;
    for (const auto& queue : queues) {
        queue->TakeBackPlayed();
        queue->Fill();
    }
    if (queues.front()->IsEmpty()) return false;
    // One call starts all layers together. It also resumes paused ones where they were, and
    // restarts those that ran dry.
    if (!running) alSourcePlayv(sources.size(), sources.data());
    return true;
}

void AudioStream::Pause() {
    alSourcePausev(sources.size(), sources.data());
}

void AudioStream::SetGain(std::size_t layer, float gain) {
    // OpenAL rejects a negative gain and would keep the old one.
    alSourcef(sources[layer], AL_GAIN, std::max(gain, 0.0f));
}

void AudioStream::Dampen(float share) {
    for (const ALuint source : sources) {
        float gain = 0;
        alGetSourcef(source, AL_GAIN, &gain);
        alSourcef(source, AL_GAIN, gain * share);
    }
}

void AudioStream::SetPan(float degrees) {
    // A clip is a pair of speakers around the listener, whose angles count to the left.
    const float angle = degrees * radiansPerDegree;
    const float spread = 30 * radiansPerDegree;
    // At 0 degrees the pair stands at 30 and -30; at 90 it stands at -60 and -120, both on the
    // right.
    const std::array speakers{spread - angle, -spread - angle};
    for (const ALuint source : sources) alSourcefv(source, AL_STEREO_ANGLES, speakers.data());
}

void AudioStream::SetSpeed(float speed) {
    for (const ALuint source : sources) alSourcef(source, AL_PITCH, speed);
}

} // namespace orvane
