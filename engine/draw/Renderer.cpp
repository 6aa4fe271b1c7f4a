#include "engine/draw/Renderer.h"

#include "engine/draw/DrawOrder.h"
#include "engine/draw/Filter.h"
#include "engine/draw/Painter.h"
#include "engine/draw/RenderTarget.h"
#include "engine/scene/World.h"

namespace orvane {
namespace {

void PaintItem(const DrawItem& item, Batch& batch) {
    if (item.state.opacity <= 0 || item.state.clip.IsEmpty()) return;
    Drawable& drawable = *item.drawable;
    Guard::Run(drawable, [&] {
        Painter painter(batch, item.state, drawable.DarkTint(), drawable.IsAdditive());
        drawable.Draw(painter);
    });
}

} // namespace

void Renderer::Paint(Batch& batch) {
    const std::vector<DrawItem> items = DrawOrder::Collect();
    for (auto item = items.begin(); item != items.end();) {
        Filter* filter = item->state.filter;
        if (!filter) {
            PaintItem(*item++, batch);
            continue;
        }
        Batch content(batch.PixelsPerUnit());
        while (item != items.end() && item->state.filter == filter) PaintItem(*item++, content);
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
