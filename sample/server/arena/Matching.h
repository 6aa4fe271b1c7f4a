#pragma once

#include "game/server/records/PvpRecords.h"
#include "sample/server/Call.h"

namespace orvane::sample {

// The opponents who were last offered to a player. Only they can be attacked, and each list serves one attack.
struct MatchingOffers {
    static constexpr std::string_view area = "arenaOffers";

    struct Offer {
        std::string key;
        std::int64_t userId = 0;
        int mapId = 0;
    };
    std::vector<Offer> offers;
    int listsMade = 0;
};

// What an attack is played for: more against a higher grade. Only a failure against a lower one costs anything.
struct Stakes {
    static Stakes Between(const api::MasterPack& master, int attackersGrade, int defendersGrade);

    int gain = 0;
    int loss = 0;
};

struct Rival {
    std::int64_t id = 0;
    std::int64_t distance = 0; // Between their grade points and the caller's.
};

// The nearest first.
std::vector<Rival> NeighboursAsRivals(const Call& call);

// The maps of the two nearest rivals and of a changing choice of the next ones; the weakest first.
std::vector<api::PvpMatching> OfferOpponents(Call& call);
// Rejects the call unless that key was offered, with that map.
Player TakeOffer(Call& call, const std::string& key, int mapId);

} // namespace orvane::sample
