#pragma once

#include "engine/base/Markup.h"
#include "engine/draw/TextStyle.h"

#include <vector>

namespace orvane {

// A character as a reader sees it, with what the tags round it say.
struct StyledCharacter {
    char32_t character;
    float size;
    FontWeight weight;
    bool italic;
    std::optional<Color> color;
};

// No more than that many.
std::vector<StyledCharacter> ApplyTags(const Markup& markup, const TextStyle& style, std::size_t most = -1);

} // namespace orvane
