#pragma once

#include "engine/base/Color.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Node.h"

#include <string_view>

// The depths of a battle, which put the field, its effects and the HUD into one order. A smaller z is nearer.
namespace orvane::ChangeObjectPriority {

enum class ViewPriorityType {
    BG = 4999,
    BG_EFFECT = 3000,
    UNIT = 2000,
    UNIT_EFFECT = 1000,
    UI = -1000,
    UI_EFFECT = -2000,
    FRONT_EFFECT = -4000,
    CAMERA = -5000,
};

// Brings a node to that depth, wherever it hangs in the tree; `offset` moves it back from there.
inline void SetViewPriority(Node& target, ViewPriorityType priority, float offset = 0) {
    target.SetZ(target.Z() + static_cast<float>(priority) + offset - target.WorldZ());
}

} // namespace orvane::ChangeObjectPriority

namespace orvane {

using ChangeObjectPriority::SetViewPriority;
using ChangeObjectPriority::ViewPriorityType;

// How an element shows on the battlefield.
struct ElementLook {
    std::string_view word; // In the names of templates and parts; empty for what is none of the five.
    Color color;

    // By `CommonConstant::ATTRIBUTE`.
    static constexpr ElementLook Of(int attribute) {
        switch (attribute) {
        case 1: return {"Fire", Color::FromHex(0x8B101E)};
        case 2: return {"Water", Color::FromHex(0x0D64BC)};
        case 3: return {"Wind", Color::FromHex(0x00D258)};
        case 5: return {"Light", Color::FromHex(0xD5A71E)};
        case 6: return {"Darkness", Color::FromHex(0x8300E5)};
        default: return {{}, Color::FromHex(0x8FA3CB)};
        }
    }
};

class CharacterData;

// A picture from a character's own archive, such as "ImageCutIn"; null when there is none.
SpritePtr Portrait(const CharacterData& character, std::string_view name);

} // namespace orvane
