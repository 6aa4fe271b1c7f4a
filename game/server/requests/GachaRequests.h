/*
 * Defines the messages for listing the offers of one type, drawing from an offer, and picking a
 * character from one. The `gacha_id` ties a draw or a pick to its offer. The user's goods come
 * with both the listing and the draw, so a caller can show the new balance without listing again.
 */
#pragma once

#include "game/server/records/CommonRecords.h"
#include "game/server/records/GachaRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <cstdint>
#include <string_view>
#include <vector>

// Offers and draws.
namespace orvane::api {

struct GachaGetRequest {
    static constexpr std::string_view path = "gacha/get";
    struct RequestParam {
        int gacha_type = 0; // GACHA_TYPE
    };
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<MasterGacha> master_gacha;
        std::vector<UserGacha> user_gacha;
        UserGachaGoods user_gacha_goods;
    };
    RequestParam param;
};

// One call can yield several results, so they come as a list, with the bonus items kept apart from
// them.
struct GachaPlayRequest {
    static constexpr std::string_view path = "gacha/play";
    struct RequestParam {
        std::int64_t gacha_id = 0;
        int payment_type = 0; // GACHA_PAYMENT_TYPE
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserGachaGoods user_gacha_goods;
        std::vector<GachaResult> gacha_result;
        std::vector<RewardArray> bonus_item_list;
        int present_count = 0;
    };
    RequestParam param;
};

// A pick names its character and yields exactly one GachaResult, where a draw returns a list.
struct GachaSelectCharacterRequest {
    static constexpr std::string_view path = "gacha/select_character";
    struct RequestParam {
        std::int64_t gacha_id = 0;
        std::int64_t character_id = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        GachaResult gacha_result;
    };
    RequestParam param;
};

} // namespace orvane::api
