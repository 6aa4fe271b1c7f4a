/*
 * Turns what OpenAL's sources play into sound: a loopback mixer renders stereo floats on demand,
 * the limiter goes over them, and SDL's callback or Record takes them away. At most one device is
 * current; it lives in a service, and callers of Current share in owning it. An Output is built in
 * steps, speakers first if they are wanted and then Start, since the speakers decide the rate of
 * the mixer and the limiter. Tend later repeats a vain search or replaces lost speakers.
 */
#include "engine/audio/AudioDevice.h"

#include "engine/audio/Limiter.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Services.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <SDL.h>

#include <optional>
#include <utility>

namespace orvane {
namespace {

constexpr double secondsBetweenLooks = 2;

struct OpenDevice {
    std::shared_ptr<AudioDevice> device;
    bool awaitsSpeakers = false; // The first ones.
    double nextLook = 0;
};

} // namespace

// OpenAL mixes into memory and SDL plays that, so that the limiter has the last word.
struct AudioDevice::Output {
    Output() = default;
    // SDL's callback keeps this object's address, so it must stay where it is; only the pointer to
    // it changes hands.
    Output(const Output&) = delete;
    // Undoes whatever was reached, as an Output may die half built. The speakers go first because
    // their thread uses the mixer and the limiter. The context must not be current when it is
    // destroyed, and the device can be closed only after it.
    ~Output() {
        if (speakers != 0) SDL_CloseAudioDevice(speakers); // Waits for a mix under way.
        if (hasSdl) SDL_QuitSubSystem(SDL_INIT_AUDIO);
        if (context && context == alcGetCurrentContext()) alcMakeContextCurrent(nullptr);
        if (context) alcDestroyContext(context);
        if (mixer) alcCloseDevice(mixer);
    }

    // They stay silent until the mixer is there. Each vain attempt to open some fills the terminal with the system's
    // complaints, so whoever looks again and again tries only `listed` ones.
    bool FindSpeakers(bool listed) {
        hasSdl = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
        // SDL answers -1 when it cannot list the devices, and that still leads to an attempt; only
        // a certain 0 prevents it.
        if (hasSdl && !(listed && SDL_GetNumAudioDevices(0) == 0))
            speakers = OpenSpeakers(SDL_AUDIO_ALLOW_FREQUENCY_CHANGE);
        return speakers != 0;
    }

    // Lost ones go on asking for the mix, and nobody hears it.
    bool HasLostSpeakers() const { return speakers != 0 && SDL_GetAudioDeviceStatus(speakers) == SDL_AUDIO_STOPPED; }

    // The mixer keeps its pace, and all that sounds goes on.
    bool ReplaceSpeakers() {
        // No changes are allowed here, so SDL converts and the mixer's rate stays right. The new
        // speakers open paused and start only after the old ones are closed, so two threads never
        // mix at once; if none open, the old ones are kept.
        const SDL_AudioDeviceID found = OpenSpeakers(0);
        if (found == 0) return false;
        SDL_CloseAudioDevice(std::exchange(speakers, found));
        SDL_PauseAudioDevice(speakers, 0);
        return true;
    }

    SDL_AudioDeviceID OpenSpeakers(int allowedChanges) {
        SDL_AudioSpec wanted{};
        wanted.freq = framesPerSecond;
        wanted.format = AUDIO_F32SYS;
        wanted.channels = 2;
        wanted.samples = 1024;
        wanted.userdata = this;
        wanted.callback = [](void* output, Uint8* room, int bytes) {
            static_cast<Output*>(output)->Mix({reinterpret_cast<float*>(room), bytes / sizeof(float)});
        };
        SDL_AudioSpec found{};
        const SDL_AudioDeviceID opened = SDL_OpenAudioDevice(nullptr, 0, &wanted, &found, allowedChanges);
        if (opened != 0) framesPerSecond = found.freq;
        return opened;
    }

    // Needs the final rate, so the speakers, if any, are opened before. They are let go last, for
    // from then on their thread calls Mix, which needs both the mixer and the limiter.
    bool Start() {
        limiter.emplace(framesPerSecond);
        // The music is mixed already: a simulated head would only colour it.
        const ALCint attributes[] = {ALC_FORMAT_CHANNELS_SOFT,
                                     ALC_STEREO_SOFT,
                                     ALC_FORMAT_TYPE_SOFT,
                                     ALC_FLOAT_SOFT,
                                     ALC_FREQUENCY,
                                     framesPerSecond,
                                     ALC_HRTF_SOFT,
                                     ALC_FALSE,
                                     ALC_OUTPUT_LIMITER_SOFT,
                                     ALC_FALSE,
                                     0};
        mixer = alcLoopbackOpenDeviceSOFT(nullptr);
        if (mixer) context = alcCreateContext(mixer, attributes);
        if (!context || !alcMakeContextCurrent(context)) return false;
        if (speakers != 0) SDL_PauseAudioDevice(speakers, 0);
        return true;
    }

    void Mix(std::span<float> samples) {
        alcRenderSamplesSOFT(mixer, samples.data(), static_cast<ALCsizei>(samples.size() / 2));
        limiter->Apply(samples);
    }

    int framesPerSecond = loopbackFramesPerSecond;
    bool hasSdl = false;
    SDL_AudioDeviceID speakers = 0;
    ALCdevice* mixer = nullptr;
    ALCcontext* context = nullptr;
    std::optional<Limiter> limiter;
};

bool AudioDevice::Open() {
    if (Current()) return true;
    auto output = std::make_unique<Output>();
    bool& awaitsSpeakers = Service<OpenDevice>().awaitsSpeakers;
    // The flag left by the last try decides how this one goes: a first search tries even unlisted
    // speakers and warns, a later one does neither. If speakers open but the mixer fails, the flag
    // is down and Tend looks no more.
    const bool looksAgain = awaitsSpeakers;
    awaitsSpeakers = !output->FindSpeakers(looksAgain);
    if (!awaitsSpeakers) return Adopt(std::move(output));
    if (!looksAgain) Log::Warn("There is no sound device ({}); the game is silent until one comes.", SDL_GetError());
    return false;
}

void AudioDevice::Tend() {
    OpenDevice& open = Service<OpenDevice>();
    if (Clock::RealTime() < open.nextLook) return;
    open.nextLook = Clock::RealTime() + secondsBetweenLooks;
    const bool hasLost = open.device && open.device->output->HasLostSpeakers();
    if (open.awaitsSpeakers ? Open() : hasLost && open.device->output->ReplaceSpeakers())
        Log::Info("The game can be heard now.");
}

bool AudioDevice::OpenLoopback() {
    return !Current() && Adopt(std::make_unique<Output>());
}

bool AudioDevice::Adopt(std::unique_ptr<Output> output) {
    if (!output->Start()) {
        Log::Warn("The sound cannot be mixed; the game stays silent.");
        return false;
    }
    // The gain belongs to the current context, which is there only after Start.
    alListenerf(AL_GAIN, headroom);
    Service<OpenDevice>().device.reset(new AudioDevice(std::move(output)));
    return true;
}

std::shared_ptr<AudioDevice> AudioDevice::Current() {
    return Service<OpenDevice>().device;
}

AudioDevice::AudioDevice(std::unique_ptr<Output> output) : output(std::move(output)) {}

AudioDevice::~AudioDevice() = default;

std::vector<float> AudioDevice::Record(int frames) {
    std::vector<float> samples(2 * frames);
    output->Mix(samples);
    return samples;
}

} // namespace orvane
