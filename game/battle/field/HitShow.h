#pragma once

#include "game/battle/field/FieldShow.h"

namespace orvane {

class DamageManager;
class UnitFigure;
struct BattleHit;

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
