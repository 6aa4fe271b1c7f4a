#pragma once

#include "game/server/records/PvpRecords.h"
#include "sample/server/Call.h"

namespace orvane::sample {

struct ChallengeLog {
    static constexpr std::string_view area = "challengePoints";

    int spent = 0;              // How many were missing at `spentTime`.
    PastTime spentTime;         // When one was last spent.
    int refills = 0;            // How many were bought on `refillDay`.
    std::int64_t refillDay = 0; // The beginning of that day.
};

// For an attack that could not be fought to its end.
void GiveChallengePointBack(Player& player);

// An attack costs one challenge point, and one comes back each hour. A player who has none may buy them all back for
// Quartz, a few times a day. Whatever cannot be done rejects the call.
class ChallengePoints {
public:
    static constexpr std::int64_t secondsForOne = 60 * 60;

    explicit ChallengePoints(Call& call) : call(call) {}

    api::PvpPoint Describe() const;
    void Spend();
    void Refill();

private:
    int Missing() const;
    int RefillsToday() const;

    Call& call;
    ChallengeLog& log = call.player.Area<ChallengeLog>();
};

} // namespace orvane::sample
