/*
 * Shows a sprite or a plain rectangle, whole or cut down to a filled share, and decides which
 * points of it are hit. Drawing and the alpha test both start from ShownRect, so that test looks
 * at the place where the picture is drawn. Draw turns a partial fill into half-planes, sets them
 * as the painter's cuts and calls DrawWhole once for each set. A placeholder sprite also gets its
 * name written over it, from a cache of finished text layouts.
 */
#include "engine/ui/Image.h"

#include "engine/base/Services.h"
#include "engine/base/Utf8.h"
#include "engine/draw/Painter.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/ElementType.h"

#include <map>
#include <numbers>
#include <tuple>

namespace orvane {
namespace {

const auto imageElement = ElementType::Part<Image>("Image");
const auto spriteElement = ElementType::Part<WorldSprite>("Sprite");

// Each half-plane is a point on its edge and a direction into the part that is kept. Filling from
// the left by 0.25 puts the edge a quarter of the way across and keeps what lies to its left.
HalfPlane FilledSide(const Rect& rect, ImageFill fill, float amount) {
    switch (fill) {
    case ImageFill::FromLeft: return {rect.At({amount, 0}), {-1, 0}};
    case ImageFill::FromRight: return {rect.At({1 - amount, 0}), {1, 0}};
    case ImageFill::FromBottom: return {rect.At({0, amount}), {0, -1}};
    // Draw sends only the four edge fills here, so this case is FromTop.
    default: return {rect.At({0, 1 - amount}), {0, 1}};
    }
}

// What lies between two angles, clockwise from the top and at most half a turn apart.
std::array<HalfPlane, 2> Wedge(Vec2 middle, float fromDegrees, float toDegrees) {
    // Gives the direction in which a hand at that angle moves on. From 0 to 90 degrees the two
    // half-planes keep what is right of the middle and what is above it: the upper right quarter.
    const auto clockwiseOf = [](float degrees) {
        const float radians = degrees * std::numbers::pi_v<float> / 180;
        return Vec2{std::cos(radians), -std::sin(radians)};
    };
    return {{{middle, clockwiseOf(fromDegrees)}, {middle, -clockwiseOf(toDegrees)}}};
}

// The names of missing sprites, as they are set in an image of some size. They are the same in each frame, and mostly
// in many images, such as the icons of a list.
struct NamePlates {
    std::map<std::tuple<const Sprite*, float, float>, TextLayout> all;
};

// The reference points into the cache and holds until the plates are cleared, so use it at once
// and do not store it.
const TextLayout& NameOf(const Sprite& placeholder, Vec2 size) {
    constexpr std::size_t mostPlates = 100, mostLetters = 40;
    auto& plates = Service<NamePlates>().all;
    if (const auto known = plates.find({&placeholder, size.x, size.y}); known != plates.end()) return known->second;
    // A size that changes from frame to frame adds a plate each time; dropping them all at the
    // limit keeps the cache bounded.
    if (plates.size() == mostPlates) plates.clear();
    const TextStyle style{.size = 14, .lineSpacing = 1.1f, .wrap = true, .overflow = TextOverflow::Truncate};
    const Markup name = Markup::Plain(utf8::Utf16Prefix(placeholder.Name(), mostLetters));
    return plates.try_emplace({&placeholder, size.x, size.y}, name, style, size - Vec2{8, 8}).first->second;
}

void DrawName(Painter& painter, const Sprite& placeholder, const Rect& rect, float alpha) {
    // Four units in from the upper left corner, which matches the 8 that NameOf takes off the
    // width and height.
    const Vec2 inset{4, -4};
    NameOf(placeholder, rect.Size()).Draw(painter, rect.At({0, 1}) + inset, Color::FromHex(0x323C46).WithAlpha(alpha));
}

} // namespace

void Image::SetNativeSize() {
    if (sprite) GetNode().SetSize(sprite->Size());
}

void Image::Read(const Attributes& attributes) {
    using enum ImageFill;
    Drawable::Read(attributes);
    SetSprite(attributes.String("sprite"));
    sliced = attributes.Bool("sliced", sliced);
    keepAspect = attributes.Bool("keepAspect", keepAspect);
    fill = attributes.Choice("fill",
                             {{"left", FromLeft},
                              {"right", FromRight},
                              {"bottom", FromBottom},
                              {"top", FromTop},
                              {"clockwise", Clockwise},
                              {"counterclockwise", CounterClockwise}},
                             fill);
    SetFillAmount(attributes.Float("amount", fillAmount));
    fillStart = attributes.Float("fillStart", fillStart);
    alphaHitThreshold = attributes.Float("alphaHit", alphaHitThreshold);

    // "0.5 0 0.5 1" becomes the corners (0.5, 0) and (1, 1), the right half of the sprite.
    if (const auto uv = attributes.Numbers("uv"); uv.size() == 4)
        textureRect = {{uv[0], uv[1]}, {uv[0] + uv[2], uv[1] + uv[3]}};
    else if (!uv.empty())
        attributes.Report("uv", "is not \"x y width height\"");

    // The sprite gives the size only if the element names none, the anchors coincide and no size
    // is set yet. With anchors apart, the size depends on the parent. The sprite must have been
    // read by now.
    const Placement& placement = GetNode().GetPlacement();
    if (!attributes.Has("size") && placement.anchorMin == placement.anchorMax && placement.sizeDelta == Vec2{})
        SetNativeSize();
}

bool Image::Contains(Vec2 point) const {
    if (!Drawable::Contains(point)) return false;
    // Without a sprite or a threshold the whole node is hit, including the strips that keepAspect
    // leaves empty.
    if (!sprite || alphaHitThreshold <= 0) return true;
    const Rect rect = ShownRect();
    const Vec2 fromCorner = point - rect.min;
    return rect.Contains(point) &&
           sprite->AlphaAt({fromCorner.x / rect.Width(), fromCorner.y / rect.Height()}) >= alphaHitThreshold;
}

void Image::Draw(Painter& painter) {
    const Rect rect = ShownRect();
    if (fill == ImageFill::None || fillAmount >= 1) return DrawWhole(painter, rect);

    // The cuts are taken off again afterwards, or they would also apply to whatever the painter
    // draws next.
    const auto drawInside = [&](std::span<const HalfPlane> cuts) {
        painter.SetCuts(cuts);
        DrawWhole(painter, rect);
        painter.SetCuts({});
    };
    if (fill != ImageFill::Clockwise && fill != ImageFill::CounterClockwise)
        return drawInside(std::array{FilledSide(rect, fill, fillAmount)});

    // Two half-planes can enclose at most half a turn, so a larger sweep is drawn in pieces. An
    // amount of 0.75 from 0 sweeps 270 degrees: first 0 to 180, then 180 to 270. Counterclockwise,
    // the same amount starts at -270 and ends at 0. With an amount of 0 the loop does not run and
    // nothing is drawn.
    const float sweep = 360 * fillAmount;
    const float from = fill == ImageFill::Clockwise ? fillStart : fillStart - sweep;
    for (float done = 0; done < sweep; done += 180)
        drawInside(Wedge(rect.Center(), from + done, from + std::min(done + 180, sweep)));
}

void Image::DrawWhole(Painter& painter, const Rect& rect) const {
    if (!sprite)
        painter.FillRect(rect, GetColor());
    else if (sliced && !keepAspect && textureRect == Painter::wholeSprite)
        painter.DrawSliced(*sprite, rect, GetColor());
    else
        painter.DrawSprite(*sprite, rect, GetColor(), textureRect);
    if (sprite && sprite->IsPlaceholder()) DrawName(painter, *sprite, rect, Alpha());
}

Rect Image::ShownRect() const {
    const Rect rect = GetNode().LocalRect();
    if (!keepAspect || !sprite) return rect;
    const Vec2 whole = sprite->Size();
    // The smaller of the two scales makes the sprite fit. A 50 by 50 sprite in a 200 by 100
    // rectangle has scales 4 and 2, so half its shown size is 50 by 50 and it appears as 100 by
    // 100 in the middle.
    const Vec2 half = whole * (std::min(rect.Width() / whole.x, rect.Height() / whole.y) / 2);
    return {rect.Center() - half, rect.Center() + half};
}

} // namespace orvane
