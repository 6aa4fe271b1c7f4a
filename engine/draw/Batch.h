#pragma once

#include "engine/draw/Atlas.h"
#include "engine/draw/Sprite.h"

#include <array>
#include <optional>
#include <span>

namespace orvane {

class RenderTarget;

// A corner of a quad. The picture's colour c, with alpha a, is drawn as c * light + (a - c) * dark; so plain, tinted,
// flashed and additive quads need no change of state between them.
struct Vertex {
    Vec2 position; // On the canvas.
    Vec2 uv;
    std::array<std::uint8_t, 4> light; // Premultiplied.
    std::array<std::uint8_t, 4> dark;  // Its alpha is the additive share.

    bool operator==(const Vertex&) const = default;
};

// The smallest upright rectangle around all of them.
Rect BoundsOf(std::span<const std::array<Vertex, 4>> quads);
// Adds what is left of `area` without `hole`: two bands as wide as it, and what lies left and right between them.
void AddAround(const Rect& area, const Rect& hole, std::vector<Rect>& parts);

// A mask as the device needs it.
struct MaskShape {
    TextureRegion region;
    Transform fromCanvas; // To units from the lower left corner of the masked rectangle.
    Vec2 size;            // Of that rectangle.
    Slices margins;       // Of that rectangle.
    Slices shares;        // The same margins as shares of the picture.
    Rect solid;           // On the canvas: where it hides nothing.

    bool operator==(const MaskShape& other) const;
};

// The quads of one picture, in the order in which they are drawn, in as few runs as their textures and clips allow.
class Batch {
public:
    struct Run {
        std::shared_ptr<Texture> texture;
        Rect clip;
        std::optional<MaskShape> mask;
        int quads = 0;
        std::vector<Rect> shown = {}; // The parts of the clip that nothing covers; empty while all of it is to be seen.

        bool operator==(const Run&) const = default;
    };

    explicit Batch(float pixelsPerUnit = 1) : pixelsPerUnit(pixelsPerUnit) {}

    // How fine the picture is going to be.
    float PixelsPerUnit() const { return pixelsPerUnit; }

    // The corners go round the quad. One that lies outside the clip is dropped.
    void Add(const std::shared_ptr<Texture>& texture, const Rect& clip, const std::optional<MaskShape>& mask,
             const std::array<Vertex, 4>& corners);
    // Says that what comes next is opaque here. Without a graphics card every pixel costs, so what lies under it is not
    // drawn.
    void Cover(const Rect& rect);
    // An opaque picture of the whole canvas that lies under all quads. It is copied, which on the processor costs a
    // small part of what drawing it would.
    void SetBackdrop(std::shared_ptr<const RenderTarget> picture) { backdrop = std::move(picture); }
    // Empties it, but keeps its memory for the next picture.
    void Reset(float newPixelsPerUnit);

    bool IsEmpty() const { return !backdrop && quads.empty(); }
    const RenderTarget* Backdrop() const { return backdrop.get(); }
    const std::vector<std::array<Vertex, 4>>& Quads() const { return quads; }
    const std::vector<Run>& Runs() const { return runs; }
    // Of all that a cover over the whole canvas hides. They reach the device all the same, or the picture would stutter
    // when the cover opens.
    const std::vector<std::shared_ptr<Texture>>& HiddenTextures() const { return hidden; }

    bool operator==(const Batch&) const = default;
    // Whether hardly anybody could tell the two pictures apart: nothing lies elsewhere by more than a pixel or so, a
    // spark or a letter by three.
    bool Resembles(const Batch& other) const;

private:
    float pixelsPerUnit;
    std::shared_ptr<const RenderTarget> backdrop;
    std::vector<Run> runs;
    std::vector<std::array<Vertex, 4>> quads;
    std::vector<std::shared_ptr<Texture>> hidden;
    bool runIsCovered = false; // The next quad starts a new one.
};

} // namespace orvane
