#pragma once

#include "game/server/records/PvpRecords.h"
#include "sample/server/Call.h"

namespace orvane::sample {

struct BaseMap;

// A player's defence map as they last saved it. It names parties by number, so the map grows with them.
struct DefencePlan {
    static constexpr std::string_view area = "defence";

    std::optional<api::PvpSave> saved; // Read it through `PlanOf`.
};

// What the owner's plan is worth today. What has left the tables since looks as on the blank board, and a party that
// was dissolved has left its stage. Nothing for a player without a plan, or whose board is gone.
std::optional<api::PvpSave> PlanOf(const Tables& tables, const Player& owner);

// Rejects the call unless the plan fits its base map, keeps within the limits, and uses only what the caller has.
void RequireSoundPlan(const Call& call, const api::PvpSave& plan);

// Gives one of the server's own players a map on one of these boards, and parties to hold it: the higher their rank,
// the stronger.
void FortifyNeighbour(Player& player, const Tables& tables, const std::vector<BaseMap>& boards, std::int64_t now);

} // namespace orvane::sample
