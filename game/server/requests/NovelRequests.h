/*
 * Defines the messages for listing stories, buying one and updating one. Buy and update take the
 * same id and return the same shape, so only the path tells them apart. Both return the quartz
 * with the stories, so the balance can be refreshed along with the list.
 */
#pragma once

#include "game/server/records/CommonRecords.h"
#include "game/server/records/ProgressRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <cstdint>
#include <string_view>
#include <vector>

// Stories.
namespace orvane::api {

struct NovelGetRequest {
    static constexpr std::string_view path = "novel/get";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<UserNovel> user_novel;
        std::vector<CharacterNovel> character_novel;
    };
    RequestParam param;
};

struct NovelBuyRequest {
    static constexpr std::string_view path = "novel/buy";
    struct RequestParam {
        std::int64_t user_novel_id = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        // A list although the request names one story, so a reader should go through it rather
        // than expect a single entry.
        std::vector<UserNovel> user_novel;
        Quartz quartz;
    };
    RequestParam param;
};

struct NovelUpdateRequest {
    static constexpr std::string_view path = "novel/update";
    struct RequestParam {
        std::int64_t user_novel_id = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<UserNovel> user_novel;
        Quartz quartz;
    };
    RequestParam param;
};

} // namespace orvane::api
