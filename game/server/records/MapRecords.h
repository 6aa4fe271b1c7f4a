/*
 * Holds a stage map as plain data without methods. A Map owns its stages, routes, backgrounds and
 * player sides by value, so a copy of it copies those lists too. Routes name their two ends by
 * stage id and not by position in stage_list, so sorting the list does no harm. Members held in
 * Shared can be absent, while a member held by value is always there, if only with zeros and empty
 * lists.
 */
#pragma once

#include "engine/base/Shared.h"
#include "game/server/records/CommonRecords.h"
#include "game/server/records/PartyRecords.h"
#include "game/server/records/UserRecords.h"

#include <cstdint>
#include <string>
#include <vector>

// A stage map: a board of stages joined by routes, for quests and for PvP defences alike.
namespace orvane::api {

// Map holds its town by value, so a map that was given none still has one, with zero ids and empty
// paths.
struct Town {
    int country_id = 0;
    int city_id = 0;
    int position_x = 0;
    int position_y = 0;
    int size_w = 0;
    int size_h = 0;
    std::string asset_path;
    std::string town_asset_path;
    std::string town_ab_key;
    std::string vignette_ab_key;
};

// Shorter than a CacheMasterMapBg row: name, description and attribute are missing here.
struct MapBg {
    int bg_id = 0;
    std::string file_name;
    std::string asset_path;
};

struct MapVignette {
    int vignette_id = 0;
    std::string file_name;
    std::string asset_path;
};

// The request name below is an alias of this same type, so a member changed here changes in both
// uses.
struct SetBuffItem {
    int buff_item_type = 0; // BUFF_ITEM_TYPE
    int number = 0;
};
using RequestParamSetBuffItem = SetBuffItem;

struct SetBuffAttribute {
    int attribute = 0; // ATTRIBUTE
    int number = 0;
};
using RequestParamSetBuffAttribute = SetBuffAttribute;

struct SetBuffBonus {
    int buff_bonus_type = 0; // BUFF_BONUS_TYPE
    int number = 0;
};
using RequestParamSetBuffBonus = SetBuffBonus;

struct SetEnemySwap {
    int stage_id = 0;
};
using RequestParamSetEnemySwap = SetEnemySwap;

// Names a slot and not a stage, and so has no list in PvpSaveStage or Stage, unlike the other Set
// records.
struct SetComment {
    int slot_no = 0;
    int comment_id = 0;
};
using RequestParamSetComment = SetComment;

// What the owner of a defence map has laid out on one stage.
struct PvpSaveStage {
    int stage_id = 0;
    int party_no = 0;
    int vignette_id = 0;
    std::vector<SetBuffItem> buff_item_list;
    std::vector<SetBuffAttribute> buff_attribute_list;
    std::vector<SetBuffBonus> buff_bonus_list;
    std::vector<SetEnemySwap> buff_enemy_swap_list;
};
using RequestParamPvpSaveStage = PvpSaveStage;

struct StageCondition {
    int condition_type = 0; // CONDITION_TYPE
    int condition_value = 0;
};

struct StageBuff {
    int buff_type = 0;
    int buff_value = 0;
    int number = 0;
};

// Two kinds of opponent fit in here. enemy_party is held by value and may merely be empty;
// pvp_enemy_party may be absent, so test it before use.
struct Stage {
    int stage_id = 0;
    int stage_type = 0;      // STAGE_TYPE
    int stage_attribute = 0; // ATTRIBUTE
    int vignette_id = 0;
    int position_x = 0;
    int position_y = 0;
    int caution_type = 0; // CAUTION_TYPE
    bool clear_flag = false;
    std::vector<StageCondition> condition_list;
    std::vector<StageBuff> buff_list;
    std::vector<RewardArray> reward_list;
    int enemy_party_type = 0; // ENEMY_PARTY_TYPE
    EnemyParty enemy_party;
    Shared<PlayerEnemyParty> pvp_enemy_party;
    // Its four buff lists have the same names as the four below, but they are separate copies and
    // nothing here keeps the two sets in step.
    Shared<PvpSaveStage> default_settinig; // spelt so by the server
    std::vector<SetBuffItem> buff_item_list;
    std::vector<SetBuffAttribute> buff_attribute_list;
    std::vector<SetBuffBonus> buff_bonus_list;
    std::vector<SetEnemySwap> buff_enemy_swap_list;
};

struct RoutePoint {
    int x = 0;
    int y = 0;
};

// With point_list (10, 20), (10, 40) the route turns twice; an empty list means no bends.
struct StageRoute {
    int start_map_stage_id = 0;
    int end_map_stage_id = 0;
    std::vector<RoutePoint> point_list; // the bends of the drawn route
};

// One player's side of a map.
struct MapPlayer {
    std::int64_t user_id = 0;
    int invincible_time = 0; // milliseconds
    GuardianGauge guardian_gauge;
    GearGauge gear_gauge;
    std::vector<SortieParty> party_list;
    std::vector<PartyHelper> helper_list;
};

struct TreasureBox {
    int treasure_box_type = 0;   // TREASURE_BOX_TYPE
    int treasure_box_rarity = 0; // TREASURE_BOX_RARITY
    int treasure_box_rarity_before = 0;
    int number = 0;
};

// The owner of a defence map.
struct PvpDetail {
    std::int64_t user_id = 0;
    int grade = 0; // GRADE_PVP
    bool is_lower_grade = false;
};

struct Map {
    int map_id = 0;
    int map_type = 0; // MAP_TYPE
    int map_bg_id = 0;
    int sortie_party_max = 0; // parties that may be placed
    Town town;
    std::vector<MapBg> bg_list;
    std::vector<MapVignette> vignette_list;
    std::vector<Stage> stage_list;
    std::vector<StageRoute> stage_route_list;
    std::vector<MapPlayer> player_list;
    std::vector<UserCharacter> character_list;
    std::vector<UserGuardian> guardian_list;
    std::vector<HelperUserCharacter> helper_list;
    std::vector<StageBuff> buff_list;
    // Holds StageBuff, whereas the member of the same name in Stage holds SetBuffItem.
    std::vector<StageBuff> buff_item_list;
    std::vector<TreasureBox> treasure_box_list;
    int bgm_id = 0;
    Shared<PvpDetail> pvp_detail;
};

} // namespace orvane::api
