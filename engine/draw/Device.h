#pragma once

#include "engine/base/Color.h"
#include "engine/draw/Batch.h"

#include <expected>
#include <string>

struct SDL_Window;

namespace orvane {

class Texture;
struct FilterLook;

// The OpenGL ES context, its window and its programs. Making them is slow, so there is one for the whole process,
// whatever worlds come and go; it holds nothing of theirs.
class Device {
public:
    // The one there is; else one that draws offscreen. Throws when there is no OpenGL ES 3.
    static Device& Get();
    // The one there is, if it draws into a window already. Fails where there is no display, or when it draws offscreen.
    static std::expected<Device*, std::string> OpenOnDisplay(const std::string& title);

    SDL_Window* NativeWindow() const { return window; }
    // Whether pictures cost the processor little.
    bool HasGraphicsCard() const;

    // Clears the selected framebuffer and draws the canvas into `viewport`, which is in pixels.
    void Draw(const Batch& batch, const Rect& viewport, Color background);
    // The same within these rectangles of the canvas; what lies outside stays as it is.
    void DrawParts(const Batch& batch, const Rect& viewport, Color background, std::span<const Rect> parts);
    void DrawFiltered(Texture& picture, const FilterLook& look, const Rect& viewport);
    // Draws into the window and shows it.
    void Present(const Batch& batch, const Rect& viewport);
    // Waits until all is drawn; for measuring.
    void Finish();

private:
    Device(SDL_Window* window, bool isOnDisplay);
    static std::expected<Device*, std::string> Open(const std::string& title, bool onDisplay);

    void Upload(const Batch& batch);
    void DrawQuads(const Batch& batch, const Rect& viewport, std::span<const Rect> parts);
    // Quads that differ neither in their texture nor in their program, within these rectangles of the canvas.
    void DrawAlike(std::span<const std::array<Vertex, 4>> quads, std::size_t first, std::size_t end,
                   const Texture& texture, const Rect& viewport, std::span<const Rect> areas);
    void UseMask(const MaskShape& mask);

    static inline Device* current = nullptr;

    SDL_Window* window;
    const bool isOnDisplay;
    unsigned quadProgram;
    unsigned maskedProgram;
    unsigned filterProgram;
    unsigned nearestSampler = 0;
    std::size_t indexedQuads = 0;
};

} // namespace orvane
