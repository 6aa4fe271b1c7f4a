#pragma once

#include "game/battle/hud/StatusGauge.h"

namespace orvane {

// The bar under an enemy, with its hit points and its level. The template "Hpbar" carries it, and is unseen until
// `StartHp`.
class EnemyHPBar : public StatusGauge {
public:
    // Fades in under the place where the enemy stands.
    void StartHp(Vec2 feet);
    void SetLevel(int level);
};

} // namespace orvane
