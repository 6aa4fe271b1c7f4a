#pragma once

#include "game/battle/field/FieldShow.h"

namespace orvane {

class BulletTimeBgEffect;
class BulletTotalDamage;

// Bullet Time: a shock wave from the clock drains the colour from the world, the party's portraits race across, and
// the damage is counted up until time runs on.
class BulletTimeShow : public FieldShow {
public:
    using FieldShow::FieldShow;

    void OnCreate() override;

private:
    Routine Ignite();
    void ShowCutIn();
    void Cooldown();

    Handle<BulletTimeBgEffect> backgroundFilter;
    Handle<BulletTotalDamage> total;
    RunningRoutine ignition;
    std::vector<Handle<Node>> during;
};

} // namespace orvane
