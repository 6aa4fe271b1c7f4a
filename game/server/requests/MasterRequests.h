#pragma once

#include "game/server/records/AccountRecords.h"
#include "game/server/records/MasterTables.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <string_view>
#include <vector>

// The download of all master tables.
namespace orvane::api {

// No `cache_master_ids` asks for every table.
struct MasterGetRequest {
    static constexpr std::string_view path = "master/get";
    struct RequestParam {
        std::vector<int> cache_master_ids; // CACHE_MASTER
        bool get_config_flag = false;
    };
    struct ResponseParam {
        UpdateUser update_user;
        MasterPack master_pack;
        std::vector<KeyValue> config_list;
    };
    RequestParam param;
};

} // namespace orvane::api
