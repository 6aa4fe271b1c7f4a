#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Shared.h"
#include "game/server/CommonConstant.h"

namespace orvane {

class CharacterData;

// The three ways in which the skills of the player's character grow. Each asks the player, then the server, and is true
// once the store has the change. Slots count from 0.

// Spends a material to put a new skill into a slot, over the one that is there.
Task<bool> GiveSkill(Shared<CharacterData> character, int slot);
Task<bool> EnhanceSkill(Shared<CharacterData> character, int slot);
Task<bool> EnhanceSpecialAttack(Shared<CharacterData> character, CommonConstant::BATTLE_MODE mode);

} // namespace orvane
