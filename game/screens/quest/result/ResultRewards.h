#pragma once

// What the result screens of quests, PvP and co-op have in common.

#include "game/data/text/Localization.h"
#include "game/server/records/ResultRecords.h"

namespace orvane {

// The names of the achievements that paid Quartz.
std::vector<Labels> AchievementsOf(const api::QuestResult& result);

// The plain rewards, then what lay in each box.
std::vector<api::RewardArray> AllRewards(std::vector<api::RewardArray> rewards,
                                         const std::vector<api::RewardTreasureBox>& boxes);

// The rarity of a box that grows step by step, whose opening is shown; 0 when there is none. Of several, a quest opens
// the first and the arena the last.
enum class WhichChest { First, Last };
int RareChestOf(const std::vector<api::RewardTreasureBox>& boxes, WhichChest which);

// Empty for a reward without an archive of its own.
std::string ArchiveOf(const api::RewardArray& reward);

// Writes the levels, the rank and the balances into the player's data. The header goes on showing the old values, from
// which the result counts up. Either change may be absent.
void StoreQuestResult(const api::QuestResult& result, const Shared<api::ChangeCoin>& coin,
                      const Shared<api::ChangeCurrency>& quartz);
// The same for the rank and the balances alone.
void StoreRankAndBalances(const api::LevelUpUser& user, const Shared<api::ChangeCoin>& coin,
                          const Shared<api::ChangeCurrency>& quartz);

} // namespace orvane
