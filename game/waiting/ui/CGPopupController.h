#pragma once

#include "engine/scene/Part.h"

namespace orvane {

// The caption of the popup for a new unit: its part "TextCharacter" or its part "TextGuardian".
class CGPopupController : public Component {
public:
    void Initialize(bool isCharacter) {
        Part<Node>(GetNode(), "TextCharacter").SetActive(isCharacter);
        Part<Node>(GetNode(), "TextGuardian").SetActive(!isCharacter);
    }
};

} // namespace orvane
