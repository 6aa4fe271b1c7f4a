/*
 * Turns what is asked of one sound into calls on the source it leases. Setters and fades change
 * only the phrase's own numbers, and ApplyMix then sends a mix worked out afresh from all of them.
 * Starting goes through the manager, which alone can reach StartOn; Stop and Release both give the
 * source back and differ in the state they leave.
 */
#include "game/framework/sound/SoundPhrase.h"

#include "engine/base/Clock.h"
#include "game/framework/sound/SoundManager.h"

#include <algorithm>
#include <cmath>

namespace orvane {

// The parameter `order` is already moved from when the volume is set, hence `this->order`. IsClip
// needs the manager, which is declared first and so is set. A neutral pitch is speed 1 for a clip
// and 0 semitones for a cue.
SoundPhrase::SoundPhrase(SoundManager& manager, Order order)
    : manager(manager), order(std::move(order)), volume(this->order.volume), pitch(IsClip() ? 1 : 0) {}

bool SoundPhrase::IsClip() const {
    return manager && manager->GetKind() == SoundManager::Kind::Clips;
}

void SoundPhrase::Play() {
    // Play and Resume hand over to each other on opposite answers to one test, so the call cannot
    // bounce back.
    if (IsClip() && IsSourcePaused()) return Resume();
    if (manager) manager->Play(*this);
}

void SoundPhrase::Stop() {
    if (!source) return;
    EndLease();
    state = PhraseState::STOP;
}

void SoundPhrase::Pause() {
    if (!source) return;
    source->Pause();
    state = PhraseState::PAUSE;
}

void SoundPhrase::Resume() {
    if (IsClip() && !IsSourcePaused()) return Play();
    if (!source) return;
    source->Resume();
    state = PhraseState::PLAY;
    if (IsClip()) startedAt = Clock::Time();
}

void SoundPhrase::SetVolume(float value) {
    volume = value;
    ApplyMix();
}

void SoundPhrase::SetMute(bool value) {
    mute = value;
    SetSilent(value);
}

// The volume keeps its value and its fades run on, so sound returns at the level reached
// meanwhile.
void SoundPhrase::SetSilent(bool value) {
    silent = value;
    ApplyMix();
}

void SoundPhrase::SetFade(float duration, float target, bool stopAtEnd) {
    AddEffect(&SoundPhrase::volume, duration, std::clamp(target, 0.0f, 1.0f), stopAtEnd);
}

void SoundPhrase::SetPan(float duration, float target) {
    AddEffect(&SoundPhrase::pan, duration, std::clamp(target, -1.0f, 1.0f));
}

void SoundPhrase::SetPitch(float duration, float target) {
    AddEffect(&SoundPhrase::pitch, duration, std::clamp(target, -3.0f, 3.0f));
}

void SoundPhrase::SetCueControl(int controlId, float value) {
    if (!source) return;
    controls[controlId] = value;
    ApplyMix();
}

std::int64_t SoundPhrase::GetTime() const {
    return source && !IsClip() ? static_cast<std::int64_t>(source->PlayedSeconds() * 1000) : 0;
}

void SoundPhrase::Update() {
    if (effects.empty()) return;
    const double now = Clock::Time();
    const auto isOver = [now](const TimedEffect& effect) {
        return effect.duration <= 0 || now > effect.startTime + effect.duration;
    };

    bool stop = false;
    for (const TimedEffect& effect : effects) {
        // Half a second into a two-second fade from 1 to 0, progress is 0.25 and the volume 0.75.
        // An effect that is over is pinned to 1, which also keeps a zero duration out of the
        // division.
        const float progress = isOver(effect) ? 1 : static_cast<float>(now - effect.startTime) / effect.duration;
        this->*effect.value = std::lerp(effect.startValue, effect.targetValue, progress);
        stop |= effect.stopAtEnd && isOver(effect);
    }
    std::erase_if(effects, isOver);
    ApplyMix();
    // Last, because ApplyMix does nothing once the source is given up.
    if (stop) Stop();
}

void SoundPhrase::Release() {
    EndLease();
    state = PhraseState::END;
}

void SoundPhrase::StartOn(AudioSource& leased, std::shared_ptr<const Cue> cue) {
    // Read before the cue is moved into the source below.
    cueName = cue->name;
    hush = cue->hush;
    source = &leased;
    state = PhraseState::PLAY;
    startedAt = Clock::Time();
    source->Play(std::move(cue), CurrentMix(), order.loop, IsClip() ? 0 : order.startTime / 1000.0);
}

void SoundPhrase::EndLease() {
    if (source) source->Stop();
    source = nullptr;
}

// The latest counts, but a sound on its way out stays so.
void SoundPhrase::AddEffect(float SoundPhrase::* value, float duration, float target, bool stopAtEnd) {
    const auto earlier = std::ranges::find(effects, value, &TimedEffect::value);
    if (earlier != effects.end()) {
        if (earlier->stopAtEnd && !stopAtEnd) return;
        effects.erase(earlier);
    }
    // It starts from the present value, so replacing a half-finished fade makes no jump.
    effects.push_back({value, Clock::Time(), duration, this->*value, target, stopAtEnd});
}

AudioSource::Mix SoundPhrase::CurrentMix() const {
    // The share is a ceiling, not a factor: with a share of 0.5, a volume of 0.8 becomes 0.5 and
    // one of 0.3 stays. Twelve semitones up double the speed.
    return {.volume = silent ? 0 : manager->GetTotalVolume(*this, std::min(volume, manager->ShareOf(*this))),
            .panDegrees = pan * 90,
            .speed = IsClip() ? pitch : std::exp2(pitch / 12),
            .controls = controls};
}

void SoundPhrase::ApplyMix() {
    if (source) source->SetMix(CurrentMix());
}

} // namespace orvane
