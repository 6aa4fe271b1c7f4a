#pragma once

#include "game/server/records/CommonRecords.h"
#include "game/server/records/UserRecords.h"

#include <cstdint>
#include <string>
#include <vector>

// Gacha offers, the player's side of them, and what a draw gives.
namespace orvane::api {

// One way to pay for a draw.
struct MasterPaymentGacha {
    int payment_type = 0; // GACHA_PAYMENT_TYPE
    int goods_id = 0;     // the goods paid with
    int price = 0;
    int sale_price = 0;
};

// The price of one step of a step-up offer.
struct GachaStep {
    int step_number = 0;
    int price = 0;
};

// One offer. Unlike all other times, its two are readings of the game's wall clock (UTC+9), counted as if it were UTC.
struct MasterGacha {
    std::int64_t gacha_id = 0;
    std::string resource_path;
    int gacha_type = 0; // GACHA_TYPE
    int gacha_group = 0;
    int sort_order = 0;    // lower first
    int priority_flag = 0; // higher first
    std::string name;
    std::string description;
    std::string character_list_url;
    std::string lottery_rate_url;
    int number = 0; // draws a play
    std::vector<MasterPaymentGacha> payment_list;
    int bonus_count_flag = 0;
    int bonus_count = 0;
    std::vector<std::int64_t> pickup_character_id_list;
    std::vector<std::int64_t> select_character_id_list;
    std::vector<GachaStep> step_list;
    int step_loop_flag = 0;
    int step_max_number = 0;
    int sale_limited_flag = 0; // not 0: open only from start to end
    std::int64_t start_time = 0;
    std::int64_t end_time = 0;
};

// The player's state of one offer.
struct UserGacha {
    std::int64_t gacha_id = 0;
    int step_number = 0;
    int step_loop_count = 0;
    int select_flag = 0;
    int bonus_count = 0;
    int bonus_gacha_flag = 0;
    int daily_gacha_flag = 0;
    int select_gacha_flag = 0;
    std::vector<std::int64_t> has_select_character_id_list;
    std::int64_t end_time = 0;
};

// What the player can pay draws with.
struct UserGachaGoods {
    int quartz_charge = 0;
    int quartz_free = 0;
    std::vector<UserGoods> ticket_list;
};

// One drawn character.
struct GachaResult {
    int character_id = 0;
    int new_flag = 0;
    int clan_flag = 0;
    int pickup_flag = 0;
    int new_add_flag = 0;
    UserCharacter user_character;
    std::vector<RewardArray> overlap_item_list;  // what a duplicate turned into
    std::vector<RewardArray> addition_item_list; // extra grants
};

} // namespace orvane::api
