#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"

namespace orvane {

// Gives an image its picture. Without one it draws nothing, where a bare image would draw a white square.
inline void ShowSprite(const Part<Image>& image, SpritePtr sprite) {
    image->SetEnabled(sprite != nullptr);
    image->SetSprite(std::move(sprite));
}

inline void ShowSprite(const Part<Image>& image, std::string_view name) {
    ShowSprite(image, Sprite::Named(name));
}

} // namespace orvane
