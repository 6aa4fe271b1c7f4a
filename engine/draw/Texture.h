#pragma once

#include "engine/draw/Bitmap.h"

#include <vector>

namespace orvane {

// Pixels for the graphics device. What is written waits in memory until the texture is first drawn, so that making and
// filling one needs no device. Its coordinates run from (0, 0) at the first row's first pixel to (1, 1).
class Texture {
public:
    Texture(int width, int height) : width(width), height(height) {}
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return width; }
    int Height() const { return height; }

    void Write(int x, int y, Bitmap bitmap);
    // Counts the changes to the pixels of all textures. While it stands still, equal batches give equal pictures.
    static inline std::uint64_t changeCount = 0;
    // Those to this one.
    std::uint64_t WriteCount() const { return writeCount; }

    // For the device: makes it the current texture, with all that was written, and gives its name there.
    unsigned Bind();
    // Makes a page for some atlas to come, for a moment that can spare the time: without a graphics card its 4 MB cost
    // as much as a whole picture.
    static void MakeSparePage();

private:
    struct Patch {
        int x;
        int y;
        Bitmap bitmap;
    };

    int width;
    int height;
    unsigned name = 0;
    std::uint64_t writeCount = 0;
    std::vector<Patch> waiting;
};

} // namespace orvane
