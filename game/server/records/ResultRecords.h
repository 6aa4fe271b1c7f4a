#pragma once

#include "engine/base/Shared.h"
#include "game/server/records/CommonRecords.h"
#include "game/server/records/ProgressRecords.h"

#include <cstdint>
#include <vector>

// What the end of a quest or of a PvP attack brings.
namespace orvane::api {

struct LevelUpUser {
    std::int64_t user_id = 0;
    int level = 0;
    int exp = 0;
    int exp_min = 0;
    int exp_max = 0;
    int get_exp = 0;
    int old_level = 0;
    int old_exp = 0;
    int old_exp_min = 0;
    int old_exp_max = 0;
};

struct LevelUpCharacter {
    std::int64_t user_character_id = 0;
    int character_id = 0;
    int support_action_id = 0;
    int level = 0;
    int exp = 0;
    int exp_min = 0;
    int exp_max = 0;
    int get_exp = 0;
    int old_level = 0;
    int old_exp = 0;
    int old_exp_min = 0;
    int old_exp_max = 0;
    int old_support_action_id = 0;
};

struct LevelUpGuardian {
    std::int64_t user_guardian_id = 0;
    int guardian_id = 0;
    int level = 0;
    int exp = 0;
    int exp_min = 0;
    int exp_max = 0;
    int get_exp = 0;
    int old_level = 0;
    int old_exp = 0;
    int old_exp_min = 0;
    int old_exp_max = 0;
};

struct ChangeCoin {
    int coin = 0; // new balance
    int coin_before = 0;
};

struct ChangeCurrency {
    int currency_type = 0; // CURRENCY_TYPE
    int balance = 0;
    int balance_before = 0;
};

// The balances that changed.
struct ChangeResult {
    Shared<ChangeCoin> change_coin;
    Shared<ChangeCurrency> change_currency;
    Shared<Stamina> stamina;
};

struct RewardTreasureBox {
    int treasure_box_type = 0;   // TREASURE_BOX_TYPE
    int treasure_box_rarity = 0; // TREASURE_BOX_RARITY
    std::vector<RewardArray> reward_list;
};

struct RewardMission {
    int mission_id = 0;
    std::vector<RewardArray> reward_list;
};

struct QuestResult {
    UserQuest user_quest;
    LevelUpUser levelup_user;
    std::vector<LevelUpCharacter> levelup_character;
    std::vector<LevelUpGuardian> levelup_guardian;
    std::vector<RewardArray> reward_list;
    std::vector<RewardTreasureBox> reward_treasure_list;
    std::vector<RewardMission> reward_mission_list;
    RewardArray reward_clear_gem;
    UserFriend helper_friend;
};

struct GradePoint {
    int grade_point_type = 0; // GRADE_POINT_TYPE
    std::int64_t grade_point = 0;
    std::int64_t grade_point_next = 0;
};

struct GradeChange {
    int grade = 0; // GRADE_PVP
    int grade_point = 0;
    int grade_before = 0;
    int grade_before_point = 0;
};

struct RewardGradePoint {
    int grade_point_type = 0; // GRADE_POINT_TYPE
    std::int64_t grade_point = 0;
};

struct RewardPvpGrade {
    int grade = 0; // GRADE_PVP
    std::vector<RewardArray> reward_list;
};

struct YellPoint {
    int yell_type = 0; // YELL_TYPE
    int point = 0;
    int point_max = 0;
};
using RequestParamYellPoint = YellPoint;

struct YellResult {
    std::vector<YellPoint> yell_point_list;
    std::vector<RewardArray> yell_reward_list;
    std::vector<RewardArray> reward_list;
};

struct PvpResult {
    UserRanking user_ranking;
    GradePoint grade_point;
    GradeChange grade_change;
    LevelUpUser levelup_user;
    std::vector<LevelUpCharacter> levelup_character;
    std::vector<LevelUpGuardian> levelup_guardian;
    std::vector<RewardArray> reward_list;
    std::vector<RewardTreasureBox> reward_treasure_list;
    std::vector<RewardPvpGrade> reward_grade_list;
    std::vector<RewardGradePoint> reward_grade_point_list;
    std::vector<YellPoint> yell_point_list;
};

} // namespace orvane::api
