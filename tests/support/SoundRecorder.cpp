/*
 * Writes the sound of a stepped client to a file, one step's worth of samples at a time. The
 * environment decides whether there is a recorder at all. From then on its hook calls Record
 * before each step, which binds to one loopback device, appends what that device plays and, if
 * asked, a log line for the same step.
 */
#include "tests/support/SoundRecorder.h"

#include "engine/audio/AudioDevice.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/framework/sound/Sound.h"

#include <fmt/format.h>

#include <cstdlib>

namespace orvane::test {

namespace {

constexpr int stepsPerSecond = 30;
constexpr int framesPerStep = AudioDevice::loopbackFramesPerSecond / stepsPerSecond;
constexpr const char* channels[] = {"bgm", "voice", "se"};

} // namespace

std::unique_ptr<SoundRecorder> SoundRecorder::FromEnvironment() {
    const char* path = std::getenv("ORVANE_RECORD");
    // The constructor is private, so std::make_unique could not reach it.
    return path ? std::unique_ptr<SoundRecorder>(new SoundRecorder(path)) : nullptr;
}

SoundRecorder::SoundRecorder(const char* path) : samples(std::fopen(path, "wb")), log(nullptr) {
    if (!samples) throw std::runtime_error(fmt::format("cannot write {}", path));
    if (const char* name = std::getenv("ORVANE_RECORD_LOG")) log = std::fopen(name, "w");
}

SoundRecorder::~SoundRecorder() {
    std::fclose(samples);
    if (log) std::fclose(log);
}

void SoundRecorder::Record() {
    if (device.expired() && AudioDevice::OpenLoopback()) device = AudioDevice::Current();
    // With another client's device current the step is skipped whole: nothing is written and the
    // step count stands still, so the log's times keep matching the samples.
    if (!AudioDevice::Current() || AudioDevice::Current() != device.lock()) return;

    // A name that is none of the three mutes them all.
    if (const char* only = std::getenv("ORVANE_RECORD_CHANNEL"))
        for (const std::string_view name : channels)
            if (name != only) kernel::Sound::Channel(name)->SetMute(true);
    const std::vector<float> heard = device.lock()->Record(framesPerStep);
    std::fwrite(heard.data(), sizeof heard[0], heard.size(), samples);
    if (log) WriteLog();
    ++step;
}

void SoundRecorder::WriteLog() const {
    SoundManager& manager = CueSoundDriver::Get().Manager();
    std::vector<std::string> names(std::begin(channels), std::end(channels));
    const std::vector<std::string> speakers = manager.SubChannelNames("voice");
    names.insert(names.end(), speakers.begin(), speakers.end());

    fmt::print(log, "{:.3f}\t{}", static_cast<double>(step) / stepsPerSecond, World::Current().SceneName());
    // A key is written without what precedes its first colon. Without a colon find gives npos,
    // which plus 1 wraps to 0, and the key stays whole.
    for (const std::string& name : names)
        for (const auto& phrase : manager.PhrasesOfChannel(name))
            fmt::print(log, "\t{} {} {} {:.3f}", name,
                       phrase->GetOrder().key.substr(phrase->GetOrder().key.find(':') + 1), phrase->GetTime(),
                       phrase->Source()->GetMix().volume);
    fmt::print(log, "\n");
}

} // namespace orvane::test
