#pragma once

#include "engine/draw/Atlas.h"
#include "engine/draw/TextStyle.h"

#include <unordered_map>

namespace orvane {

// The glyphs drawn lately, each in the sizes it was drawn in, on one atlas page that is emptied when it is full.
class GlyphCache {
public:
    struct Key {
        char32_t character;
        FontWeight weight;
        int pixelSize;
        int outlineQuarters; // Quarters of a pixel.
        bool italic;

        bool operator==(const Key&) const = default;
    };
    struct Entry {
        TextureRegion region; // Without a texture for a blank.
        Rect rect;            // In pixels from the pen.
    };

    // The entry holds until the next call. It is blank while the frame has made enough else.
    const Entry& Get(const Key& key);

private:
    struct Hash {
        std::size_t operator()(const Key& key) const;
    };

    Atlas atlas;
    std::unordered_map<Key, Entry, Hash> entries;
    const Entry blank{};
};

} // namespace orvane
