#pragma once

#include "engine/draw/Atlas.h"

#include <span>

namespace orvane {

class Batch;
struct FilterLook;

// A texture that holds a picture of the whole canvas.
class RenderTarget {
public:
    explicit RenderTarget(float pixelsPerUnit);
    ~RenderTarget();
    RenderTarget(const RenderTarget&) = delete;
    RenderTarget& operator=(const RenderTarget&) = delete;

    // Both replace its picture. The look's places and sizes are those of the canvas.
    void Draw(const Batch& batch, Color background = {0, 0, 0, 0});
    void DrawFiltered(const RenderTarget& source, const FilterLook& look);
    // Replaces it only within these rectangles of the canvas.
    void DrawParts(const Batch& batch, std::span<const Rect> parts, Color background);

    // To draw it somewhere else.
    TextureRegion Region() const { return {texture, {{0, 0}, {1, 1}}}; }
    // Replaces these pixels of the selected framebuffer.
    void CopyTo(const Rect& pixels) const;
    Bitmap Read() const;

private:
    Rect Select() const;

    std::shared_ptr<Texture> texture;
    unsigned framebuffer = 0;
};

} // namespace orvane
