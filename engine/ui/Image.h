#pragma once

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"

namespace orvane {

// From where an image fills: from an edge, or round its middle, beginning at the top.
enum class ImageFill { None, FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise };

// Shows a sprite in its node's rectangle, or without one a plain rectangle of its colour. It catches touches.
class Image : public Drawable {
public:
    const SpritePtr& GetSprite() const { return sprite; }
    void SetSprite(SpritePtr value) { sprite = std::move(value); }
    // From the open archives; see `Sprite::Named`.
    void SetSprite(std::string_view name) { sprite = Sprite::Named(name); }
    void SetSprite(std::nullptr_t) { sprite = nullptr; }
    // Makes the node as big as the sprite.
    void SetNativeSize();

    // The part of the sprite that is shown, in shares from its lower left corner. Beyond 0 and 1 the sprite repeats.
    Rect TextureRect() const { return textureRect; }
    void SetTextureRect(Rect value) { textureRect = value; }

    ImageFill Fill() const { return fill; }
    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float share) { fillAmount = std::clamp(share, 0.f, 1.f); }

    void Read(const Attributes& attributes) override;
    bool Contains(Vec2 point) const override;
    void Draw(Painter& painter) override;

private:
    void DrawWhole(Painter& painter, const Rect& rect) const;
    Rect ShownRect() const;

    SpritePtr sprite;
    Rect textureRect{{0, 0}, {1, 1}};
    ImageFill fill = ImageFill::None;
    float fillAmount = 1;
    float fillStart = 0;         // Degrees clockwise from the top.
    float alphaHitThreshold = 0; // Touches pass where the sprite is less opaque than this.
    bool sliced = true;          // A sprite with slices keeps its margins.
    bool keepAspect = false;     // The whole sprite is shown undistorted, as large as fits.
};

// A picture of the world, such as a figure or a piece of a map: an image that lets touches pass.
class WorldSprite : public Image {
public:
    WorldSprite() { SetCatchesTouches(false); }
};

} // namespace orvane
