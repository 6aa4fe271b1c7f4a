/*
 * Gathers hits in a pool that is taken out later, and sets the HP only from the members' total
 * damage.
 */
#include "game/screens/coop/battle/enemy/MultiEnemyUnit.h"

#include "engine/base/Numbers.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/data/character/CharacterData.h"

namespace orvane {

// The parameter `status` has been moved away by the time MaxHp() reads the base's own.
MultiEnemyUnit::MultiEnemyUnit(BattleContainer& battle, CharacterStatus status, MotionSet motions)
    : EnemyUnit(battle, std::move(status), std::move(motions)), ai(Character().AiPatternId()), nowHp(MaxHp()) {}

void MultiEnemyUnit::SetMultiHp(std::int64_t totalDamage) {
    status.nowHp = nowHp = static_cast<int>(std::clamp<std::int64_t>(MaxHp() - totalDamage, 0, MaxHp()));
}

bool MultiEnemyUnit::HpCal(int damage) {
    // Added in 64 bits, so many hits before a report cannot wrap round.
    pool = ClampToInt(std::int64_t{pool} + damage);
    observation.receivedDamage += damage;
    battle.AddBulletDamage(damage);
    return damage < nowHp;
}

bool MultiEnemyUnit::PredictionExist() const {
    return battle.multiEnemyParty->TotalHp() > pool;
}

} // namespace orvane
