#pragma once

#include "game/server/records/BattleRecords.h"
#include "game/server/records/MapRecords.h"
#include "game/server/records/PartyRecords.h"
#include "game/server/records/ProgressRecords.h"
#include "game/server/records/ResultRecords.h"
#include "game/server/records/UserRecords.h"

#include <cstdint>
#include <string>
#include <vector>

// The PvP arena: its top screen, matching, battle logs and defence maps.
namespace orvane::api {

struct RankingResult {
    std::int64_t start_time = 0;
    std::int64_t end_time = 0;
    std::int64_t rank = 0;
};

struct PvpMatch {
    int pvp_type = 0; // PVP_TYPE
    int grade = 0;    // GRADE_PVP
    int grade_point = 0;
    int rank = 0;
    RankingResult ranking_result;
    int pvp_map_id = 0;
};

struct PvpPoint {
    int pvp_point = 0; // PvP points left
    int pvp_point_max = 0;
    int rest_buy_count = 0; // refills still purchasable
    int pvp_point_price = 0;
};

struct PvpGradeReward {
    std::vector<RewardPvpGrade> grade_list;
};

struct PvpNotify {
    int defense_count = 0;
    int get_grade_point = 0;
    std::vector<YellPoint> yell_point_list;
};

struct PvpTop {
    int grade = 0; // GRADE_PVP
    int grade_point = 0;
    int rank = 0;
    int pvp_map_id = 0;
    RankingResult ranking_result;
    std::vector<PvpMatch> pvp_match_list;
    PvpPoint pvp_point;
    PvpGradeReward pvp_grade_reward;
    PvpNotify pvp_notify;
};

// An opponent on offer.
struct PvpMatching {
    std::string pvp_matching_key;
    int map_id = 0;
    int character_id = 0;
    int grade = 0; // GRADE_PVP
    std::string map_name;
    int map_total_power = 0;
    int get_point = 0;
    std::string comment;
};

// One line of the battle log.
struct PvpRecord {
    std::string pvp_record_id;
    int pvp_type = 0; // PVP_TYPE
    std::int64_t user_id = 0;
    std::string user_name;
    int user_level = 0;
    int battle_result = 0; // BATTLE_RESULT
    int character_id = 0;
    std::int64_t play_time = 0;
    std::vector<YellPoint> yell_point_list;
};

struct PvPOpponentUser {
    std::int64_t user_id = 0;
    std::string user_name;
};

struct PvpRecordParty {
    std::int64_t user_id = 0;
    int party_no = 0;
    int hp_total = 0;
    int hp_max_total = 0;
};

struct PvpRecordPartyHp {
    int hp_total = 0;
    int hp_max_total = 0;
};

struct PvpRecordBattle {
    int battle_round = 0;
    int battle_result = 0; // BATTLE_RESULT
    PvpRecordParty offense_player_party;
    PvpRecordPartyHp defense_party_hp;
};

struct PvpRecordStage {
    int stage_id = 0;
    int battle_count = 0;
    std::vector<PvpRecordBattle> pvp_record_battle_list;
    PvpRecordParty defense_player_party;
    EnemyParty defense_enemy_party;
};

struct MvpParty {
    int rank = 0;
    int mvp_score_type = 0; // MVP_SCORE_TYPE
    int mvp_score = 0;
    std::int64_t user_id = 0;
    int party_no = 0;
    int damage = 0;
    int receive_damage = 0;
    int heal = 0;
    int heal_count = 0;
    int buff_count = 0;
    int debuff_count = 0;
    int action_count = 0;
};

struct MvpCharacter {
    int rank = 0;
    int mvp_score_type = 0; // MVP_SCORE_TYPE
    int mvp_score = 0;
    std::int64_t user_id = 0;
    std::int64_t user_character_id = 0;
};

// One attack, battle by battle.
struct PvpRecordMap {
    int battle_result = 0; // BATTLE_RESULT
    PvPOpponentUser opponent_user;
    Map map;
    std::int64_t map_total_power = 0;
    std::vector<PvpRecordStage> pvp_record_stage_list;
    std::vector<MvpParty> mvp_party_list;
    std::vector<MvpCharacter> mvp_attack_character_list;
    std::vector<MvpCharacter> mvp_buff_character_list;
    std::vector<MvpCharacter> mvp_heal_character_list;
};

struct PvpMapEntry {
    int map_id = 0;
    std::string map_name;
    int map_bg_id = 0;
    int stage_total = 0;
    std::string route_type_name;
    std::vector<UserComment> comment_list;
};

struct PvpMapGroup {
    int stage_num = 0;
    std::string group_name;
    std::vector<PvpMapEntry> pvp_map_list;
};

struct PvpDefaultMap {
    int map_id = 0;
    int map_bg_id = 0;
};

// A defence map with all that its editor needs.
struct PvpMap {
    int map_id = 0;
    int map_type = 0; // MAP_TYPE
    std::string map_name;
    int map_bg_id = 0;
    int sortie_party_max = 0;
    Town town;
    PvpDefaultMap default_map;
    std::vector<MapBg> bg_list;
    std::vector<MapVignette> vignette_list;
    std::vector<Stage> stage_list;
    std::vector<StageRoute> stage_route_list;
    std::vector<MapPlayer> player_list;
    std::vector<UserCharacter> character_list;
    std::vector<UserGuardian> guardian_list;
    std::vector<UserComment> comment_list;
    std::vector<SetComment> comment_slot_list;
    std::vector<BuffEffectItem> buff_effect_item_list;
    std::vector<BuffEffectAttribute> buff_effect_attribute_list;
    std::vector<BuffEffectBonus> buff_effect_bonus_list;
    std::vector<SetBuffBonus> buff_bonus_list;
    int use_buff_item_max = 0;
    int use_buff_attribute_max = 0;
    int use_buff_enemy_swap_num = 0;
    int stage_attribute_max = 0;
    int stage_item_max = 0;
    int stage_buff_bonus_max = 0;
    bool is_new = false;
};

// The whole layout of a defence map.
struct PvpSave {
    int map_id = 0;
    std::string map_name;
    int map_bg_id = 0;
    std::vector<PvpSaveStage> stage_list;
    std::vector<SetComment> comment_list;
};
using RequestParamPvpSave = PvpSave;

} // namespace orvane::api
