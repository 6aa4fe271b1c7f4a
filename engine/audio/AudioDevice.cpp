#include "engine/audio/AudioDevice.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

namespace orvane {
namespace {

struct OpenDevice {
    std::shared_ptr<AudioDevice> device;
};

} // namespace

struct AudioDevice::Output {
    Output(ALCdevice* device, std::vector<ALCint> attributes) : device(device) {
        // The music is mixed already: a simulated head would only colour it. A fight's blows add up to more than the
        // loudest sample there is, and without the limiter they would crackle.
        attributes.insert(attributes.end(), {ALC_HRTF_SOFT, ALC_FALSE, ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0});
        if (device) context = alcCreateContext(device, attributes.data());
    }
    ~Output() {
        if (context && context == alcGetCurrentContext()) alcMakeContextCurrent(nullptr);
        if (context) alcDestroyContext(context);
        if (device) alcCloseDevice(device);
    }

    ALCdevice* device;
    ALCcontext* context = nullptr;
};

bool AudioDevice::Open() {
    return Current() || Adopt(std::make_unique<Output>(alcOpenDevice(nullptr), std::vector<ALCint>{}));
}

bool AudioDevice::OpenLoopback() {
    const std::vector<ALCint> format{ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT,
                                     ALC_FLOAT_SOFT,           ALC_FREQUENCY,   loopbackFramesPerSecond};
    return !Current() && Adopt(std::make_unique<Output>(alcLoopbackOpenDeviceSOFT(nullptr), format));
}

bool AudioDevice::Adopt(std::unique_ptr<Output> output) {
    if (!output->context || !alcMakeContextCurrent(output->context)) {
        Log::Warn("There is no sound device; the game stays silent.");
        return false;
    }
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
    alcRenderSamplesSOFT(output->device, samples.data(), frames);
    return samples;
}

} // namespace orvane
