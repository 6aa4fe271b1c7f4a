/*
 * Reserves first, so that the advice reaches the memory before `resize` writes its zeros.
 */
#include "engine/data/Buffer.h"

#include <sys/mman.h>

#include <memory>

namespace orvane {

std::string BufferOf(std::size_t size) {
    constexpr std::size_t largePage = 2 << 20;
    std::string buffer;
    buffer.reserve(size);
    void* first = buffer.data();
    // False when no whole aligned large page fits, as with any size below 2 MB.
    if (std::size_t rest = size; std::align(largePage, largePage, first, rest))
        madvise(first, rest - rest % largePage, MADV_HUGEPAGE); // Only advice, so its failure changes nothing.
    buffer.resize(size);
    return buffer;
}

} // namespace orvane
