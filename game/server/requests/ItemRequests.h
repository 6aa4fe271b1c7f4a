/*
 * Defines the messages for fetching what the user holds, together with the matching master data,
 * and for using up an item. Materials, items and goods are three separate kinds, each with its own
 * user list and master list.
 */
#pragma once

#include "game/server/records/MasterRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

// Items, materials and goods.
namespace orvane::api {

struct ItemGetRequest {
    static constexpr std::string_view path = "item/get";
    struct RequestParam {
        // Optional, so a flag can be left unset as well as set to 0 or 1; the flags of
        // CharacterGetRequest are plain ints and cannot show that difference.
        std::optional<int> ignore_material;
        std::optional<int> ignore_item;
        std::optional<int> ignore_goods;
    };
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<UserMaterial> user_material;
        std::vector<UserItem> user_item;
        std::vector<UserGoods> user_goods;
        std::vector<MasterMaterial> master_material;
        std::vector<MasterItem> master_item;
        std::vector<MasterGoods> master_goods;
    };
    RequestParam param;
};

struct ItemUseRequest {
    static constexpr std::string_view path = "item/use";
    struct RequestParam {
        std::int64_t user_item_id = 0;
        // Starts at 0, so the caller has to state how many to use.
        int number = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserItem user_item;
    };
    RequestParam param;
};

} // namespace orvane::api
