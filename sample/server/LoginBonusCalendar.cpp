/*
 * Works out from the time of the last bonus whether a new one is due, marks the day on its sheet
 * and sends the reward to the present box. Take leads the way: the regular sheet comes first, then
 * perhaps one of the others, and Stamp hands over the reward for each of them. The log keeps only
 * counts of what was taken, so the sheets are built anew from the table. The days away must be
 * counted before lastBonusTime is set.
 */
#include "sample/server/LoginBonusCalendar.h"

#include "engine/data/Record.h"
#include "sample/server/JapanTime.h"

namespace orvane::sample {
namespace {

using CommonConstant::LOGIN_BONUS_STATUS;

constexpr std::array windowEnds{7 * hourSeconds, 15 * hourSeconds, daySeconds}; // After the day's start.

constexpr int daysAwayForComeback = 7;
constexpr int daysAwayForLimitedComeback = 30;
constexpr auto comeback = "comeback";
constexpr auto limitedComeback = "limited_comeback";

// A morning (0), an afternoon or a night of one day.
struct Window {
    // Stops at the night at the latest, whose end is a whole day after the start. At 12:00, 8
    // hours in, the first end (7) has passed and the second (15) has not, so the line is 1.
    explicit Window(std::int64_t time) : day(StartOfDay(time)) {
        while (End() <= time) ++line;
    }
    std::int64_t End() const { return day + windowEnds[line]; }

    std::int64_t day; // Its start.
    int line = 0;
};

auto LinesOf(auto& sheet) {
    return std::array{&sheet.morning_list, &sheet.afternoon_list, &sheet.night_list};
}

} // namespace

bool LoginBonusCalendar::IsDue() const {
    return call.now >= Window(log.lastBonusTime).End();
}

Reply<api::BonusGetLoginRequest> LoginBonusCalendar::Take() {
    if (!IsDue()) return {.login_count = log.bonusDays};

    Reply<api::BonusGetLoginRequest> reply{.login_bonus = TakeRegular()};
    const std::int64_t daysAway = (StartOfDay(call.now) - StartOfDay(log.lastBonusTime)) / daySeconds;
    // The count goes up only on a day's first due visit, as && stops before it on later ones. A
    // count of 1 brings no further sheet.
    if (daysAway > 0 && ++log.bonusDays > 1) TakeDailySheet(reply, daysAway);
    log.lastBonusTime = call.now;
    reply.login_count = log.bonusDays;
    return reply;
}

LoginBonusCalendar::Line LoginBonusCalendar::LineOf(std::string_view kind, int number, int daysTaken) const {
    Line line;
    for (const LoginBonusRow& row : call.tables[loginBonuses]) {
        if (row.kind != kind || row.line != number) continue;
        // Days are numbered by the order of the rows, so reordering the table moves the rewards.
        const int days = static_cast<int>(line.size()) + 1;
        line.push_back({.days = days,
                        .status = days <= daysTaken ? LOGIN_BONUS_STATUS::ALREADY : LOGIN_BONUS_STATUS::NONE,
                        .reward = call.Owned().Describe({.type = row.type, .id = row.id, .number = row.number})});
    }
    return line;
}

std::string LoginBonusCalendar::Stamp(Line& line, const char* title) {
    api::LoginBonusDetail* today = FindRow(line, &api::LoginBonusDetail::status, LOGIN_BONUS_STATUS::NONE);
    if (!today) return "";
    today->status = LOGIN_BONUS_STATUS::RECEIVE;
    const api::RewardArray& reward = today->reward;
    call.Owned().PutInPresentBox({.type = reward.type, .id = reward.id, .number = reward.number}, title);
    const bool isCompanion = reward.type == RESOURCE_TYPE::CHARACTER || reward.type == RESOURCE_TYPE::GUARDIAN;
    const std::string gain = isCompanion ? "が仲間に加わります！" : "×" + std::to_string(reward.number) + "を獲得！";
    return reward.name + gain + "\nプレゼントBOXから受け取れます。";
}

api::LoginBonus LoginBonusCalendar::TakeRegular() {
    const Window window(call.now);
    // The client prints this time as it is, so it is given as the clock reads in Japan.
    api::LoginBonus sheet{.next_update_time = window.End() + japanOffset};
    const auto lines = LinesOf(sheet);
    for (int index = 0; index < std::ssize(lines); ++index) {
        // A finished line wraps: with 7 rows, 7 taken becomes 0. An empty line is left alone,
        // since % 0 is undefined.
        int& taken = log.bonusesTaken[index];
        if (const int length = std::ssize(LineOf("regular", index + 1, 0)); length > 0) taken %= length;
        *lines[index] = LineOf("regular", index + 1, taken);
    }
    sheet.description = Stamp(*lines[window.line], "ログインボーナス");
    ++log.bonusesTaken[window.line];
    return sheet;
}

api::LoginBonusBeginner LoginBonusCalendar::TakeBeginner() {
    api::LoginBonusBeginner sheet;
    int taken = log.beginnerDaysTaken;
    for (int week = 1; Line * line : LinesOf(sheet)) {
        *line = LineOf("beginner", week++, taken);
        // What is left for the next week. With weeks of 7 and 9 taken, the second gets 2 and
        // stamps its third day; the third gets -5, so nothing in it counts as taken.
        taken -= std::ssize(*line);
        if (sheet.description.empty()) sheet.description = Stamp(*line, "初心者ログインボーナス");
    }
    if (sheet.description.empty()) return {};
    ++log.beginnerDaysTaken;
    return sheet;
}

template <class Sheet> Sheet LoginBonusCalendar::TakeComeback(std::string_view kind, const char* title) {
    Sheet sheet{.detail_list = LineOf(kind, 1, log.comebackDaysTaken)};
    sheet.description = Stamp(sheet.detail_list, title);
    // Clearing the name on the last day lets the next daily sheet be the beginner's again.
    if (++log.comebackDaysTaken >= std::ssize(sheet.detail_list)) log.comeback.clear();
    return sheet;
}

void LoginBonusCalendar::TakeDailySheet(Reply<api::BonusGetLoginRequest>& reply, std::int64_t daysAway) {
    const bool wasLongAway = daysAway >= daysAwayForLimitedComeback;
    // After 10 days away a running comeback goes on where it was. After 30 the limited one starts
    // from its first day, even if it was already running.
    if (wasLongAway || (daysAway >= daysAwayForComeback && log.comeback.empty())) {
        log.comeback = wasLongAway ? limitedComeback : comeback;
        log.comebackDaysTaken = 0;
    }
    if (log.comeback == comeback)
        reply.comeback_login_bonus = TakeComeback<api::LoginBonusComeback>(comeback, "カムバックログインボーナス");
    else if (log.comeback == limitedComeback)
        reply.limited_comeback_login_bonus =
            TakeComeback<api::LoginBonusLimitedComeback>(limitedComeback, "期間限定ログインボーナス");
    else
        reply.beginner_login_bonus = TakeBeginner();
}

} // namespace orvane::sample

ORVANE_RECORD(orvane::sample::BonusLog);
ORVANE_RECORD(orvane::sample::LoginBonusRow);
ORVANE_RECORD(orvane::sample::RestBonusRow);
