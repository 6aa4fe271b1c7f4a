#pragma once

#include "engine/base/Shared.h"

#include <cstdint>
#include <string>
#include <vector>

// What surrounds the content of every call and every answer.
namespace orvane::api {

// The form fields of a call, as one record. The client sends neither of the two `_type` fields.
struct CommonRequest {
    int request_id = 0;
    std::string client_version;
    std::string language;
    std::string access_token;
    int request_type = 0;  // REQUEST_TYPE
    int response_type = 0; // RESPONSE_TYPE
    std::string content;
};
using RequestParamCommonRequest = CommonRequest;

// What the `content` of every call holds beside the call's own members.
struct RequestBase {
    std::vector<int> tutorial_ids; // the tutorials cleared so far
};

struct Error {
    int code = 0;          // ERROR_CODE
    std::string message;   // meant for the player
    bool is_fatal = false; // not read: the status word decides
};

// A maintenance window; `type` 0 when there is none.
struct Maintenance {
    int type = 0; // MAINTENANCE_TYPE
    std::int64_t start_time = 0;
    std::int64_t end_time = 0;
    std::string message;
};

// The header of every answer.
struct CommonResponse {
    std::string version_app; // the newest the server knows
    int version_res = 0;     // the newest the server knows
    int version_db = 0;
    std::int64_t server_time = 0;
    std::string status; // "ng" is a refusal, "fatal" a failure; any other text went through
    Error error;
    std::string access_token; // empty when unchanged
    Maintenance maintenance;
    std::string content;
};

// An answer of which only the header matters.
struct ResponseBase {
    Shared<CommonResponse> header; // absent in a broken answer
};

} // namespace orvane::api
