#pragma once

#include "game/battle/rules/units/EnemyUnit.h"
#include "game/screens/coop/battle/enemy/MultiEnemyActionAI.h"

namespace orvane {

// This client's copy of an enemy whose HP belongs to the room. A hit only fills its pool, which the bar shows at once;
// the HP itself follows the members' totals, and nothing heals it.
class MultiEnemyUnit : public EnemyUnit {
public:
    MultiEnemyUnit(BattleContainer& battle, CharacterStatus status, MotionSet motions);

    int MaxHp() const { return status.characterHp; }
    int NowHp() const { return nowHp; }
    // `totalDamage` is that of all members.
    void SetMultiHp(std::int64_t totalDamage);
    // The damage since the last call.
    int TakePoolDamage() { return std::exchange(pool, 0); }

    int ShownHp() const override { return std::max(nowHp - pool, 0); }
    bool HpCal(int damage) override;
    void HpCure(int) override {}
    bool PredictionExist() const override;
    int GetActionNum() override { return ai.GetActionNumber(HpPercent(), memberCount); }
    std::optional<EnemyAction> GetNextAction() override { return ai.GetNextAction(HpPercent(), memberCount); }

    int memberCount = 1;

private:
    MultiEnemyActionAI ai;
    int nowHp;
    int pool = 0;
};

} // namespace orvane
