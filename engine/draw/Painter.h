#pragma once

#include "engine/base/Color.h"
#include "engine/draw/Batch.h"
#include "engine/draw/DrawScope.h"

#include <span>

namespace orvane {

// The side of a line on which things are drawn.
struct HalfPlane {
    Vec2 point;
    Vec2 inward;
};

// What a drawable draws with. Places are given around its node's pivot.
class Painter {
public:
    static constexpr Rect wholeSprite{{0, 0}, {1, 1}};

    Painter(Batch& batch, const DrawState& state, Color darkTint = {0, 0, 0}, bool additive = false);

    void FillRect(const Rect& rect, Color color);
    // `source` is the part of the sprite, in shares from its lower left corner; beyond 0 and 1 the sprite repeats.
    void DrawSprite(const Sprite& sprite, const Rect& rect, Color color, const Rect& source = wholeSprite);
    // The sprite's margins keep their size, unless the rectangle is too small for them.
    void DrawSliced(const Sprite& sprite, const Rect& rect, Color color);
    // Shows nothing, but the device takes the texture now instead of when it is first seen.
    void Warm(const TextureRegion& region) { DrawRegion(region, {}, {}); }
    void DrawRegion(const TextureRegion& region, const Rect& rect, Color color, const Rect& source = wholeSprite);

    // From now on places are given in this plane, which lies in that of the node.
    void SetPlane(const Transform& plane) { toCanvas = state.toCanvas * plane; }
    // From now on only what lies on the inner side of all these is drawn. They must outlive their use.
    void SetCuts(std::span<const HalfPlane> value) { cuts = value; }

    // How many pixels of the screen one unit covers: in the current plane, and on the canvas.
    float PixelScale() const;
    float CanvasPixelScale() const { return batch.PixelsPerUnit(); }
    // The nearest point on the corner of a pixel, where pictures stay crisp; in a turned or scaled plane, `point`.
    Vec2 Snap(Vec2 point) const;
    bool IsVisible(const Rect& rect) const { return !toCanvas.Bounds(rect).Intersection(state.clip).IsEmpty(); }

private:
    // Tells the batch that what is drawn here next hides all that lies under it, if it does.
    void Cover(const Rect& rect, Color color);
    bool IsUpright() const { return toCanvas.xAxis.y == 0 && toCanvas.yAxis.x == 0; }
    void DrawTile(const Sprite& sprite, const Rect& rect, Color color, const Rect& source);
    void AddCut(const std::shared_ptr<Texture>& texture, const std::array<Vertex, 4>& corners);
    void Add(const std::shared_ptr<Texture>& texture, std::array<Vertex, 4> corners);

    Batch& batch;
    const DrawState& state;
    Transform toCanvas;
    Color darkTint;
    bool additive;
    std::optional<MaskShape> mask;
    std::span<const HalfPlane> cuts;
};

} // namespace orvane
