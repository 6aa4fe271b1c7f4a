/*
 * Draws the parts of the listed outlines again off the screen and lays them over the canvas with a
 * line and a wash of lineColor. Draw makes the render targets, PaintOutlined gathers the parts
 * into a batch, Compose turns that into pictures->result, and Draw puts the result on the screen.
 * The targets are kept between frames and made anew when the pixel scale changes.
 */
#include "game/map/SpriteOutlineEffect.h"

#include "engine/draw/Camera.h"
#include "engine/draw/DrawOrder.h"
#include "engine/draw/Painter.h"
#include "engine/draw/RenderTarget.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/World.h"
#include "game/map/SpriteOutline.h"

namespace orvane {

namespace {

constexpr float referenceHeight = 360;

const auto element = ElementType::Behaviour<SpriteOutlineEffect>("SpriteOutlineEffect");

Rect Canvas() {
    return {-canvasSize / 2, canvasSize / 2};
}

// With the dark tint equal to the colour, only the picture's shape is left.
void AddPicture(Batch& batch, const RenderTarget& picture, Color color = {}, Color dark = {0, 0, 0}, Vec2 shift = {}) {
    const DrawState state{.toCanvas = Transform::From(shift), .clip = Canvas()};
    Painter(batch, state, dark).DrawRegion(picture.Region(), Canvas(), color);
}

} // namespace

// One set of targets for one scale: outlined holds the parts, widened their shape grown by the
// line's width, and result the finished picture.
struct SpriteOutlineEffect::Pictures {
    explicit Pictures(float scale) : pixelsPerUnit(scale), outlined(scale), widened(scale), result(scale) {}

    float pixelsPerUnit;
    RenderTarget outlined;
    RenderTarget widened;
    RenderTarget result;
};

SpriteOutlineEffect::SpriteOutlineEffect() {
    SetCatchesTouches(false);
}

// Defined here because unique_ptr needs the full Pictures to delete it, and the header only
// declares that type.
SpriteOutlineEffect::~SpriteOutlineEffect() = default;

void SpriteOutlineEffect::Read(const Attributes& attributes) {
    lineThickness = attributes.Float("lineThickness", lineThickness);
    lineIntensity = attributes.Float("lineIntensity", lineIntensity);
    fillAmount = attributes.Float("fillAmount", fillAmount);
    lineColor = attributes.GetColor("lineColor", lineColor);
    scaleWithScreenSize = attributes.Bool("scaleWithScreenSize", scaleWithScreenSize);
}

void SpriteOutlineEffect::AddOutline(SpriteOutline& outline) {
    // Removing first keeps an outline from being listed twice; it also sweeps out handles whose
    // outline is gone.
    RemoveOutline(outline);
    outlines.emplace_back(outline);
}

void SpriteOutlineEffect::RemoveOutline(SpriteOutline& outline) {
    std::erase_if(outlines, [&](const Handle<SpriteOutline>& each) { return !each || each == outline; });
}

int SpriteOutlineEffect::OutlineCount() const {
    return static_cast<int>(std::ranges::count_if(outlines, [](const auto& outline) { return bool(outline); }));
}

float SpriteOutlineEffect::LineWidth(float pictureHeight) const {
    if (!scaleWithScreenSize) return lineThickness;
    return pictureHeight < referenceHeight ? 1 : lineThickness * pictureHeight / referenceHeight;
}

void SpriteOutlineEffect::Draw(Painter& painter) {
    // Outlines that are gone do not count, so nothing is painted once the last one is destroyed.
    if (OutlineCount() == 0) return;
    const float pixelsPerUnit = painter.CanvasPixelScale();
    if (!pictures || pictures->pixelsPerUnit != pixelsPerUnit) pictures = std::make_unique<Pictures>(pixelsPerUnit);
    Compose(PaintOutlined(pixelsPerUnit));

    // Cancels the camera and the node's own place, since the result already covers the canvas.
    painter.SetPlane((ViewOf(GetNode()) * GetNode().WorldTransform()).Inverse());
    painter.DrawRegion(pictures->result.Region(), Canvas(), Color{});
}

Batch SpriteOutlineEffect::PaintOutlined(float pixelsPerUnit) const {
    Batch batch(pixelsPerUnit);
    for (const auto& [drawable, state] : DrawOrder::Collect()) {
        const bool isOutlined = std::ranges::any_of(outlines, [&](const Handle<SpriteOutline>& outline) {
            return outline && drawable->GetNode().IsInside(outline->GetNode());
        });
        // Skipping this effect keeps Draw from calling itself when the effect lies inside an
        // outlined part.
        if (!isOutlined || drawable == this) continue;
        Painter painter(batch, state, drawable->DarkTint(), drawable->IsAdditive());
        drawable->Draw(painter);
    }
    return batch;
}

// The line is what shows of their shape, shifted eight ways, once they themselves are put back over it.
void SpriteOutlineEffect::Compose(const Batch& outlined) {
    const float pixelsPerUnit = pictures->pixelsPerUnit;
    // LineWidth works in pixels, the shifts in units: 2.5 pixels at 2 pixels per unit are 1.25
    // units.
    const float width = LineWidth(canvasSize.y * pixelsPerUnit) / pixelsPerUnit;
    pictures->outlined.Draw(outlined);

    Batch batch(pixelsPerUnit);
    // The copies are merged into widened first, and lineIntensity is applied once to the whole.
    // Blended straight into the result, two overlapping copies at 0.5 would come to 0.75.
    for (int degrees = 0; degrees < 360; degrees += 45)
        AddPicture(batch, pictures->outlined, lineColor, lineColor, Transform::From({}, degrees).Apply({width, 0}));
    pictures->widened.Draw(batch);

    batch.Reset(pixelsPerUnit);
    // The order matters: the parts cover the inside of the widened shape, and the wash has to come
    // last to tint them.
    AddPicture(batch, pictures->widened, Color{}.WithAlpha(lineIntensity));
    AddPicture(batch, pictures->outlined);
    AddPicture(batch, pictures->outlined, lineColor.WithAlpha(fillAmount), lineColor);
    pictures->result.Draw(batch);
}

} // namespace orvane
