#pragma once

#include "engine/draw/Drawable.h"
#include "engine/ui/page/Page.h"

namespace orvane {

class TextLayout;

// A laid-out web page, drawn from its node's pivot at the upper left.
class PagePicture : public Drawable {
public:
    void Show(const Page& page);
    std::string Text() const;

    void Draw(Painter& painter) override;

private:
    struct Piece {
        PageMark mark;
        SpritePtr sprite;
        std::shared_ptr<const TextLayout> words; // Made when it first comes into view.
    };

    std::vector<Piece> pieces;
};

} // namespace orvane
