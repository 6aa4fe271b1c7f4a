#pragma once

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

namespace orvane {

class Painter;

// A component that takes part in the draw order: it is drawn, and it may catch touches. This base draws nothing, so
// by itself it is an invisible rectangle that catches touches.
class Drawable : public Component {
public:
    using Component::Component;

    // Multiplies what is drawn.
    Color GetColor() const { return color; }
    void SetColor(Color value) { color = value; }
    float Alpha() const { return color.a; }
    void SetAlpha(float alpha) { color.a = alpha; }
    // What black becomes; with both colours white, a figure is a white silhouette. Its alpha is not used.
    Color DarkTint() const { return darkTint; }
    void SetDarkTint(Color value) { darkTint = value; }
    // Adds its light to what lies behind instead of covering it.
    bool IsAdditive() const { return additive; }
    void SetAdditive(bool value) { additive = value; }

    // It catches them also while it is transparent.
    bool CatchesTouches() const { return catchesTouches; }
    void SetCatchesTouches(bool value) { catchesTouches = value; }
    // Whether a point, given around the node's pivot, lies on it.
    virtual bool Contains(Vec2 point) const;

    // Draws around the node's pivot. The painter sees to place, clip, group opacity, dark tint and additive light.
    virtual void Draw(Painter&) {}

    void Read(const Attributes& attributes) override;
    Drawable* AsDrawable() final { return this; }

private:
    Color color;
    Color darkTint{0, 0, 0};
    bool additive = false;
    bool catchesTouches = true;
};

} // namespace orvane
