#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"
#include "game/battle/rules/BattleTypes.h"

#include <vector>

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

// Puts the floating numbers of a battle below its own node.
class DamageManager : public Component {
public:
    // Somewhere from 50 to 249 above `position`: where there is room, or else in the place of an older number. Blows
    // that do nothing to an invincible unit share one mark.
    DamageNum& AddDamage(const DamageNum::Look& look, Vec2 position, float timeScale = 1);
    // While that call over a unit at its place lives, the unit's numbers keep below it, and those in its way fade.
    void KeepBelow(const Handle<Node>& call);

private:
    Vec2 FindRoom(Vec2 position) const;
    bool IsCalled(Vec2 position) const;

    std::vector<Handle<Node>> calls;
    std::vector<Handle<DamageNum>> readable; // The oldest first.
};

} // namespace orvane
