#pragma once

#include "sample/server/coop/StandIn.h"

#include <deque>
#include <map>

namespace orvane::sample {

// Sees to it that nobody plays alone in an empty lobby. While a player is connected, the server's other players keep a
// room open for each quest, and come one by one to every room that has a player and is open to them. They leave the
// last places free for other players.
class StandIns {
public:
    explicit StandIns(const StandIn::Backstage& backstage);

    // Unless they are wanted, those who are busy finish and no others set out.
    void Update(double secondsPassed, bool areWanted);

private:
    void Plan();
    bool WantsCompany(const CoopBattle& battle) const;
    StandIn* NextFree(int leastRank);

    const StandIn::Backstage& backstage;
    std::deque<StandIn> everybody;
    std::size_t turn = 0;
    double time = 0;
    double nextPlan = 0;
    std::map<std::int64_t, double> nextArrival; // By the battle's result id.
};

} // namespace orvane::sample
