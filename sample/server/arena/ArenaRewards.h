#pragma once

#include "game/server/records/ResultRecords.h"
#include "sample/server/Call.h"

namespace orvane::sample {

// The kinds of rows in tables/arena_reward.tsv, which says what their keys are.
enum class ArenaReward { Grade = 1, RankingZone, Box, YellSent, YellReceived };

std::vector<Gift> GiftsOf(const Tables& tables, ArenaReward kind, int key = 0);

// All rewards of one kind, an entry for each key, in the table's order.
std::vector<api::RewardPvpGrade> ListRewards(Call& call, ArenaReward kind);

// Puts them into that player's present box, and describes them.
std::vector<api::RewardArray> Present(const Call& call, Player& player, ArenaReward kind, int key,
                                      const std::string& description);

} // namespace orvane::sample
