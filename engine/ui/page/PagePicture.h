#pragma once

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/TextStyle.h"

#include <variant>
#include <vector>

namespace orvane {

class TextLayout;

// A laid-out web page as a list of things to draw, back to front, measured from its node's pivot at the upper left.
class PagePicture : public Drawable {
public:
    struct Fill {
        Color color;
    };
    struct Picture {
        SpritePtr sprite;
        Rect source; // In shares of the sprite; beyond 0 and 1 it repeats.
    };
    struct Words {
        std::string text;
        TextStyle style;
        Color color;
        std::shared_ptr<const TextLayout> layout; // Made when it first comes into view.
    };
    struct Mark {
        Rect rect;
        std::variant<Fill, Picture, Words> content;
    };

    void SetMarks(std::vector<Mark> value) { marks = std::move(value); }
    std::string Text() const;

    void Draw(Painter& painter) override;

private:
    std::vector<Mark> marks;
};

} // namespace orvane
