#pragma once

#include "game/battle/field/FieldShow.h"

namespace orvane {

class DamageManager;
class UnitFigure;
struct BattleHit;

// The pop-ups over one unit when buffs land on it. All buffs of one frame share a pop-up, in which their signs come one
// after another; so do all debuffs.
class BuffEffect : public Component {
public:
    explicit BuffEffect(EffectManager& effects);

    void AddBuff(int buffType, bool isDebuff);

private:
    struct PopUp {
        Handle<Node> effect;
        std::int64_t frame = 0;
        int signs = 0;
    };

    Routine ShowLater(Handle<Node> sign, float seconds);

    Handle<EffectManager> effects;
    PopUp buffs;
    PopUp debuffs;
};

// Makes a hit felt: its number, its effect, its sound and the flinch of its target all come in the frame in which the
// attacker's motion strikes.
class HitShow : public FieldShow {
public:
    using FieldShow::FieldShow;

    void OnCreate() override;

private:
    void Show(const BattleHit& hit);
    void ShowDamage(const BattleHit& hit, UnitFigure& target);
    static void PlayBlow(const BattleHit& hit);
    void ShowNumber(const BattleHit& hit, const UnitFigure& target);
    void AddAtFeet(std::string_view effect, const UnitFigure& target, bool isFlip = false);
    void AddOnBody(std::string_view effect, const UnitFigure& target);

    Handle<DamageManager> numbers;
};

} // namespace orvane
