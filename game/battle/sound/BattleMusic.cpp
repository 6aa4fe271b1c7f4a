/*
 * Holds the one piece of music that is sounding and steers the mix of its layers. Each change of
 * gear stores the new gear, the old one and the time; the control value is worked out from these
 * three every frame, so the blend moves only as long as UpdateBgmControl is called. ChangeMode
 * keeps the piece, CrossFade and ReplayBgm start one, and a jingle from Play takes its place until
 * the music is started again.
 */
#include "game/battle/sound/BattleMusic.h"

#include "engine/base/Clock.h"

#include <algorithm>
#include <cmath>

namespace orvane {

namespace {

using Overlap = AppSound::OverlapType;

constexpr float blendSeconds = 0.4f;
constexpr float crossFadeSeconds = 0.16f;
constexpr float fadeOutSeconds = 1;

AppSound::Playing Begin(std::string_view cue, Overlap overCue, Overlap overChannel, float volume = 1) {
    return AppSound::Play({.sheet = cue,
                           .cue = cue,
                           .channel = AppSound::Sound::bgm,
                           .group = "Battle",
                           .overlap = overCue,
                           .channelOverlap = overChannel,
                           .volume = volume});
}

// `other` is the gear at the other end of the blend.
float PlaceOnRing(GearMode mode, GearMode other) {
    // Charge lies at 0.1, Accel at 0.2, and Shield at 0 or 0.3, whichever is next to the other
    // gear. So Accel to Shield runs from 0.2 to 0.3 and does not pass through Charge.
    if (mode == GearMode::Accel) return 0.2f;
    if (mode == GearMode::Charge) return 0.1f;
    return mode == GearMode::Shield && other == GearMode::Accel ? 0.3f : 0;
}

} // namespace

void BattleMusic::FirstPlayBgm(bool isInvincible) {
    // The same gear at both ends means that there is nothing to blend.
    SetModes(GearMode::Charge, GearMode::Charge);
    ReplayBgm(isInvincible);
}

void BattleMusic::ChangeMode(GearMode current, GearMode previous, bool isInvincible) {
    // Without a piece there are no layers to blend, so one has to be started.
    if (playing)
        SetModes(current, previous);
    else
        CrossFade(current, previous, isInvincible);
}

// Neither rule may be AFTER here: it would cut off the piece that is to fade.
void BattleMusic::CrossFade(GearMode current, GearMode previous, bool isInvincible) {
    SetModes(current, previous);
    const AppSound::Playing next = Begin(CueOf(current, isInvincible), Overlap::OTHER, Overlap::OTHER, 0);
    // Play may hand back the very piece that is sounding; fading that one out would silence the
    // music. If nothing could be started, the old piece goes on.
    if (next && next.Get() != playing.Get()) {
        if (playing) playing->SetFade(crossFadeSeconds, 0, true);
        playing = next;
        playing->SetFade(crossFadeSeconds, 1, false);
    }
    UpdateBgmControl();
}

void BattleMusic::ReplayBgm(bool isInvincible) {
    // Here AFTER is wanted, since it cuts off whatever sounds in the music's place.
    playing = Begin(CueOf(currentMode, isInvincible), Overlap::AFTER, Overlap::AFTER);
    UpdateBgmControl();
}

void BattleMusic::UpdateBgmControl() {
    if (playing) playing->SetCueControl(0, ControlValue());
}

void BattleMusic::Play(std::string_view cue) {
    Stop();
    playing = Begin(cue, Overlap::EARLIER, Overlap::AFTER);
}

void BattleMusic::FadeOut() {
    if (playing) playing->SetFade(fadeOutSeconds, 0, false);
}

void BattleMusic::Stop() {
    if (playing) playing->Stop();
}

std::string_view BattleMusic::CueOf(GearMode mode, bool isInvincible) const {
    // Comes before the kind, as Bullet Time has one piece for all battles.
    if (mode == GearMode::BulletTime) return AppSound::bgm_battle_bullettime;
    switch (kind) {
    case Kind::Normal: return isInvincible ? AppSound::bgm_battle_normal : AppSound::bgm_battle_pinch;
    case Kind::Boss: return isInvincible ? AppSound::bgm_battle_boss_normal : AppSound::bgm_battle_boss_pinch;
    case Kind::Pvp: return AppSound::bgm_battle_pvp;
    case Kind::PvpLegend: return AppSound::bgm_battle_pvp_legend;
    }
    return {};
}

float BattleMusic::ControlValue() const {
    const float goal = PlaceOnRing(currentMode, previousMode);
    // Bullet Time has no place on the ring, so the value jumps to its goal.
    if (currentMode == GearMode::BulletTime || previousMode == GearMode::BulletTime) return goal;
    // From Charge to Accel, 0.1 seconds after the change, the share is 0.25 and the value 0.125.
    // The cap keeps it from running past the goal.
    const float share = std::min(static_cast<float>(Clock::Time() - changeTime) / blendSeconds, 1.f);
    return std::lerp(PlaceOnRing(previousMode, currentMode), goal, share);
}

void BattleMusic::SetModes(GearMode current, GearMode previous) {
    currentMode = current;
    previousMode = previous;
    changeTime = Clock::Time();
}

} // namespace orvane
