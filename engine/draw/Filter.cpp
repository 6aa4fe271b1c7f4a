/*
 * Draws all that lies under a node into one picture, blurs or recolours it, and puts the result
 * into the surrounding batch. Enter claims the draw state and stores the transform; Apply then
 * takes the batch collected from the subtree, so it needs an Enter before it. The cache holds two
 * stages: the plain picture is redrawn when the content changes, the filtered one when the content
 * or the look does.
 */
#include "engine/draw/Filter.h"

#include "engine/draw/Painter.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/Texture.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/World.h"

namespace orvane {
namespace {

const auto filterElement = ElementType::Behaviour<Filter>("Filter");

// Equal batches give equal pictures while this stands still: another picture may have taken a sprite's place.
std::uint64_t WritesToTexturesOf(const Batch& batch) {
    std::uint64_t sum = 0;
    for (const Batch::Run& run : batch.Runs())
        sum += run.texture->WriteCount() + (run.mask ? run.mask->region.texture->WriteCount() : 0);
    return sum;
}

} // namespace

struct Filter::Cache {
    explicit Cache(float pixelsPerUnit)
        : content(pixelsPerUnit), plain(pixelsPerUnit), filtered(std::make_shared<RenderTarget>(pixelsPerUnit)) {}

    Batch content;
    // What WritesToTexturesOf gave when `plain` was last drawn.
    std::uint64_t writes = 0;
    FilterLook look;
    bool isBackdrop = false;
    RenderTarget plain;
    std::shared_ptr<RenderTarget> filtered;
};

Filter::Filter() = default;
Filter::~Filter() = default;

void Filter::Read(const Attributes& attributes) {
    look.blur = attributes.Float("blur", look.blur);
    look.focus = attributes.Vector("focus", look.focus);
    look.focusRadius = attributes.Float("focusRadius", look.focusRadius);
    look.saturation = attributes.Float("saturation", look.saturation);
    look.tint = attributes.GetColor("tint", look.tint);
}

void Filter::Enter(DrawState& state) {
    const bool changesNothing = look.blur <= 0 && look.saturation == 1 && look.tint == Color{};
    // When the state already names a filter, that outer one stays, and this one leaves its own
    // `toCanvas` as it was.
    if (changesNothing || state.filter) return;
    state.filter = this;
    toCanvas = state.toCanvas;
}

void Filter::Apply(Batch content, Batch& batch) {
    if (content.IsEmpty()) return;
    // The targets are made for one pixel density. A new cache holds an empty batch, which differs
    // from the content here, so both stages are drawn again.
    if (!cache || cache->content.PixelsPerUnit() != content.PixelsPerUnit())
        cache = std::make_unique<Cache>(content.PixelsPerUnit());

    FilterLook onCanvas = look;
    onCanvas.focus = toCanvas.Apply(look.focus);
    // The circle is given around the node but filtered on the canvas: with an x axis of length 2,
    // a radius of 30 becomes 60.
    onCanvas.focusRadius *= toCanvas.xAxis.Length();
    // With nothing under it but the black of the screen, that black can be part of the picture.
    const bool isBackdrop = batch.IsEmpty() && look.tint.a == 1;
    const std::uint64_t writes = WritesToTexturesOf(content);
    const bool contentChanged = cache->content != content || cache->writes != writes || cache->isBackdrop != isBackdrop;
    if (contentChanged) {
        cache->writes = writes;
        // `content` is moved from here on, so the comparison has to come first and the drawing
        // reads the cached batch.
        cache->content = std::move(content);
        cache->isBackdrop = isBackdrop;
        // A backdrop starts from opaque black, any other picture from full transparency, so that
        // what lies under it can show through.
        cache->plain.Draw(cache->content, Color{0, 0, 0, isBackdrop ? 1.f : 0.f});
    }
    if (contentChanged || cache->look != onCanvas) {
        cache->look = onCanvas;
        cache->filtered->DrawFiltered(cache->plain, onCanvas);
        ++passCount;
    }

    if (isBackdrop) return batch.SetBackdrop(cache->filtered);
    // The transform stays at its default, because the picture already lies in canvas coordinates
    // and fills the canvas around its centre.
    const DrawState canvas{.clip = {-canvasSize / 2, canvasSize / 2}};
    Painter(batch, canvas).DrawRegion(cache->filtered->Region(), canvas.clip, Color{});
}

} // namespace orvane
