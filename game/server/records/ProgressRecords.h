#pragma once

#include "game/server/records/MasterRecords.h"

#include <cstdint>
#include <string>
#include <vector>

// How far a player has come: quests, missions, stories, presents and honours.
namespace orvane::api {

struct UserQuestMission {
    std::int64_t user_quest_mission_id = 0;
    std::int64_t user_id = 0;
    int quest_id = 0;
    int quest_mission_id = 0;
    int mission_branch = 0;
    int progress_count = 0;
    int clear_flag = 0;
    std::int64_t clear_time = 0;
};
using RequestParamUserQuestMission = UserQuestMission;

struct UserQuest {
    std::int64_t user_quest_id = 0;
    std::int64_t user_id = 0;
    int quest_id = 0;
    int sort_order = 0;
    int map_id = 0;
    int user_helper_id = 0;
    int expiration_limit_sec = 0;
    int progress_flag = 0;
    int rarity = 0;
    int clear_flag = 0;
    int play_count = 0;
    int clear_count = 0;
    std::vector<UserQuestMission> user_quest_mission;
};

struct UserQuestCharacter {
    std::int64_t user_character_id = 0;
    int character_id = 0;
    int not_clear_count = 0;
};

// A mission.
struct UserChallenge {
    std::int64_t user_challenge_id = 0;
    std::int64_t user_id = 0;
    int challenge_id = 0;
    int sort_order = 0;
    int progress = 0;
    std::string progress_detail_json;
    std::string offset_json;
    std::int64_t clear_time = 0;
    std::int64_t daily_challenge_time = 0;
    int clear_count = 0;
    int status = 0; // CHALLENGE_STATUS
    int new_flag = 0;
    int received_flag = 0;
    std::int64_t received_time = 0;
};

struct UserChallengeHistory {
    std::int64_t user_challenge_id = 0;
    std::int64_t user_id = 0;
    int challenge_id = 0;
    int progress = 0;
    std::string progress_detail_json;
    std::string offset_json;
    std::int64_t clear_time = 0;
    std::int64_t daily_challenge_time = 0;
    int clear_count = 0;
    int status = 0;
    int new_flag = 0;
    int received_flag = 0;
    std::int64_t received_time = 0;
};

// The missions of one character.
struct UserCharacterChallenge {
    int character_id = 0;
    int new_flag = 0;
    int clear_count = 0;
    std::vector<UserChallenge> user_challenge;
};

struct UserNovel {
    std::int64_t user_novel_id = 0;
    std::int64_t user_id = 0;
    int novel_id = 0;
    int quest_id = 0;
    int read_flag = 0;
    int unlock_flag = 0;
    int reward_flag = 0;
    MasterNovel master_novel;
};

// The stories of one character.
struct CharacterNovel {
    std::int64_t character_id = 0;
    int new_flag = 0;
    std::vector<UserNovel> user_novel;
};

struct UserPresent {
    std::int64_t user_present_id = 0;
    std::int64_t user_id = 0;
    std::string resource_path;
    int resource_type = 0; // RESOURCE_TYPE
    int resource_id = 0;
    std::string resource_name;
    std::string resource_detail_json;
    int number = 0;
    std::int64_t get_time = 0;
    std::string description;
    std::int64_t limit_time = 0;
    int received_flag = 0;
    std::int64_t received_time = 0;
};
using UserPresentHistory = UserPresent;

struct UserComment {
    int comment_id = 0;
    std::int64_t get_time = 0;
};

struct UserMedal {
    int medal_id = 0;
    std::int64_t get_time = 0;
};

struct UserStamp {
    int stamp_id = 0;
};

struct UserFriend {
    std::int64_t user_id = 0;
    std::int64_t follow_user_id = 0;
    int follow_condition = 0; // FOLLOW_STATUS
    int favorite_flag = 0;
    std::string user_name;
    int rank = 0;
    int comment_id1 = 0;
    int comment_id2 = 0;
    int comment_id3 = 0;
    std::int64_t last_login_time = 0;
    int character_id = 0;
    int level = 0;
    int weapon_id = 0;
};

struct UserGradePvp {
    int user_grade_pvp_id = 0;
    std::int64_t user_id = 0;
    int grade = 0; // GRADE_PVP
    std::int64_t grade_point = 0;
    std::int64_t legend_point = 0;
};

struct UserRanking {
    std::int64_t user_id = 0;
    std::string user_name;
    int level = 0;
    int character_id = 0;
    int grade = 0; // GRADE_PVP
    std::int64_t grade_point = 0;
    std::int64_t ranking_rank = 0;
};

} // namespace orvane::api
