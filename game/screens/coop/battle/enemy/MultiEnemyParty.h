#pragma once

#include "game/battle/rules/SharedEnemyParty.h"
#include "game/server/room/RoomFighter.h"

namespace orvane {

class MultiEnemyUnit;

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
