#include "engine/draw/Renderer.h"

#include "engine/base/Log.h"
#include "engine/draw/DrawOrder.h"
#include "engine/draw/Filter.h"
#include "engine/draw/Painter.h"
#include "engine/draw/RenderTarget.h"
#include "engine/scene/World.h"

namespace orvane {
namespace {

// Paints items on a batch, and keeps that to what a machine can draw. A downloaded template may ask for a thousand
// layers over the whole canvas. Then the lowest are left out: the way back lies on top.
class ItemPainter {
public:
    explicit ItemPainter(Batch& batch) : batch(batch) {}

    void Paint(const DrawItem& item) {
        if (item.state.opacity <= 0 || item.state.clip.IsEmpty()) return;
        Drawable& drawable = *item.drawable;
        Guard::Run(drawable, [&] {
            Painter painter(batch, item.state, drawable.DarkTint(), drawable.IsAdditive());
            drawable.Draw(painter);
        });
        Measure(item.state.clip);
    }

private:
    static constexpr float mostLayers = 64;           // The sample's fullest screens have 10.
    static constexpr std::size_t mostQuads = 250'000; // And 700.
    static constexpr std::size_t quadsForARun = 40;   // To begin one takes the device as long.

    void Measure(const Rect& clip) {
        if (batch.Quads().size() < measured) measured = 0, area = 0; // Something opaque has covered them.
        for (const auto& quad : std::span(batch.Quads()).subspan(measured)) {
            const Rect shown = BoundsOf({&quad, 1}).Intersection(clip);
            if (const float size = shown.Width() * shown.Height(); size > 0) area += size; // It may be no number.
        }
        measured = batch.Quads().size();
        const std::size_t pieces = measured + quadsForARun * batch.Runs().size();
        if (area < mostLayers * canvasSize.x * canvasSize.y && pieces < mostQuads) return;
        Log::ErrorOnce(fmt::format("The screen has more than {} layers or {} pieces, so the lowest are left out",
                                   mostLayers, mostQuads));
        batch.Cover({-canvasSize / 2, canvasSize / 2});
        measured = 0, area = 0;
    }

    Batch& batch;
    std::size_t measured = 0; // Quads.
    float area = 0;           // Of these.
};

} // namespace

void Renderer::Paint(Batch& batch) {
    const std::vector<DrawItem> items = DrawOrder::Collect();
    ItemPainter plain(batch);
    for (auto item = items.begin(); item != items.end();) {
        Filter* filter = item->state.filter;
        if (!filter) {
            plain.Paint(*item++);
            continue;
        }
        Batch content(batch.PixelsPerUnit());
        ItemPainter filtered(content);
        while (item != items.end() && item->state.filter == filter) filtered.Paint(*item++);
        filter->Apply(std::move(content), batch);
    }
}

Bitmap Renderer::Capture() {
    Batch batch;
    Paint(batch);
    RenderTarget target(1);
    target.Draw(batch, Color{0, 0, 0});
    return target.Read();
}

} // namespace orvane
