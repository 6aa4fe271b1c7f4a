#pragma once

#include <cstdint>
#include <string>
#include <vector>

// The small records that answers of many areas share.
namespace orvane::api {

// The skills of a rewarded weapon.
struct RewardDetailWeapon {
    std::vector<int> skill_ids;
};

// One granted thing (no array, despite its name).
struct RewardArray {
    int type = 0; // RESOURCE_TYPE
    int id = 0;   // master id within its kind
    int number = 0;
    std::string name;
    std::string description;
    int view_flag = 0;
    RewardDetailWeapon detail_weapon;
};

struct Stamina {
    int stamina = 0; // points at the base time
    int stamina_max = 0;
    std::int64_t stamina_base_time = 0;
    std::int64_t stamina_tick = 0; // seconds for each point regained
};

// The balance of the paid currency.
struct Quartz {
    int quartz_charge = 0; // bought
    int quartz_free = 0;
};

struct Currency {
    int currency_type = 0; // CURRENCY_TYPE
    int balance = 0;
};

// The values of the header bar.
struct HeaderUi {
    std::string user_key; // the player's public id
    std::string name;
    int rank = 0;
    int exp = 0;
    int exp_max = 0;
    int medal_id = 0;
    Stamina stamina;
    int coin = 0;
    int quartz_charge = 0;
    int quartz_free = 0;
    int present_count = 0;
    int challenge_count = 0;
    int notice_count = 0;
    int gacha_new_flag = 0;
    int follower_count = 0;
    int defense_record_count = 0;
};

// A notice for the loading screen.
struct LoadingInformation {
    int type = 0;
    int id = 0;
    std::string subject_text;
    std::string body_text;
    std::string image_url;
};

// What a loading screen shows.
struct NowLoading {
    int synopsis_id = 0;
    int tips_id = 0;
    std::vector<LoadingInformation> information_list;
};

} // namespace orvane::api
