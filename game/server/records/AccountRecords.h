#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Login, title, home screen and profiles.
namespace orvane::api {

struct Account {
    int platform_type = 0;    // PLATFORM_TYPE
    std::int64_t user_id = 0; // the player's server id
    std::string user_key;
};

// The tokens of a map or a battle left unfinished; empty when there is none.
struct AppResume {
    std::string map_token;
    std::string battle_token;
};

struct GachaContent {
    int character_id = 0;
};

// The tutorial's progress, as the login reports it.
struct Tutorial {
    bool end_flag = false;                          // the initial tutorial is complete
    std::vector<int> tutorial_id_list;              // cleared tutorial ids
    std::vector<GachaContent> gacha_character_list; // characters offered by the tutorial gacha
};

// One push notice option.
struct Setting {
    int setting_type = 0; // SETTING_TYPE
    int setting_value = 0;
};
using RequestParamSetting = Setting;

struct AppUpdate {
    std::string version; // the version to update to; empty when no update is due
    std::string message;
};

struct KeyValue {
    std::string key;
    std::string value;
};

struct Banner {
    std::string image_url;
    std::string destination_scene;
    int sort_order = 0;
};

// The home screen's hint that other players ask for yells.
struct MultiSupportRequestBalloon {
    int support_request_number = 0;
    bool yell_treasure_open_flag = false;
};

struct PlayerInformation {
    std::int64_t user_id = 0;
    std::string user_name;
    int rank = 0;
    int exp = 0;
    int exp_max = 0;
    int medal_id = 0;
    int character_id = 0;
    int comment_id1 = 0;
    int comment_id2 = 0;
    int comment_id3 = 0;
    std::int64_t last_login_time = 0;
    int follower_count = 0;
    int follow_condition = 0; // FOLLOW_STATUS
    int favorite_flag = 0;
    int pvp_win_count = 0;
    int pvp_lose_count = 0;
    int pvp_grade = 0;
    int pvp_rank = 0;
};

struct PlayerPartyCharacter {
    int slot_no = 0;
    int character_id = 0;
    int character_level = 0;
    int hp = 0;
    int attack = 0;
    int speed = 0;
    int weapon_id = 0;
    std::vector<int> weapon_skill_id;
    int weapon_attack = 0;
};

struct PlayerPartyGuardian {
    int slot_no = 0;
    int guardian_id = 0;
    int guardian_level = 0;
};

// A party as a profile shows it.
struct PlayerParty {
    std::vector<PlayerPartyCharacter> main_character_list;
    std::vector<PlayerPartyCharacter> support_character_list;
    std::vector<PlayerPartyGuardian> guardian_list;
    int total_hp = 0;
    int total_attack = 0;
    int total_speed = 0;
    int leader_skill_id = 0;
};

struct FavoriteCharacter {
    int character_id = 0;
    int level = 0;
    std::int64_t get_time = 0;
};

} // namespace orvane::api
