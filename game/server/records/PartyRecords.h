#pragma once

#include <cstdint>
#include <string>
#include <vector>

// The parties that stand on a map and meet in a battle.
namespace orvane::api {

struct PartyCharacter {
    int slot_no = 0;
    std::int64_t user_id = 0;
    std::int64_t user_character_id = 0;
    int character_id = 0;
    int cool_down_count = 0;
};

struct PartyGuardian {
    int slot_no = 0;
    std::int64_t user_id = 0;
    std::int64_t user_guardian_id = 0;
    int guardian_id = 0;
};

struct PartyHelper {
    int slot_no = 0;
    std::int64_t user_id = 0;
    std::int64_t user_character_id = 0;
    int character_id = 0;
};

// One of the player's parties on a map.
struct SortieParty {
    int party_no = 0;
    std::vector<PartyCharacter> main_character_list;
    std::vector<PartyCharacter> support_character_list;
    std::vector<PartyGuardian> guardian_list;
    int current_stage_id = 0; // stage the party stands on
    int hp_total = 0;
    int hp_max_total = 0;
    bool sortie_flag = false; // placed on the map
};

struct GuardianGauge {
    int num = 0;
    int max = 0;
};

struct GearGauge {
    int num = 0;
    int max = 0;
};

// Another player's character that comes along as the helper.
struct HelperUserCharacter {
    std::int64_t helper_character_id = 0;
    std::int64_t user_character_id = 0;
    std::int64_t user_id = 0;
    std::string user_name;
    int rank = 0;
    int character_id = 0;
    int level = 0;
    int leader_skill_id = 0;
    int follow_condition = 0; // FOLLOW_STATUS
    int upper_count = 0;
    int cool_down_count = 0;
};

struct LeaderEnemy {
    int enemy_id = 0;
    int level = 0;
};

struct BattleEnemy {
    int slot_no = 0;
    int enemy_id = 0;
    int level = 0;
    int hp = 0;
    int hp_max = 0;
    int attribute = 0; // ATTRIBUTE
    int position_x = 0;
    int position_y = 0;
    float scale = 0;
    int enemy_ai_pattern_id = 0;
};

struct EnemyParty {
    int enemy_group_id = 0;
    int hp_total = 0;
    int hp_max_total = 0;
    int level_average = 0;
    LeaderEnemy leader_enemy;
    std::vector<BattleEnemy> enemy_list;
};

struct LeaderPlayerEnemy {
    int character_id = 0;
    int level = 0;
};

// Another player's party, met as the enemy on a PvP map.
struct PlayerEnemyParty {
    std::int64_t user_id = 0;
    int party_no = 0;
    int hp_total = 0;
    int hp_max_total = 0;
    int level_average = 0;
    LeaderPlayerEnemy leader_player_enemy;
    std::vector<PartyCharacter> main_character_list;
    std::vector<PartyCharacter> support_character_list;
    std::vector<PartyGuardian> guardian_list;
};

} // namespace orvane::api
