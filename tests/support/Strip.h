#pragma once

// Shows a movement in one picture, build/pictures/<name>.png:
//
//     Strip().Film(16, 2).Save("dialog_opens");       // 16 pictures, one every second frame
//
//     Strip strip({.columns = 6, .area = hero.WorldRect(), .halvings = 0});
//     while (!done) strip.Film(1, 5);                 // or step yourself, and `Take`
//     strip.Save("hero_attacks");

#include "engine/draw/Bitmap.h"
#include "engine/scene/World.h"

#include <string_view>
#include <vector>

namespace orvane::test {

struct StripLayout {
    int columns = 4;
    Rect area{canvasSize * -0.5f, canvasSize * 0.5f}; // What is taken of the canvas, whose origin is the middle.
    int halvings = 1;                                 // How often each picture is halved in size.
};

// Pictures of the world, side by side in rows.
class Strip {
public:
    explicit Strip(StripLayout layout = {}) : layout(layout) {}

    // Adds the world as it is now.
    Strip& Take();
    // Takes a picture and steps `every` frames, `count` times.
    Strip& Film(int count, int every = 1);

    Bitmap Joined() const;
    void Save(std::string_view name) const;

private:
    StripLayout layout;
    std::vector<Bitmap> pictures;
};

} // namespace orvane::test
