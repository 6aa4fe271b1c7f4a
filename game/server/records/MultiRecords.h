#pragma once

#include "game/server/records/CommonRecords.h"
#include "game/server/records/PartyRecords.h"
#include "game/server/records/ResultRecords.h"
#include "game/server/records/UserRecords.h"

#include <cstdint>
#include <string>
#include <vector>

// Co-op battles, their rooms and their yells.
namespace orvane::api {

struct MultiResume {
    std::int64_t multi_battle_result_id = 0;
    int room_id = 0;
    int multi_battle_id = 0;
};

struct MultiResumeStatus {
    int resume_status = 0; // MULTI_BATTLE_RESUME_STATUS
    MultiResume multi_resume;
};

struct MultiBattleGoods {
    int goods_id = 0;
    int goods_number = 0;
};

// One co-op battle on offer (no list, despite its name).
struct MultiBattleList {
    int multi_battle_id = 0;
    std::string name;
    int multi_battle_type = 0; // MULTI_BATTLE_TYPE
    int max_join_number = 0;
    std::vector<MultiBattleGoods> lost_goods_list;
    int generation_flag = 0;
    int stamina = 0;
    int player_rank = 0;
    int boss_enemy_id = 0;
    std::int64_t start_time = 0;
    std::int64_t end_time = 0;
};

// One room (no list, despite its name).
struct MultiMatchingRoomList {
    int multi_battle_id = 0;
    std::string name;
    int multi_battle_type = 0; // MULTI_BATTLE_TYPE
    int room_id = 0;
    int max_join_number = 0;
    int now_join_number = 0;
    int stamina = 0;
    int room_status = 0; // MULTI_BATTLE_ROOM_STATUS
    int max_boss_hp = 0;
    int enemy_id = 0;
    int follower_flag = 0;
};

struct MultiStartCheck {
    int check_type = 0; // 0 = may start; otherwise stamina is short
    Stamina stamina;
    Quartz quartz;
    std::vector<UserItem> stamina_recovery_item_list;
};

struct RequestParamMultiRoomConditions {
    int id_flag = 0;
    int follower_flag = 0;
    int ranker_flag = 0;
};
using MultiRoomConditions = RequestParamMultiRoomConditions;

struct RequestParamMultiUpdateRoomInfo {
    RequestParamMultiRoomConditions multi_room_conditions;
    int now_join_number = 0;
};
using MultiUpdateRoomInfo = RequestParamMultiUpdateRoomInfo;

struct MultiBattleStage {
    int multi_battle_id = 0;
    int stage_type = 0;      // STAGE_TYPE
    int stage_attribute = 0; // ATTRIBUTE
    int stage_bg_id = 0;
    int invincible_time = 0; // milliseconds
    SortieParty player_party;
    std::vector<UserCharacter> user_character_list;
    GuardianGauge guardian_gauge;
    EnemyParty enemy_party;
};

struct MultiContinue {
    int quartz_charge = 0;
    int quartz_free = 0;
    int retry_right_number = 0;
};

struct RequestParamMultiClearMember {
    std::int64_t user_id = 0;
    int total_damage = 0;
    int debuff_count = 0;
    int eliminate_buff_count = 0;
    int support_action_count = 0;
};
using MultiClearMember = RequestParamMultiClearMember;

struct MultiResultMember {
    std::int64_t user_id = 0;
    std::string user_name;
    int rank = 0;
    int character_id = 0;
    int level = 0;
    int total_damage = 0;
    int capture_point = 0;
    int generation_flag = 0; // 1 = creates the room, 0 = joins one
};

struct MultiRewardArray {
    int type = 0; // MULTI_BATTLE_REWARD_TYPE
    std::vector<RewardArray> reward_list;
};

struct MultiResult {
    int result = 0; // MULTI_BATTLE_RESULT
    int participant_number = 0;
    std::vector<MultiResultMember> result_member;
    std::vector<MultiRewardArray> multi_reward;
    MultiBattleList multi_battle;
    Shared<LevelUpUser> levelup_user;
};

struct MultiYell {
    int yell_type = 0; // MULTI_YELL_TYPE
    int yell_number = 0;
};

// Another player's call for yells.
struct MultiSupportRequest {
    int yell_type = 0;   // MULTI_YELL_TYPE
    int yell_number = 0; // the yell count shown on the request's row
    int support_request_time = 0;
    std::int64_t multi_battle_result_id = 0;
    std::string user_name; // the player who asked
};

struct UserYellTreasure {
    int yell_treasure_id = 0;
    int yell_treasure_type = 0;
    int total_receive_yell_number = 0;
    int growth_power = 0;
    std::int64_t open_time = 0;
};

// The player's treasure, which grows with every yell sent.
struct MultiYellTreasure {
    UserYellTreasure user_yell_treasure;
    int receive_yell_number = 0;
    int before_yell_treasure_rarity = 0;
    int after_yell_treasure_rarity = 0;
    int reward_yell_treasure_id = 0;
    std::vector<RewardArray> yell_treasure_reward_list;
};

} // namespace orvane::api
