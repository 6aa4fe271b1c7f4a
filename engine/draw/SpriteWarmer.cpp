/*
 * Queues sprites with their scales and, at each draw, has the painter warm atlas regions from the
 * front until enough pixels are counted.
 */
#include "engine/draw/SpriteWarmer.h"

#include "engine/draw/Painter.h"
#include "engine/draw/SpritePixels.h"

namespace orvane {

void SpriteWarmer::Add(SpritePtr sprite, float scale) {
    if (sprite) waiting.emplace_back(std::move(sprite), scale);
}

void SpriteWarmer::Draw(Painter& painter) {
    constexpr float pixelsAPicture = 300 * 300; // About two milliseconds.
    // Tested before each picture, so the last may overshoot: of 200 by 200 pixels it takes three.
    for (float pixels = 0; pixels < pixelsAPicture && !waiting.empty(); waiting.pop_front()) {
        const auto& [sprite, scale] = waiting.front();
        painter.Warm(sprite->Pixels().ForScale(scale).region);
        pixels += sprite->Size().x * sprite->Size().y;
    }
}

} // namespace orvane
