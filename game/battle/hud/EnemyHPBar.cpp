/*
 * Places an enemy's bar 42 below its feet, plays its entry and writes its level.
 */
#include "game/battle/hud/EnemyHPBar.h"

#include "engine/scene/ElementType.h"
#include "game/framework/tween/NamedTweens.h"

namespace orvane {

namespace {

const auto enemyHPBarElement = ElementType::Behaviour<EnemyHPBar>("EnemyHPBar");

constexpr Vec2 belowFeet{0, -42};

} // namespace

void EnemyHPBar::StartHp(Vec2 feet) {
    GetNode().SetLocalPosition(feet + belowFeet);
    PlayNamed(GetNode(), "Start");
}

void EnemyHPBar::SetLevel(int level) {
    // As its own maximum, the level gets just as many places as it has digits.
    Part<HpNum>(GetNode(), "lv")->Initialize(level, level);
}

} // namespace orvane
