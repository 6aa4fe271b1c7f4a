#pragma once

#include "game/battle/rules/BattleTypes.h"
#include "game/media/sound/AppSound.h"

namespace orvane {

// The music of one battle. The piece depends on the kind of battle, on whether the party is invincible and on Bullet
// Time; within a piece, the three gears are layers that blend into each other.
class BattleMusic {
public:
    // A co-op battle sounds like a boss's.
    enum class Kind { Normal, Boss, Pvp, PvpLegend };

    explicit BattleMusic(Kind kind) : kind(kind) {}

    void FirstPlayBgm(bool isInvincible);
    // The piece goes on, and blends to the new gear.
    void ChangeMode(GearMode current, GearMode previous, bool isInvincible);
    // The piece of that gear begins, while the last one fades.
    void CrossFade(GearMode current, GearMode previous, bool isInvincible);
    // After something else has sounded in its place.
    void ReplayBgm(bool isInvincible);
    // Once a frame.
    void UpdateBgmControl();

    // A jingle in its place.
    void Play(std::string_view cue);
    void FadeOut();
    void Stop();

    std::string_view CueOf(GearMode mode, bool isInvincible) const;
    // What the layers are mixed by: the gears lie on a ring, with Shield at both its ends.
    float ControlValue() const;

private:
    void SetModes(GearMode current, GearMode previous);

    Kind kind;
    AppSound::Playing playing;
    GearMode currentMode = GearMode::Charge;
    GearMode previousMode = GearMode::Charge;
    double changeTime = 0;
};

} // namespace orvane
