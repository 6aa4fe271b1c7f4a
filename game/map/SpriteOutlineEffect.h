#pragma once

#include "engine/draw/Drawable.h"

#include <memory>
#include <vector>

namespace orvane {

class Batch;
class SpriteOutline;

// Draws a coloured line round the parts that carry a `SpriteOutline`, and washes them with that colour. They are drawn
// once more, off the screen, and the result lies where this effect stands in the draw order: put it after the map.
// `<SpriteOutlineEffect lineColor="#FF0000" lineThickness="1.25" lineIntensity="0.5" fillAmount="0.2"/>`
class SpriteOutlineEffect : public Drawable {
public:
    SpriteOutlineEffect();
    ~SpriteOutlineEffect() override;

    // Neither minds one that is, or is not, listed already.
    void AddOutline(SpriteOutline& outline);
    void RemoveOutline(SpriteOutline& outline);
    int OutlineCount() const;

    // In pixels. With `scaleWithScreenSize` the thickness is meant for a picture 360 pixels high.
    float LineWidth(float pictureHeight) const;

    void Read(const Attributes& attributes) override;
    void Draw(Painter& painter) override;

    float lineThickness = 1.25f;
    float lineIntensity = 0.5f; // The opacity of the line,
    float fillAmount = 0.2f;    // and of the wash.
    Color lineColor{1, 0, 0};
    bool scaleWithScreenSize = true;

private:
    struct Pictures;

    Batch PaintOutlined(float pixelsPerUnit) const;
    void Compose(const Batch& outlined);

    std::vector<Handle<SpriteOutline>> outlines;
    std::unique_ptr<Pictures> pictures;
};

} // namespace orvane
