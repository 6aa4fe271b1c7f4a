/*
 * Fetches a leader skill's master row once, when the object is built.
 */
#include "game/data/character/LeaderSkillData.h"

#include "game/data/master/MasterContainer.h"

namespace orvane {

LeaderSkillData::LeaderSkillData(int leaderSkillId) : master(MasterContainer::GetLeaderSkillMaster(leaderSkillId)) {}

} // namespace orvane
