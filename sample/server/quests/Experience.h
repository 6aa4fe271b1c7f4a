#pragma once

// Experience that is won by playing. Each function changes the player and reports before and after, as a result screen
// shows them: in totals since the first level.

#include "game/server/records/ResultRecords.h"
#include "sample/server/Call.h"

namespace orvane::sample {

// A new rank fills the stamina.
api::LevelUpUser AwardRankExperience(Call& call, int exp);
// Also upgrades the support action when its level is reached.
api::LevelUpCharacter AwardCharacterExperience(Call& call, std::int64_t userCharacterId, int exp);
api::LevelUpGuardian AwardGuardianExperience(Call& call, std::int64_t userGuardianId, int exp);

// The coins and the free Quartz against those of the player as they were, and the stamina.
Shared<api::ChangeResult> ChangeSince(Call& call, const Player& before);

} // namespace orvane::sample
