#pragma once

#include "engine/base/Color.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Node.h"
#include "game/battle/rules/BattleTypes.h"

#include <string_view>

namespace orvane {

class CharacterData;

// The depths of a battle, which put the field, its effects and the HUD into one order. A smaller z is nearer.
namespace ChangeObjectPriority {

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

} // namespace ChangeObjectPriority

using ChangeObjectPriority::SetViewPriority;
using ChangeObjectPriority::ViewPriorityType;

// How an element shows on the battlefield.
struct ElementLook {
    std::string_view word; // In the names of templates and parts; empty for what is none of the five.
    Color color;

    static constexpr ElementLook Of(BattleElement element) {
        switch (element) {
        case BattleElement::Fire: return {"Fire", Color::FromHex(0x8B101E)};
        case BattleElement::Water: return {"Water", Color::FromHex(0x0D64BC)};
        case BattleElement::Wind: return {"Wind", Color::FromHex(0x00D258)};
        case BattleElement::Light: return {"Light", Color::FromHex(0xD5A71E)};
        case BattleElement::Dark: return {"Darkness", Color::FromHex(0x8300E5)};
        default: return {{}, Color::FromHex(0x8FA3CB)};
        }
    }
};

// A picture from a character's own archive, such as "ImageCutIn"; null when there is none.
SpritePtr Portrait(const CharacterData& character, std::string_view name);

} // namespace orvane
