#include "engine/ui/page/PagePicture.h"

#include "engine/base/Markup.h"
#include "engine/draw/Painter.h"
#include "engine/draw/TextLayout.h"

namespace orvane {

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
        if (!painter.IsVisible(mark.rect)) continue;
        if (mark.words) {
            if (!words)
                words = std::make_shared<TextLayout>(Markup::Plain(mark.words->text), mark.words->Style(),
                                                     mark.rect.Size());
            words->Draw(painter, mark.rect.At({0, 1}), mark.color);
        } else if (sprite) {
            painter.DrawSprite(*sprite, mark.rect, {}, mark.picture->source);
        } else {
            painter.FillRect(mark.rect, mark.color);
        }
    }
}

} // namespace orvane
