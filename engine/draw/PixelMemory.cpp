#include "engine/draw/PixelMemory.h"

#include <algorithm>
#include <deque>
#include <mutex>

namespace orvane {
namespace {

constexpr std::size_t leastKept = 64 * 1024; // Pixels, as all these.
constexpr std::size_t step = 4 * 1024;       // Sizes are rounded up, so that nearly equal pictures fit the same block.
constexpr std::size_t mostKeptInAll = 4 * 1024 * 1024;

struct Block {
    std::unique_ptr<std::uint32_t[]> pixels;
    std::size_t size = 0;
};

struct Store {
    std::mutex mutex;
    std::deque<Block> blocks; // The one that came last is in front: it may still be in the processor's cache.
    std::size_t size = 0;
};

Store& TheStore() {
    static Store& store = *new Store; // Pictures of other statics may come back to it at the very end.
    return store;
}

// An empty one if none fits well.
Block TakeKept(std::size_t count) {
    Store& store = TheStore();
    const std::scoped_lock lock(store.mutex);
    const auto fits = [&](const Block& block) { return block.size >= count && block.size <= count * 3 / 2; };
    const auto found = std::ranges::find_if(store.blocks, fits);
    if (found == store.blocks.end()) return {};
    Block block = std::move(*found);
    store.blocks.erase(found);
    store.size -= block.size;
    return block;
}

void KeepBlock(Block block) {
    Store& store = TheStore();
    const std::scoped_lock lock(store.mutex);
    store.size += block.size;
    store.blocks.push_front(std::move(block));
    for (; store.size > mostKeptInAll; store.blocks.pop_back()) store.size -= store.blocks.back().size;
}

} // namespace

PixelMemory::PixelMemory(std::size_t count) {
    if (const std::size_t rounded = (count + step - 1) / step * step; rounded >= leastKept) {
        count = rounded;
        if (Block block = TakeKept(count); block.pixels) {
            pixels = {block.pixels.release(), GiveBack{block.size}};
            return;
        }
    }
    pixels = {new std::uint32_t[count], GiveBack{count}};
}

void PixelMemory::GiveBack::operator()(std::uint32_t* block) const {
    std::unique_ptr<std::uint32_t[]> owned(block);
    if (size >= leastKept) KeepBlock({std::move(owned), size});
}

} // namespace orvane
