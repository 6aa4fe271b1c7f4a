/*
 * Looks up an enemy's own row once, when the object is made, and follows the ids in it to the rows
 * for type, growth, actions and action numbers. Those are fetched again on each call, so only the
 * first row is held here.
 */
#include "game/waiting/battle/EnemyData.h"

#include "game/data/master/MasterContainer.h"

namespace orvane {

EnemyData::EnemyData(int enemyId) : master(MasterContainer::GetEnemyMaster(enemyId)) {}

MasterRow<api::CacheMasterCharacterType> EnemyData::CharacterType() const {
    return MasterContainer::GetCharacterTypeMaster(master->enemy_type_id);
}

MasterRow<api::CacheMasterCharacterGrowth> EnemyData::CharacterGrowth() const {
    return MasterContainer::GetCharacterGrowthMaster(master->character_growth_id);
}

MasterRows<api::CacheMasterEnemyAi> EnemyData::ActionPattern() const {
    return MasterContainer::GetEnemyAiMasterList(master->enemy_action_pattern_id);
}

MasterRows<api::CacheMasterEnemyActionNumber> EnemyData::NumberPattern() const {
    return MasterContainer::GetEnemyActionNumberMasterList(master->enemy_number_pattern_id);
}

} // namespace orvane
