/*
 * Brings the four kinds of bonus in the server's answer into one shape, so that callers can test
 * and show them alike.
 */
#include "game/screens/rewards/loginbonus/LoginBonusSheet.h"

namespace orvane {

LoginBonusSheet LoginBonusSheet::Of(const Answer& answer, LoginBonusType type) {
    // The order matters: the panel pairs these lists by index with its morning, afternoon and
    // night rows.
    const auto threeLines = [](const auto& bonus) {
        return std::vector{bonus.morning_list, bonus.afternoon_list, bonus.night_list};
    };
    switch (type) {
    case LoginBonusType::Regular:
        return {type, answer.login_bonus.description, threeLines(answer.login_bonus),
                answer.login_bonus.next_update_time};
    case LoginBonusType::Beginners:
        return {type, answer.beginner_login_bonus.description, threeLines(answer.beginner_login_bonus)};
    case LoginBonusType::Comeback:
        return {type, answer.comeback_login_bonus.description, {answer.comeback_login_bonus.detail_list}};
    case LoginBonusType::LimitedComeback:
        return {
            type, answer.limited_comeback_login_bonus.description, {answer.limited_comeback_login_bonus.detail_list}};
    }
    // A value outside the enum gives a sheet without lines, which `IsDue` reports as not due.
    return {};
}

} // namespace orvane
