#pragma once

#include "engine/base/Geometry.h"
#include "game/battle/field/numbers/DamageNum.h"

#include <vector>

namespace orvane {

// Puts the floating numbers of a battle below its own node.
class DamageManager : public Component {
public:
    // Somewhere from 50 to 249 above `position`: where there is room, or else in the place of an older number. Blows
    // that do nothing to an invincible unit share one mark.
    DamageNum& AddDamage(const DamageNum::Look& look, Vec2 position, float timeScale = 1);

private:
    Vec2 FindRoom(Vec2 position) const;

    std::vector<Handle<DamageNum>> readable; // The oldest first.
};

} // namespace orvane
