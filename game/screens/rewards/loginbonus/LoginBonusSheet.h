#pragma once

#include "game/server/requests/RewardRequests.h"

namespace orvane {

// The kinds of login bonus, in the order in which they are shown.
enum class LoginBonusType { Regular, Beginners, Comeback, LimitedComeback };

constexpr bool IsComeback(LoginBonusType type) {
    return type == LoginBonusType::Comeback || type == LoginBonusType::LimitedComeback;
}

// One kind of bonus out of the server's answer, in a form that all four share.
struct LoginBonusSheet {
    using Answer = api::BonusGetLoginRequest::ResponseParam;
    using Line = std::vector<api::LoginBonusDetail>;

    static LoginBonusSheet Of(const Answer& answer, LoginBonusType type);

    // The first line alone decides whether the answer holds this bonus.
    bool IsDue() const { return !lines.empty() && !lines.front().empty(); }

    LoginBonusType type = LoginBonusType::Regular;
    std::string description;
    std::vector<Line> lines;         // Morning, afternoon and night; a comeback has one.
    std::int64_t nextUpdateTime = 0; // Of the regular bonus.
};

} // namespace orvane
