#include "engine/ui/page/PagePicture.h"

#include "engine/base/Markup.h"
#include "engine/draw/Painter.h"
#include "engine/draw/TextLayout.h"

namespace orvane {

std::string PagePicture::Text() const {
    std::string text;
    for (const Mark& mark : marks)
        if (const auto* words = std::get_if<Words>(&mark.content)) text += words->text;
    return text;
}

void PagePicture::Draw(Painter& painter) {
    for (auto& [rect, content] : marks) {
        if (!painter.IsVisible(rect)) continue;
        if (const auto* fill = std::get_if<Fill>(&content)) {
            painter.FillRect(rect, fill->color);
        } else if (const auto* picture = std::get_if<Picture>(&content)) {
            painter.DrawSprite(*picture->sprite, rect, {}, picture->source);
        } else {
            auto& [text, style, color, layout] = std::get<Words>(content);
            if (!layout) layout = std::make_shared<TextLayout>(Markup::Plain(text), style, rect.Size());
            layout->Draw(painter, rect.At({0, 1}), color);
        }
    }
}

} // namespace orvane
