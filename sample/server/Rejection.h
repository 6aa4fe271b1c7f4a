#pragma once

#include "game/server/CommonConstant.h"

#include <string>

namespace orvane::sample {

using CommonConstant::ERROR_CODE;
using CommonConstant::RESOURCE_TYPE;

// Thrown by a rule that says no. The call is answered with "ng", and all that it had changed is undone.
struct Rejection {
    int code;            // ERROR_CODE
    std::string message; // For the player.
};

// The caller's login has ended, and no screen could go on. The call is answered with "fatal", after which every screen
// offers the way to the title, for a new login.
struct LoginEnded : Rejection {};

inline void Require(bool condition, int code, const char* message) {
    if (!condition) throw Rejection{code, message};
}

// For what no screen of the client would ask.
inline void RequireSense(bool condition) {
    Require(condition, ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_MATCH, "この操作は行えません。");
}

} // namespace orvane::sample
