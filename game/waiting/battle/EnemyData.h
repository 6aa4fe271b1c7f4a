#pragma once

#include "game/data/master/MasterRow.h"

namespace orvane {

// An enemy's row of the master data with the rows that it names, for looking at. One that fights is a `CharacterData`.
// With an id that the master data lacks, every accessor but the first throws.
class EnemyData {
public:
    explicit EnemyData(int enemyId);

    // Its names and values, which are the same at every level.
    const MasterRow<api::CacheMasterEnemy>& MasterData() const { return master; }

    MasterRow<api::CacheMasterCharacterType> CharacterType() const;
    MasterRow<api::CacheMasterCharacterGrowth> CharacterGrowth() const;
    MasterRows<api::CacheMasterEnemyAi> ActionPattern() const;
    MasterRows<api::CacheMasterEnemyActionNumber> NumberPattern() const;

private:
    MasterRow<api::CacheMasterEnemy> master;
};

} // namespace orvane
