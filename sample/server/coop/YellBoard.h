#pragma once

#include "game/server/records/MultiRecords.h"
#include "sample/server/PastTime.h"

namespace orvane::sample {

struct Call;

// The calls for yells of the last half hour, which all players share. The neighbours answer each of them by and by, and
// one of them has a call of their own up every few minutes.
class YellBoard {
public:
    struct Plea {
        std::int64_t battleId = 0; // Its `multi_battle_result_id`.
        int type = 0;              // MULTI_YELL_TYPE
        PastTime time;
        std::string askerName;
        std::vector<std::int64_t> passedOver; // The battle's members, its host first, and whoever has answered.
        int answers = 0;                      // Of players.
    };

    explicit YellBoard(Call& call);

    // A battle asks once for each type; a repetition changes nothing.
    void Post(std::int64_t battleId, int type, std::vector<std::int64_t> members);
    // The totals of the types for which the battle has asked.
    std::vector<api::MultiYell> YellsFor(std::int64_t battleId) const;

    // The latest that the caller may answer.
    std::vector<api::MultiSupportRequest> OpenPleas() const;
    // Also an earlier one, which the caller may still see. Rejects the call if it is over, or not for them.
    void Answer(std::int64_t battleId, int type);

private:
    void AddNeighboursPleas();
    int YellsOf(const Plea& plea) const;
    bool IsOpen(const Plea& plea) const;
    void Save() const;

    Call& call;
    std::vector<Plea> pleas;
};

// For the badges of home and the co-op top.
int SupportRequestCount(Call& call);

} // namespace orvane::sample
