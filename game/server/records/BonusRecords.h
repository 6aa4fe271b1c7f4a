/*
 * Plain data for four login bonuses, each a description with lists of LoginBonusDetail. The
 * regular and beginner ones keep separate lists for morning, afternoon and night, while the two
 * comeback ones have a single list.
 */
#pragma once

#include "game/server/records/CommonRecords.h"

#include <cstdint>
#include <string>
#include <vector>

// The login bonuses.
namespace orvane::api {

// One day of a bonus.
struct LoginBonusDetail {
    int days = 0;
    int status = 0; // LOGIN_BONUS_STATUS
    RewardArray reward;
};

struct LoginBonus {
    std::string description;
    std::int64_t next_update_time = 0;
    std::vector<LoginBonusDetail> morning_list;
    std::vector<LoginBonusDetail> afternoon_list;
    std::vector<LoginBonusDetail> night_list;
};

struct LoginBonusBeginner {
    std::string description;
    std::vector<LoginBonusDetail> morning_list;
    std::vector<LoginBonusDetail> afternoon_list;
    std::vector<LoginBonusDetail> night_list;
};

struct LoginBonusComeback {
    std::string description;
    std::vector<LoginBonusDetail> detail_list;
};

// Has the same members as LoginBonusComeback, but as a separate type it cannot be passed for it.
struct LoginBonusLimitedComeback {
    std::string description;
    std::vector<LoginBonusDetail> detail_list;
};

} // namespace orvane::api
