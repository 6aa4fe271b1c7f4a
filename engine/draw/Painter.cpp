/*
 * Turns rectangles, sprites and sliced sprites into textured quads for a batch. Each shape is
 * split into regions of a texture, and DrawRegion gives them colours and corners, trims them by
 * the cuts if there are some, and moves them to the canvas. Cover runs beside this and reports
 * opaque areas just before they are drawn, so that the batch knows what they hide. The mask is
 * worked out once, in the constructor, while SetPlane and SetCuts affect the calls that follow
 * them.
 */
#include "engine/draw/Painter.h"

#include "engine/draw/Mask.h"
#include "engine/draw/SpritePixels.h"
#include "engine/scene/World.h"

namespace orvane {
namespace {

constexpr float mostTiles = 4096;

// One white pixel lets plain fills take the same textured path as sprites.
struct WhitePixel {
    WhitePixel() {
        Bitmap bitmap(1, 1);
        bitmap.Set(0, 0, Color{});
        sprite = Sprite::FromBitmap(std::move(bitmap), "white");
    }

    SpritePtr sprite;
};

std::array<std::uint8_t, 4> ToBytes(Color color, float factor, float alpha) {
    // Clamps before it rounds, so that no share wraps around in a byte: 0.5 gives 128, 1.7 gives
    // 255.
    const auto toByte = [](float share) { return std::uint8_t((share > 0 ? std::min(share, 1.f) : 0) * 255 + 0.5f); };
    return {toByte(color.r * factor), toByte(color.g * factor), toByte(color.b * factor), toByte(alpha)};
}

// Where `part` of `source` lands when `source` is stretched over `rect`.
Rect PlaceOf(const Rect& part, const Rect& source, const Rect& rect) {
    // With a source from 0 to 1 over a rectangle from 0 to 200, a part from 0.25 to 0.5 lands at
    // 50 to 100.
    const auto place = [&](Vec2 point) {
        return rect.At({(point.x - source.min.x) / source.Width(), (point.y - source.min.y) / source.Height()});
    };
    return {place(part.min), place(part.max)};
}

Slices FitMargins(const Slices& slices, Vec2 size) {
    // Both margins of an axis shrink by the same factor: 30 and 30 in a room of 40 become 20 each.
    const auto squeeze = [](float margins, float room) { return margins > room && margins > 0 ? room / margins : 1; };
    const float x = squeeze(slices.left + slices.right, size.x);
    const float y = squeeze(slices.top + slices.bottom, size.y);
    return {slices.left * x, slices.top * y, slices.right * x, slices.bottom * y};
}

Slices MarginShares(const Sprite& sprite) {
    const auto& [left, top, right, bottom] = sprite.GetSlices();
    const auto [width, height] = sprite.Size();
    return {left / width, top / height, right / width, bottom / height};
}

// Where a share of a picture's side lands when its two margins keep their size.
float Stretch(float share, float firstShare, float lastShare, float firstMargin, float lastMargin, float side) {
    // With shares of 0.25 and margins of 10 at both ends of a side of 100, a share of 0.125 lands
    // at 5 and one of 0.5 at 50.
    if (share < firstShare) return share / firstShare * firstMargin;
    if (share > 1 - lastShare) return side - (1 - share) / lastShare * lastMargin;
    // The floor prevents a division by zero when the two margins meet in the middle.
    const float middle = std::max(1 - firstShare - lastShare, 0.001f);
    return firstMargin + (share - firstShare) / middle * (side - firstMargin - lastMargin);
}

// On the canvas; empty for a mask that is turned.
Rect SolidPartOf(const Rect& solid, const MaskShape& mask) {
    // The bounds of a turned rectangle would reach beyond its solid part and claim too much.
    if (solid.IsEmpty() || mask.fromCanvas.xAxis.y != 0 || mask.fromCanvas.yAxis.x != 0) return {};
    const auto& [left, top, right, bottom] = mask.margins;
    const auto place = [&](Vec2 share) {
        // Heights count from the bottom, so the bottom margin is the first one.
        return Vec2{Stretch(share.x, mask.shares.left, mask.shares.right, left, right, mask.size.x),
                    Stretch(share.y, mask.shares.bottom, mask.shares.top, bottom, top, mask.size.y)};
    };
    return mask.fromCanvas.Inverse().Bounds({place(solid.min), place(solid.max)});
}

MaskShape MaskShapeOf(const Mask& mask) {
    const Sprite& sprite = *mask.GetSprite();
    const Vec2 size = mask.GetNode().Size();
    const SpritePixels::Version& version = sprite.Pixels().ForScale(1);
    MaskShape shape{version.region, mask.FromCanvas(), size, FitMargins(sprite.GetSlices(), size),
                    MarginShares(sprite)};
    const Vec2 pixel{1 / sprite.Size().x, 1 / sprite.Size().y}; // Smoothing reaches as far.
    shape.solid = SolidPartOf({version.solid.min + pixel, version.solid.max - pixel}, shape);
    return shape;
}

std::vector<Vertex> Cut(const std::vector<Vertex>& polygon, const HalfPlane& side) {
    const auto depth = [&](const Vertex& vertex) {
        const Vec2 along = (vertex.position - side.point) * side.inward;
        // Positive on the inner side. `inward` need not have length 1, since only signs and ratios
        // of depths are used.
        return along.x + along.y;
    };
    std::vector<Vertex> kept;
    for (std::size_t index = 0; index < polygon.size(); ++index) {
        const Vertex& from = polygon[index];
        const Vertex& to = polygon[(index + 1) % polygon.size()];
        if (depth(from) >= 0) kept.push_back(from);
        // An edge adds a corner only where it crosses the line. From depth 3 to depth -1 the
        // crossing lies at a share of 0.75.
        if ((depth(from) >= 0) == (depth(to) >= 0)) continue;
        const float share = depth(from) / (depth(from) - depth(to));
        // The colours are not blended, as all corners of a quad carry the same ones.
        kept.push_back({Lerp(from.position, to.position, share), Lerp(from.uv, to.uv, share), from.light, from.dark});
    }
    return kept;
}

} // namespace

Painter::Painter(Batch& batch, const DrawState& state, Color darkTint, bool additive)
    : batch(batch), state(state), toCanvas(state.toCanvas), darkTint(darkTint), additive(additive) {
    if (state.mask) mask = MaskShapeOf(*state.mask);
}

void Painter::FillRect(const Rect& rect, Color color) {
    if (rect.IsEmpty()) return;
    Cover(rect, color);
    DrawRegion(Service<WhitePixel>().sprite->Pixels().ForScale(1).region, rect, color);
}

void Painter::Cover(const Rect& rect, Color color) {
    // Something hides what is under it only if it is opaque, not additive, uncut and upright; the
    // bounds of a turned rectangle would include corners that it leaves open.
    if (color.a * state.opacity < 1 || additive || !cuts.empty() || !IsUpright()) return;
    const Rect shown = toCanvas.Bounds(rect).Intersection(state.clip);
    // Under a mask, only the part where the mask is solid hides anything.
    batch.Cover(mask ? shown.Intersection(mask->solid) : shown);
}

void Painter::DrawSprite(const Sprite& sprite, const Rect& rect, Color color, const Rect& source) {
    if (rect.IsEmpty() || source.IsEmpty() || color.a <= 0 || !IsVisible(rect)) return;
    if (source == wholeSprite) return DrawTile(sprite, rect, color, source);
    // Limits the work of one call, with one tile more on each axis for a source that starts inside
    // a tile. Written as a negation, it also turns away sizes that are not numbers.
    if (!((source.Width() + 1) * (source.Height() + 1) < mostTiles)) return;

    // Drops the whole repeats, so that tiles count from zero: a source from 5.25 to 7.25 becomes
    // 0.25 to 2.25 and touches tiles 0, 1 and 2.
    const Vec2 whole{std::floor(source.min.x), std::floor(source.min.y)};
    const Rect near{source.min - whole, source.max - whole};
    for (Vec2 tile; tile.y < near.max.y; ++tile.y) {
        for (tile.x = 0; tile.x < near.max.x; ++tile.x) {
            const Rect part = near.Intersection({tile, tile + Vec2{1, 1}});
            // Subtracting the tile turns the part back into shares of a single sprite.
            if (!part.IsEmpty()) DrawTile(sprite, PlaceOf(part, near, rect), color, {part.min - tile, part.max - tile});
        }
    }
}

void Painter::DrawTile(const Sprite& sprite, const Rect& rect, Color color, const Rect& source) {
    // The size that the visible part has in the sprite itself. Compared with `rect` it gives the
    // magnification, and the larger of the two axes is taken so that neither lacks detail.
    const Vec2 shown = source.Size() * sprite.Size();
    const auto& version =
        sprite.Pixels().ForScale(PixelScale() * std::max(rect.Width() / shown.x, rect.Height() / shown.y));
    // This has to come before the patches are drawn, since Cover speaks of what is drawn next.
    if (const Rect part = version.solid.Intersection(source); !part.IsEmpty())
        Cover(PlaceOf(part, source, rect), color);
    // Patches that meet at a slant would let single pixels slip between them.
    for (const Rect& patch : IsUpright() ? std::span(version.patches) : std::span(&version.bounds, 1)) {
        const Rect part = patch.Intersection(source);
        if (!part.IsEmpty()) DrawRegion(version.region, PlaceOf(part, source, rect), color, part);
    }
}

void Painter::DrawSliced(const Sprite& sprite, const Rect& rect, Color color) {
    if (sprite.GetSlices() == Slices{}) return DrawSprite(sprite, rect, color);
    if (rect.IsEmpty() || color.a <= 0 || !IsVisible(rect)) return;

    // Only the outer edges are snapped; the margins are then measured from them.
    const Rect outer{Snap(rect.min), Snap(rect.max)};
    const Slices margins = FitMargins(sprite.GetSlices(), outer.Size());
    const Slices shares = MarginShares(sprite);
    const float x[] = {outer.min.x, outer.min.x + margins.left, outer.max.x - margins.right, outer.max.x};
    const float y[] = {outer.min.y, outer.min.y + margins.bottom, outer.max.y - margins.top, outer.max.y};
    const float u[] = {0, shares.left, 1 - shares.right, 1};
    const float v[] = {0, shares.bottom, 1 - shares.top, 1};
    const auto& [region, bounds, patches, solid] = sprite.Pixels().ForScale(PixelScale());
    // The middle is reported only if it is solid throughout. The border pieces are not, as corners
    // are often transparent.
    if (const Rect middle{{u[1], v[1]}, {u[2], v[2]}}; solid.Intersection(middle) == middle)
        Cover({{x[1], y[1]}, {x[2], y[2]}}, color);
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Rect piece{{x[column], y[row]}, {x[column + 1], y[row + 1]}};
            // Margins of zero, or margins squeezed until they meet, leave empty pieces, which are
            // skipped.
            if (!piece.IsEmpty()) DrawRegion(region, piece, color, {{u[column], v[row]}, {u[column + 1], v[row + 1]}});
        }
    }
}

// An empty rectangle is let through, because Warm relies on it to bring the texture into the
// batch.
void Painter::DrawRegion(const TextureRegion& region, const Rect& rect, Color color, const Rect& source) {
    const float alpha = std::min(color.a * state.opacity, 1.f);
    if (alpha <= 0) return;
    // The colour is multiplied by alpha here. In `dark` the fourth byte is no alpha but tells
    // additive drawing from normal.
    const auto light = ToBytes(color, alpha, alpha);
    const auto dark = ToBytes(darkTint, alpha, additive ? 1 : 0);
    const Rect uv{region.area.At(source.min), region.area.At(source.max)};
    // The corners go round the rectangle, as Cut takes neighbours for the ends of an edge.
    const std::array<Vertex, 4> corners{{{rect.min, uv.min, light, dark},
                                         {{rect.max.x, rect.min.y}, {uv.max.x, uv.min.y}, light, dark},
                                         {rect.max, uv.max, light, dark},
                                         {{rect.min.x, rect.max.y}, {uv.min.x, uv.max.y}, light, dark}}};
    if (cuts.empty())
        Add(region.texture, corners);
    else
        AddCut(region.texture, corners);
}

void Painter::AddCut(const std::shared_ptr<Texture>& texture, const std::array<Vertex, 4>& corners) {
    std::vector polygon(corners.begin(), corners.end());
    for (const HalfPlane& side : cuts) polygon = Cut(polygon, side);
    // Splits the polygon into quads that share its first corner. Five corners give 0, 1, 2, 3 and
    // 0, 3, 4, 4, the last one doubled to close a triangle; fewer than three give nothing.
    for (std::size_t index = 1; index + 1 < polygon.size(); index += 2)
        Add(texture,
            {polygon[0], polygon[index], polygon[index + 1], polygon[std::min(index + 2, polygon.size() - 1)]});
}

void Painter::Add(const std::shared_ptr<Texture>& texture, std::array<Vertex, 4> corners) {
    // Comes after the cuts, which are given in the plane's own coordinates.
    for (Vertex& corner : corners) corner.position = toCanvas.Apply(corner.position);
    batch.Add(texture, state.clip, mask, corners);
}

float Painter::PixelScale() const {
    // The longer axis decides: lengths 2 and 3 at 2 pixels per unit give 6.
    return std::sqrt(std::max(toCanvas.xAxis.SquaredLength(), toCanvas.yAxis.SquaredLength())) * CanvasPixelScale();
}

Vec2 Painter::Snap(Vec2 point) const {
    if (toCanvas.xAxis != Vec2{1, 0} || toCanvas.yAxis != Vec2{0, 1}) return point;
    // The canvas has its origin in the middle; adding half its size counts pixels from the lower
    // left corner.
    const Vec2 pixel = (toCanvas.Apply(point) + canvasSize / 2) * CanvasPixelScale();
    // A hair off the half, where centred things often lie and rounding errors would make them tremble.
    constexpr float half = 0.51f;
    // Pixel 10.3 goes to 10, while 10.5 and 10.495 both go to 11. The shift is turned back into
    // units before it is added.
    return point + (Vec2{std::floor(pixel.x + half), std::floor(pixel.y + half)} - pixel) / CanvasPixelScale();
}

} // namespace orvane
