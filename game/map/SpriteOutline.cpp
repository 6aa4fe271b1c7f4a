/*
 * Outlines a figure by drawing its skeleton eight times in one flat colour, shifted in directions
 * 45 degrees apart. The dark tint has to follow the colour, so the constructor and Read both set
 * it.
 */
#include "game/map/SpriteOutline.h"

#include "engine/draw/Painter.h"
#include "engine/draw/Skeleton.h"
#include "engine/scene/ElementType.h"

namespace orvane {

namespace {

constexpr float referenceHeight = 360;

const auto spriteOutlineElement = ElementType::Behaviour<SpriteOutline>("SpriteOutline");

} // namespace

SpriteOutline::SpriteOutline() {
    SetDarkTint(GetColor());
    SetCatchesTouches(false);
}

void SpriteOutline::Read(const Attributes& attributes) {
    Drawable::Read(attributes);
    SetDarkTint(GetColor());
    lineThickness = attributes.Float("lineThickness", lineThickness);
}

float SpriteOutline::LineWidth(float pictureHeight) const {
    // With a thickness of 1.25 a picture 1080 pixels high gets 3.75 pixels.
    return pictureHeight < referenceHeight ? 1 : lineThickness * pictureHeight / referenceHeight;
}

void SpriteOutline::Draw(Painter& painter) {
    const Handle<Skeleton> figure = GetNode().GetBelow<Skeleton>();
    if (!figure) return;
    // The skeleton's place as seen from this node, so the shifts are applied in this node's units.
    const Transform place = GetNode().WorldTransform().Inverse() * figure->GetNode().WorldTransform();
    const float width = LineWidth(canvasSize.y * painter.CanvasPixelScale()) / painter.PixelScale();
    for (int degrees = 0; degrees < 360; degrees += 45) {
        const Vec2 shift = Transform::From({}, degrees).Apply({width, 0});
        figure->DrawCopy(painter, Transform::From(shift) * place, GetColor());
    }
}

} // namespace orvane
