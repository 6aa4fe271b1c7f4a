#pragma once

#include "engine/scene/Component.h"
#include "game/battle/rules/BattleTypes.h"

namespace orvane {

// One floating number over a unit, on a copy of the template "Damage". The template's tweens move it.
class DamageNum : public Component {
public:
    enum class DamageOption {
        None,
        Critical,
        Shield,
        ShieldBreak,
        Invincible,
        OverKill,
        Weak,
        Heal,
        Miss,
        NoEffect,
        Resist
    };
    using ElementComp = ElementRelation;

    struct Look {
        int value = 0;
        DamageOption option = DamageOption::None;
        bool isCritical = false;
        ElementComp comp = ElementComp::Normal;
    };

    // A time scale of 2 shows it twice as long, at half the speed.
    void Initialize(const Look& look, float timeScale);

    // It fades now, because a newer number needs its place.
    void GiveWay();
    bool IsFading() const;
    bool IsInvincible() const { return isInvincible; }

private:
    void SetValue(const Look& look);
    Routine Vanish();

    bool isInvincible = false;
};

} // namespace orvane
