#pragma once

#include "engine/draw/Sprite.h"

namespace orvane {

class CharacterData;

// A picture from a character's own archive, such as "ImageCutIn"; null when there is none.
SpritePtr Portrait(const CharacterData& character, std::string_view name);

} // namespace orvane
