#pragma once

#include "game/server/requests/RewardRequests.h"
#include "sample/server/BonusLog.h"
#include "sample/server/Call.h"

namespace orvane::sample {

struct LoginBonusRow {
    std::string kind;
    int line = 0; // From 1.
    int type = 0; // RESOURCE_TYPE
    int id = 0;
    int number = 0;
};

struct RestBonusRow {
    int rank = 0;
    int hours = 0;
    int type = 0; // RESOURCE_TYPE
    int id = 0;
    int number = 0;
};

inline const Table<LoginBonusRow> loginBonuses("login_bonus");
inline const Table<RestBonusRow> restBonuses("rest_bonus");

// The login bonuses. A day, which begins at 4:00 in Japan, has a morning, an afternoon (from 11:00) and a night (from
// 19:00). The first visit in each takes the next reward of that time's regular line, which begins again after its last.
//
// From a player's second day on, the day's first visit also brings one more sheet, and never two: a comeback's while
// one runs, or else the beginner's, whose lines follow each other as weeks. A week away begins a comeback, thirty days
// the limited one, also in the middle of another.
class LoginBonusCalendar {
public:
    explicit LoginBonusCalendar(Call& call) : call(call) {}

    bool IsDue() const;
    // Puts the rewards that are due into the present box. The lists are empty when there are none.
    Reply<api::BonusGetLoginRequest> Take();

private:
    using Line = std::vector<api::LoginBonusDetail>;

    Line LineOf(std::string_view kind, int number, int daysTaken) const;
    // Hands over the first day that has not been taken, and says so in words. Empty when none is left.
    std::string Stamp(Line& line, const char* title);

    api::LoginBonus TakeRegular();
    api::LoginBonusBeginner TakeBeginner();
    template <class Sheet> Sheet TakeComeback(std::string_view kind, const char* title);
    void TakeDailySheet(Reply<api::BonusGetLoginRequest>& reply, std::int64_t daysAway);

    Call& call;
    BonusLog& log = call.player.Area<BonusLog>();
};

} // namespace orvane::sample
