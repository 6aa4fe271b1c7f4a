#include "game/battle/rules/BattleContainer.h"

#include "game/server/CommonConstant.h"
#include "game/server/records/BattleRecords.h"

namespace orvane {

BattleContainer::BattleContainer(Shared<api::BattleStage> stage, BattleKind kind)
    : stage(std::move(stage)), kind(kind) {}

void BattleContainer::Update(float delta) {
    // 1. The figures move, and their hits land.
    units.AdvanceMotions(delta);

    // 2. New turns begin, the damage is taken off, and the battle may be decided.
    run.Update(delta);

    // 3. The gauge and the clock.
    gear.Update(delta);
    limitTime.Update(delta);
}

bool BattleContainer::IsBossStage() const {
    return stage->stage_type == CommonConstant::STAGE_TYPE::BOSS;
}

bool BattleContainer::IsEnemyAbrogated() const {
    return pvpEnemyParty.isAbrogation || (multiEnemyParty && multiEnemyParty->isAbrogation);
}

void BattleContainer::AddBulletDamage(int damage) {
    if (damage != 0 && gear.GetBulletTime()) view.BulletDamageAdded.Fire(damage);
}

} // namespace orvane
