#pragma once

#include "engine/scene/Part.h"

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

} // namespace orvane
