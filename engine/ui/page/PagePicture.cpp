/*
 * Turns the marks of a laid-out page into pieces and paints them. Show builds the pieces anew and
 * finds the sprites of the pictures, so it must be called again after another layout. Draw paints
 * them in the order of the marks, back to front, and makes the layout of a text when it first
 * comes into view.
 */
#include "engine/ui/page/PagePicture.h"

#include "engine/base/Markup.h"
#include "engine/base/Services.h"
#include "engine/draw/Painter.h"
#include "engine/draw/TextLayout.h"

namespace orvane {

namespace {

struct Disc {
    Disc() {
        constexpr int side = 128;
        Bitmap bitmap(side, side);
        for (int y = 0; y < side; ++y) {
            for (int x = 0; x < side; ++x) {
                // The distance from the pixel's centre to the disc's edge, positive inside. A
                // centre on the edge gets an alpha of 0.5, and half a pixel further in or out it
                // reaches 1 or 0.
                const float inside = side / 2 - (Vec2{x + 0.5f, y + 0.5f} - Vec2{side, side} / 2).Length();
                bitmap.Set(x, y, Color{}.WithAlpha(std::clamp(inside + 0.5f, 0.f, 1.f)));
            }
        }
        sprite = Sprite::FromBitmap(std::move(bitmap), "disc");
    }

    SpritePtr sprite;
};

// The radius may be at most half the shorter side, or the corners overlap.
void FillRounded(Painter& painter, const Rect& rect, float radius, Color color) {
    const Vec2 corner{radius, radius};
    for (const Vec2 side : {Vec2{0, 0}, Vec2{1, 0}, Vec2{0, 1}, Vec2{1, 1}}) {
        // Each corner takes its own quarter of the disc. For side 1, 0 that is x from 0.5 to 1 and
        // y from 0 to 0.5.
        const Vec2 start = rect.min + (rect.Size() - corner) * side;
        painter.DrawSprite(*Service<Disc>().sprite, {start, start + corner}, color,
                           {side / 2, side / 2 + Vec2{0.5f, 0.5f}});
    }
    const Rect middle{rect.min + corner, rect.max - corner};
    // The three areas and the corners meet without overlapping, so a translucent color is nowhere
    // laid on twice.
    painter.FillRect({{middle.min.x, rect.min.y}, {middle.max.x, rect.max.y}}, color);
    painter.FillRect({{rect.min.x, middle.min.y}, {middle.min.x, middle.max.y}}, color);
    painter.FillRect({{middle.max.x, middle.min.y}, {rect.max.x, middle.max.y}}, color);
}

} // namespace

void PagePicture::Show(const Page& page) {
    pieces.clear();
    for (const PageMark& mark : page.Layout().marks)
        pieces.push_back({mark, mark.picture ? page.PictureAt(mark.picture->url) : nullptr, nullptr});
}

std::string PagePicture::Text() const {
    std::string text;
    for (const Piece& piece : pieces)
        if (piece.mark.words) text += piece.mark.words->text;
    return text;
}

void PagePicture::Draw(Painter& painter) {
    for (auto& [mark, sprite, words] : pieces) {
        // This comes before the text layout, so words out of view cost none.
        if (!painter.IsVisible(mark.rect)) continue;
        if (mark.words) {
            if (!words)
                words = std::make_shared<TextLayout>(Markup::Plain(mark.words->text), mark.words->Style(),
                                                     mark.rect.Size());
            words->Draw(painter, mark.rect.At({0, 1}), mark.color);
        } else if (sprite) {
            painter.DrawSprite(*sprite, mark.rect, {}, mark.picture->source);
        } else if (mark.radius > 0) {
            FillRounded(painter, mark.rect, mark.radius, mark.color);
        } else {
            painter.FillRect(mark.rect, mark.color);
        }
    }
}

} // namespace orvane
