#pragma once

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"

#include <deque>

namespace orvane {

// Makes sprites ready before they are needed, a little in each picture. A great effect shows a dozen for the first
// time in one frame, and decoding them then would make it stutter. It shows nothing, and costs nothing while the world
// is not drawn.
class SpriteWarmer : public Drawable {
public:
    SpriteWarmer() { SetCatchesTouches(false); }

    // For showing it at about that scale. A null sprite is passed over.
    void Add(SpritePtr sprite, float scale = 1);

    void Draw(Painter& painter) override;

private:
    std::deque<std::pair<SpritePtr, float>> waiting;
};

} // namespace orvane
