#pragma once

#include "engine/draw/Sprite.h"

namespace orvane {

// The pictures of the stamps, by their ids.
class StampLibrary {
public:
    // An id keeps its first picture.
    static void SetStamp(int id, SpritePtr sprite);
    // Null when there is none.
    static SpritePtr GetStamp(int id);
};

} // namespace orvane
