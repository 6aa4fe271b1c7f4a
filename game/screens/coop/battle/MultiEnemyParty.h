#pragma once

#include "game/battle/rules/SharedEnemyParty.h"
#include "game/battle/rules/actions/EnemyActionAI.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/server/room/RoomFighter.h"

#include <map>

namespace orvane {

// Draws a co-op enemy's actions. Its pattern has one set of rows for each band of member counts, and it uses the set
// of the present count. The uses of a limited row are counted for this enemy and this battle alone.
class MultiEnemyActionAI {
public:
    explicit MultiEnemyActionAI(int aiPatternId) : aiPatternId(aiPatternId) {}

    // Where no band holds the count, both log an error: the enemy then makes one normal attack a turn.
    int GetActionNumber(int hpPercent, int memberCount) const;
    std::optional<EnemyAction> GetNextAction(int hpPercent, int memberCount);

private:
    int aiPatternId;
    std::map<int, EnemyActionAI> byActionPattern;
    const EnemyActionAI* last = nullptr;
};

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

// The enemies of a co-op battle, in the order in which the room counts them. They belong to the battle's units.
class MultiEnemyParty final : public SharedEnemyParty {
public:
    void AddEnemyUnit(MultiEnemyUnit& unit) { enemies.push_back(&unit); }
    std::vector<RoomFighter::Enemy> Describe() const;

    int TotalHp() const override;
    int MaxTotalHp() const override;

    // Adds the pools to the own totals, if the room can take them now.
    void Report(RoomFighter& fighter);
    // Takes the HP from everybody's totals.
    void Follow(CoopRoom& room);

private:
    std::vector<MultiEnemyUnit*> enemies;
};

} // namespace orvane
