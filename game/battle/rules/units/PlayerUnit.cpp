/*
 * Sends a party member's damage and healing to the shared party HP, and adds the support members'
 * share to its values.
 */
#include "game/battle/rules/units/PlayerUnit.h"

#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleRule.h"

namespace orvane {

// Needs the values that `SetUp` makes, and adds again at every call. The sum is divided, not each
// share: attacks of 105 and 207 give 312 / 10 = 31, where single shares would give 10 + 20.
void PlayerUnit::AddSupportStatus(std::span<PlayerUnit* const> supports) {
    std::int64_t attack = 0;
    std::int64_t speed = 0;
    for (const PlayerUnit* support : supports) {
        attack += support->status.parameter.attack;
        speed += support->status.parameter.speed;
    }
    status.parameter.attack = BattleRule::ToInt(static_cast<double>(status.parameter.attack + attack / 10));
    status.parameter.speed = BattleRule::ToInt(static_cast<double>(status.parameter.speed + speed / 20));
}

// The answer is about the whole party, so a member stands as long as the shared HP lasts.
bool PlayerUnit::HpCal(int damage) {
    if (damage > 0) battle.view.Spoke.Fire(*this, VoiceSituation::Damage);
    battle.party.EntryDamage(damage);
    observation.receivedDamage += damage;
    return battle.party.IsAlive();
}

void PlayerUnit::HpCure(int cure) {
    battle.party.Cure(cure);
}

} // namespace orvane
