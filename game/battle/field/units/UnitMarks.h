#pragma once

#include "engine/scene/Node.h"

namespace orvane {

class BattleContainer;
class BuffInfo;
class EnemyHPBar;
class EnemyUnit;
class UnitFigure;

// What tells a player about one fighter, around its slot: the sign of its element and the count of its buffs; for an
// enemy also its HP bar, the warning of its attack and the party's aim. They are hidden until `Show`.
class UnitMarks : public Component {
public:
    UnitMarks(const BattleContainer& battle, UnitFigure& figure);

    void Show();
    void Hide() { GetNode().SetActive(false); }
    // Once a frame, after the rules.
    void Follow();

    void OnCreate() override;

private:
    void CountBuffs();
    void FollowEnemy();

    const BattleContainer& battle;
    Handle<UnitFigure> figure;
    const EnemyUnit* enemy; // Null for a hero.
    Handle<Node> elementIcon;
    Handle<BuffInfo> buffInfo;
    Handle<EnemyHPBar> hpBar;
    Handle<Node> attackSign;
    Handle<Node> targetSite;
    int buffRevision = -1;
};

} // namespace orvane
