#pragma once

#include "engine/scene/Component.h"

namespace orvane {

class CharacterData;

// The square icon of a character that fetches its own picture. It lies on an instance of "CommonIconFrameCharacter".
class CharacterIconFrame : public Component {
public:
    // From the icon frames' archive, which must be loaded.
    static CharacterIconFrame& Create(Node& parent);

    // The plain icon: no party badge, no new mark, no level.
    void Initialize(const CharacterData& character);
};

} // namespace orvane
