#pragma once

// The steps that all status formulas share. The roundings are part of the rules: 32-bit float, rounded up.

#include "game/server/master/MasterRow.h"

namespace orvane {

// What that level adds to the character's base. A level that the table lacks is logged and adds nothing.
MasterRow<api::CacheMasterCharacterGrowth> GrowthAt(const api::CacheMasterCharacter& character, int level);

int PercentOf(int value, int percent);
// Each limit break adds 5 % of the level value; the whole share is rounded once.
int WithLimitBreaks(int levelValue, int limitBreaks);

// What the support members lend a party: a tenth of their summed HP or attack, a twentieth of their speed.
int SupportShare(int sum);
int SupportSpeedShare(int sum);

} // namespace orvane
