/*
 * Finds a leader skill's master row by id, once, at construction.
 */
#include "game/character/LeaderSkillData.h"

#include "game/server/master/MasterContainer.h"

namespace orvane {

LeaderSkillData::LeaderSkillData(int leaderSkillId) : master(MasterContainer::GetLeaderSkillMaster(leaderSkillId)) {}

} // namespace orvane
