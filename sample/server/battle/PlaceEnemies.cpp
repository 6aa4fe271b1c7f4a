/*
 * Gives each stage of a map except the start the same lone enemy, which is leader and whole party
 * at once and has full HP.
 */
#include "sample/server/battle/PlaceEnemies.h"

namespace orvane::sample {

void PlaceEnemies(const Call& call, api::Map& map) {
    // An empty enemy table throws here, before a stage has been changed.
    const api::CacheMasterEnemy& enemy = call.master.master_enemy.at(0);
    for (api::Stage& stage : map.stage_list) {
        if (stage.stage_type == CommonConstant::STAGE_TYPE::START) continue;
        stage.enemy_party_type = CommonConstant::ENEMY_PARTY_TYPE::NORMAL;
        stage.stage_attribute = enemy.attribute;
        stage.enemy_party = {.hp_total = enemy.hp,
                             .hp_max_total = enemy.hp,
                             .level_average = enemy.level,
                             .leader_enemy = {enemy.enemy_id, enemy.level},
                             .enemy_list = {{1, enemy.enemy_id, enemy.level, enemy.hp, enemy.hp, enemy.attribute}}};
    }
}

} // namespace orvane::sample
