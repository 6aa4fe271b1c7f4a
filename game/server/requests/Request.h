#pragma once

// A request is data: the `path` below the API's address, the `RequestParam` that travels as the form's `content`, and
// the `ResponseParam` that comes back as the answer's `content`.
//
//     auto answer = co_await Send(api::MapStartRequest{{.map_id = 1}});
//
// In requests and records alike a member's name is its JSON key, odd spellings included. An id of 0 means none, and
// times are seconds since 1970-01-01 00:00 UTC unless a comment says otherwise. A comment in capitals names the
// member's set of codes in `CommonConstant`. What an answer leaves out reads as zero or empty; only where that would
// mean something else is a member `Shared` or optional. A new record or request needs its line in WireJson.cpp.

#include "game/server/records/UserRecords.h"

namespace orvane::api {

struct NoMembers {};

// The answer of a call that has nothing of its own to tell.
struct UpdateUserOnly {
    UpdateUser update_user;
};

// A request that says `omitsBlankParam` asks for "all" or "mine" by sending none of its members.
template <class Request> bool SendsParam(const Request& request) {
    if constexpr (requires { Request::omitsBlankParam; })
        return request.param != typename Request::RequestParam{};
    else
        return true;
}

} // namespace orvane::api
