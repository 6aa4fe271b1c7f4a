#pragma once

#include "engine/scene/Part.h"
#include "game/battle/field/FieldShow.h"

namespace orvane {

class Filter;
class Image;
class TweenValue;

// Drains the colour from the background while Bullet Time runs. The background's tween "Strength" says how far, and its
// tween "Scroll" moves the picture of the part "Veil".
class BulletTimeBgEffect : public Component {
public:
    void StartEffect();
    void EndEffect();

    void OnCreate() override;
    void OnUpdate() override;

private:
    void Show(float power, Vec2 offset);

    Part<Filter> filter;
    Part<Image> veil;
    Handle<TweenValue> strength;
    Handle<TweenValue> scroll;
};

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
