#pragma once

#include "sample/server/PastTime.h"

namespace orvane::sample {

// Which bonuses a player has taken.
struct BonusLog {
    static constexpr std::string_view area = "bonuses";

    PastTime lastBonusTime;
    int bonusDays = 0;                 // On how many days a login bonus was taken.
    std::array<int, 3> bonusesTaken{}; // How often in the morning, in the afternoon and at night.
    int beginnerDaysTaken = 0;
    std::string comeback; // The kind of comeback bonus that is running, if any.
    int comebackDaysTaken = 0;
    std::int64_t restSeconds = 0; // Between logins, until the rest bonus is taken.
};

} // namespace orvane::sample
