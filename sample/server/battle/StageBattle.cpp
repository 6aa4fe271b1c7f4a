/*
 * Reads the battle of a stage from its table and puts the enemies on the map. PlaceEnemies looks
 * up a row for each stage, and MusterEnemies turns it into a party with HP, levels and positions.
 * CanBeConquered judges the finished map, so the enemies must be in place before it is asked.
 */
#include "sample/server/battle/StageBattle.h"

#include "engine/base/FindOrNull.h"
#include "engine/data/Record.h"
#include "sample/server/Amount.h"
#include "sample/server/maps/MapLayout.h"

namespace orvane::sample {
namespace {

const Table<StageBattle> stageBattles("stage_battle");

using namespace api;

struct Place {
    int x, y;
    float scale = 1; // Of the figure; whoever stands nearer is the larger.
};
// The size of both place tables and also the limit that MusterEnemies checks; a higher number
// needs new rows and columns in both.
constexpr std::size_t maxEnemies = 3;

// On the canvas: by the number of enemies, then by their order; far enough apart that no HP bar crosses a figure.
constexpr Place stagePlaces[maxEnemies][maxEnemies] = {
    {{-330, -170}},
    {{-200, -115, 0.9f}, {-390, -188, 0.95f}},
    {{-145, -100, 0.9f}, {-340, -220, 0.95f}, {-540, -96, 0.9f}},
};
constexpr Place bossPlaces[maxEnemies][maxEnemies] = {
    {{-350, -180}},
    {{-420, -160}, {-150, -100, 0.9f}},
    {{-510, -110, 0.9f}, {-320, -220, 0.95f}, {-135, -100, 0.9f}},
};
// The point of the canvas from which a record counts.
constexpr Place recordOrigin{-496, 160};

} // namespace

// For a stage that must have a battle: a missing row is refused before the pointer is followed.
// Use Find where a stage may have none.
const StageBattle& StageBattle::Of(const Tables& tables, int mapId, int stageId) {
    const StageBattle* const row = Find(tables, mapId, stageId);
    RequireSense(row);
    return *row;
}

const StageBattle* StageBattle::Find(const Tables& tables, int mapId, int stageId) {
    return FindIfOrNull(tables[stageBattles],
                        [&](const StageBattle& row) { return row.map_id == mapId && row.stage_id == stageId; });
}

EnemyParty MusterEnemies(const MasterPack& master, const StageBattle& battle, bool isBoss) {
    const std::size_t count = battle.enemy_ids.size();
    // The place lookup, the average and the access to the first enemy all rely on this range.
    RequireSense(count > 0 && count <= maxEnemies);
    EnemyParty party;
    for (std::size_t index = 0; index < count; ++index) {
        const auto& enemy = RequireRow(master.master_enemy, &CacheMasterEnemy::enemy_id, battle.enemy_ids[index]);
        // The row is chosen by the number of enemies and the column by their order: the second of
        // two at a boss stands at -150, -100.
        const Place place = (isBoss ? bossPlaces : stagePlaces)[count - 1][index];
        // A leader scale of 0 means that the row sets none. It applies to the first enemy alone.
        const bool hasOwnScale = index == 0 && battle.leader_scale != 0;
        // Positions are stored relative to the record origin: a lone enemy on an ordinary stage
        // gets x = -330 + 496 = 166 and y = -170 - 160 = -330.
        party.enemy_list.push_back({.slot_no = static_cast<int>(index) + 1,
                                    .enemy_id = enemy.enemy_id,
                                    .level = enemy.level,
                                    .hp = enemy.hp,
                                    .hp_max = enemy.hp,
                                    .attribute = enemy.attribute,
                                    .position_x = place.x - recordOrigin.x,
                                    .position_y = place.y - recordOrigin.y,
                                    .scale = hasOwnScale ? battle.leader_scale : place.scale});
        AddTo(party.hp_total, enemy.hp);
        party.level_average += enemy.level;
    }
    party.hp_max_total = party.hp_total;
    // Up to here this held the sum of the levels. The division drops the fraction, so levels 10
    // and 11 average 10.
    party.level_average /= static_cast<int>(count);
    party.leader_enemy = {party.enemy_list.front().enemy_id, party.enemy_list.front().level};
    return party;
}

void PlaceEnemies(const Tables& tables, Map& map) {
    for (Stage& stage : map.stage_list) {
        const StageBattle* const battle = StageBattle::Find(tables, map.map_id, stage.stage_id);
        // A stage without a row, such as a start, keeps whatever it came with.
        if (!battle) continue;
        stage.enemy_party_type = CommonConstant::ENEMY_PARTY_TYPE::NORMAL;
        stage.enemy_party = MusterEnemies(tables.master, *battle, stage.stage_type == CommonConstant::STAGE_TYPE::BOSS);
        // The first enemy gives the stage its attribute. The list can't be empty here, as a row
        // without enemies has been refused.
        stage.stage_attribute = stage.enemy_party.enemy_list.front().attribute;
        stage.caution_type = battle->caution_type;
        // An item replaces the stage's list; without one the list stays as it was.
        if (battle->item_type != 0) stage.buff_list = {{.buff_type = battle->item_type, .number = 1}};
    }
}

// It takes a way to the boss and enemies on every stage but the start, even on stages that don't
// lie on that way.
bool CanBeConquered(const Map& map) {
    return !WayToTheBoss(map).empty() && std::ranges::all_of(map.stage_list, [](const Stage& stage) {
        return stage.stage_type == CommonConstant::STAGE_TYPE::START || !stage.enemy_party.enemy_list.empty();
    });
}

} // namespace orvane::sample
