#include "sample/server/LoginBonusCalendar.h"

namespace orvane::sample {
namespace {

using CommonConstant::LOGIN_BONUS_STATUS;

constexpr std::int64_t hour = 60 * 60;
constexpr std::int64_t day = 24 * hour;
constexpr std::int64_t dayStart = (4 - 9) * hour;                           // In UTC.
constexpr std::array<std::int64_t, 3> windowEnds{8 * hour, 14 * hour, day}; // After the day's start.

// A morning (0), an afternoon or a night of one day.
struct Window {
    explicit Window(std::int64_t time) : dayNumber((time - dayStart) / day) {
        while (End() <= time) ++line;
    }
    std::int64_t End() const { return dayStart + dayNumber * day + windowEnds[line]; }

    std::int64_t dayNumber;
    int line = 0;
};

} // namespace

bool LoginBonusCalendar::IsDue() const {
    return call.now >= Window(call.player.lastBonusTime).End();
}

template <class Sheet> Sheet LoginBonusCalendar::Stamp(std::string_view kind, AtTheEnd atTheEnd, const char* title) {
    Sheet sheet;
    const std::array lists{&sheet.morning_list, &sheet.afternoon_list, &sheet.night_list};
    for (const LoginBonusRow& row : call.tables.login_bonus) {
        if (row.kind != kind) continue;
        auto& list = *lists.at(row.time_zone - 1);
        list.push_back({.days = static_cast<int>(list.size()) + 1,
                        .reward = call.Owned().Describe({row.type, row.id, row.number})});
    }
    for (std::size_t line = 0; line < lists.size(); ++line) {
        auto& list = *lists[line];
        std::size_t taken = call.player.bonusesTaken[line];
        if (atTheEnd == AtTheEnd::BeginAgain && !list.empty()) taken %= list.size();
        for (std::size_t index = 0; index < std::min(taken, list.size()); ++index)
            list[index].status = LOGIN_BONUS_STATUS::ALREADY;
    }

    auto& current = *lists[Window(call.now).line];
    api::LoginBonusDetail* today = FindRow(current, &api::LoginBonusDetail::status, LOGIN_BONUS_STATUS::NONE);
    if (!today) return {};
    today->status = LOGIN_BONUS_STATUS::RECEIVE;
    call.Owned().PutInPresentBox({today->reward.type, today->reward.id, today->reward.number}, title);
    sheet.description =
        today->reward.name + "×" + std::to_string(today->reward.number) + "を獲得！\nプレゼントBOXから受け取れます。";
    return sheet;
}

Reply<api::BonusGetLoginRequest> LoginBonusCalendar::Take() {
    Player& player = call.player;
    if (!IsDue()) return {.login_count = player.bonusDays};

    const Window window(call.now);
    if (window.dayNumber != Window(player.lastBonusTime).dayNumber) ++player.bonusDays;
    Reply<api::BonusGetLoginRequest> reply{
        .login_count = player.bonusDays,
        .login_bonus = Stamp<api::LoginBonus>("regular", AtTheEnd::BeginAgain, "ログインボーナス"),
        .beginner_login_bonus =
            Stamp<api::LoginBonusBeginner>("beginner", AtTheEnd::Stop, "はじめての冒険応援ボーナス")};
    reply.login_bonus.next_update_time = window.End();
    ++player.bonusesTaken[window.line];
    player.lastBonusTime = call.now;
    return reply;
}

} // namespace orvane::sample
