#pragma once

#include "engine/base/Geometry.h"
#include "game/battle/field/numbers/DamageNum.h"

namespace orvane {

// Puts the floating numbers of a battle below its own node.
class DamageManager : public Component {
public:
    // Somewhere from 50 to 249 above `position`, so that the numbers of one flurry seldom cover each other.
    DamageNum& AddDamage(const DamageNum::Look& look, Vec2 position, float timeScale = 1);
};

} // namespace orvane
