#pragma once

#include "game/server/records/AccountRecords.h"
#include "game/server/records/CommonRecords.h"
#include "game/server/records/Envelope.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Logging in, handing an account over, and what the title asks.
namespace orvane::api {

struct AccountLoginRequest {
    static constexpr std::string_view path = "account/login";
    struct RequestParam {
        std::int64_t user_id = 0;
        int user_type = 0;
        std::string user_name;
        int debug_mode = 0;
        int platform_type = 0; // PLATFORM_TYPE
        std::string platform_user_id;
        std::string device_token;
    };
    struct ResponseParam {
        UpdateUser update_user;
        Account account;
        AppResume app_resume;
        std::optional<Tutorial> tutorial; // absent is not "unfinished"
        std::vector<Setting> setting_list;
    };
    RequestParam param;
};

struct AccountMigrationIssueRequest {
    static constexpr std::string_view path = "account/migration/issue";
    struct RequestParam {
        std::string migration_pass;
    };
    struct ResponseParam {
        UpdateUser update_user;
        std::string migration_code;
    };
    RequestParam param;
};

// Takes an account over to this device; with `is_verify` it only checks code and password.
struct AccountMigrationEnforceRequest {
    static constexpr std::string_view path = "account/migration/enforce";
    struct RequestParam {
        int platform_type = 0; // PLATFORM_TYPE
        std::string platform_user_id;
        std::string migration_code;
        std::string migration_pass;
        bool is_verify = false;
    };
    struct ResponseParam {
        UpdateUser update_user;
        Account account;
    };
    RequestParam param;
};

struct TitleGetRequest {
    static constexpr std::string_view path = "title/get";
    struct RequestParam {
        int platform_type = 0; // PLATFORM_TYPE
    };
    struct ResponseParam {
        UpdateUser update_user;
        Maintenance maintenance;
        AppUpdate app_update;
        std::string api_server_url;
        std::string resource_server_url;
        int terms_version = 0;
        std::string terms_url;
        std::string support_url;
        std::string privacy_url;
        std::string specified_commercial_transactions_url;
        std::string copyright_url;
        std::string credit_url;
        std::string migration_url;
        std::string inquiry_url;
        std::string information_url;
        std::string help_url;
        std::string gacha_url;
        std::string app_store_url;
    };
    RequestParam param;
};

struct SystemGetLoadingRequest {
    static constexpr std::string_view path = "system/get_loading";
    struct RequestParam {
        int scene_type = 0; // SCENE_TYPE
    };
    struct ResponseParam {
        UpdateUser update_user;
        NowLoading now_loading;
    };
    RequestParam param;
};

struct SystemCacheClearRequest {
    static constexpr std::string_view path = "system/cache_clear";
    struct RequestParam {
        int clear_flags = 0;
    };
    using ResponseParam = NoMembers;
    RequestParam param;
};

struct SystemClientReportRequest {
    static constexpr std::string_view path = "system/client_report";
    struct RequestParam {
        std::string code;
        std::string message;
        std::string detail;
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

struct SystemSendFileRequest {
    static constexpr std::string_view path = "system/send_file";
    using RequestParam = NoMembers;
    using ResponseParam = NoMembers;
    RequestParam param;
};

} // namespace orvane::api
