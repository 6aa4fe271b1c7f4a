#pragma once

#include "game/server/requests/RewardRequests.h"
#include "sample/server/Call.h"

namespace orvane::sample {

// The login bonus. A day, which begins at 4:00 in Japan, has a morning, an afternoon (from 12:00) and a night (from
// 18:00). The first visit in each takes the next reward of that time's line. The regular lines begin again after their
// last day; the beginner's lines end.
class LoginBonusCalendar {
public:
    explicit LoginBonusCalendar(Call& call) : call(call) {}

    bool IsDue() const;
    // Puts the rewards that are due into the present box. The lists are empty when there are none.
    Reply<api::BonusGetLoginRequest> Take();

private:
    enum class AtTheEnd { BeginAgain, Stop };

    template <class Sheet> Sheet Stamp(std::string_view kind, AtTheEnd atTheEnd, const char* title);

    Call& call;
};

} // namespace orvane::sample
