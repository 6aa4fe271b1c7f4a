#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>

namespace orvane {

// The memory of a picture. That of large ones is kept for the next, because fresh pages cost more time than what is
// done with the pixels. For any thread.
class PixelMemory {
public:
    PixelMemory() = default;
    explicit PixelMemory(std::size_t count); // Pixels, of any colour.

    std::uint32_t* Get() const { return pixels.get(); }

private:
    struct GiveBack {
        void operator()(std::uint32_t* block) const;
        std::size_t size; // Of the block, in pixels.
    };

    std::unique_ptr<std::uint32_t[], GiveBack> pixels;
};

} // namespace orvane
