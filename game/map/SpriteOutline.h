#pragma once

#include "engine/draw/Drawable.h"

namespace orvane {

// Draws a line round the figure at or below its part, in its colour: what shows behind the figure of eight copies in
// one colour, each shifted another way. `<SpriteOutline color="#FFFFFF" lineThickness="1.25"/>`
class SpriteOutline : public Drawable {
public:
    SpriteOutline();

    // In pixels. The thickness is meant for a picture 360 pixels high.
    float LineWidth(float pictureHeight) const;

    void Read(const Attributes& attributes) override;
    void Draw(Painter& painter) override;

    float lineThickness = 1.25f;
};

} // namespace orvane
