#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/base/Handle.h"
#include "game/framework/sound/Sound.h"

namespace orvane {

class SoundManager;

// One sound that was started, with its volume, pan and pitch and their fades. It has a source of the manager's pool on
// lease for as long as it sounds or is paused; without one it can do nothing but start again.
class SoundPhrase final : public kernel::SoundHandle, public std::enable_shared_from_this<SoundPhrase> {
public:
    using OverlapType = kernel::Sound::OverlapType;

    // What was asked for.
    struct Order {
        std::string key; // In the manager's library.
        std::string channel;
        std::string group;
        float volume = 1;
        bool loop = false;
        OverlapType overlap = OverlapType::OTHER;
        OverlapType channelOverlap = OverlapType::OTHER;
        std::int64_t startTime = 0; // Milliseconds into the cue.
    };

    SoundPhrase(SoundManager& manager, Order order);

    void Play() override;
    void Stop() override;
    void Pause() override;
    void Resume() override;

    void SetVolume(float value) override;
    void SetMute(bool value) override;
    void SetFade(float duration, float target, bool stopAtEnd) override;
    void SetPan(float duration, float target) override;
    void SetPitch(float duration, float target) override;
    void SetCueControl(int controlId, float value) override;

    PhraseState GetState() const override { return state; }
    std::int64_t GetTime() const override;
    void Update() override;
    void Release() override;

    const Order& GetOrder() const { return order; }
    // Null when it has none on lease.
    const AudioSource* Source() const { return source; }

private:
    friend SoundManager;

    // Moves one of the phrase's numbers along a straight line.
    struct TimedEffect {
        float SoundPhrase::* value;
        double startTime;
        float duration;
        float startValue;
        float targetValue;
        bool stopAtEnd;
    };

    bool IsClip() const;
    bool IsSourcePaused() const { return source && source->GetStatus() == AudioSource::Status::Paused; }
    void StartOn(AudioSource& leased, std::shared_ptr<const Cue> cue);
    void EndLease();
    void SetSilent(bool value);
    void AddEffect(float SoundPhrase::* value, float duration, float target, bool stopAtEnd = false);
    AudioSource::Mix CurrentMix() const;
    void ApplyMix();

    Handle<SoundManager> manager;
    Order order;
    std::string cueName;
    float hush = 1; // Of its cue.
    AudioSource* source = nullptr;
    PhraseState state = PhraseState::STAY;
    double startedAt = 0; // Game time of its latest start.

    float volume;
    float pan = 0;
    float pitch;
    bool mute = false;   // By its own handle. Only this outlasts a new start.
    bool silent = false; // The latest word of its handle, its channel or its group.
    std::map<int, float> controls;
    std::vector<TimedEffect> effects;
};

} // namespace orvane
