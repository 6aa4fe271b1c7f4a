#pragma once

// The steps that all status formulas share. The roundings are part of the rules: 32-bit float, rounded up.

#include "game/data/master/MasterRow.h"
#include "game/server/records/UserRecords.h"

namespace orvane {

// What that level adds to the character's base. A level that the table lacks is logged and adds nothing.
MasterRow<api::CacheMasterCharacterGrowth> GrowthAt(const api::CacheMasterCharacter& character, int level);

int PercentOf(int value, int percent);
// Each limit break adds 5 % of the level value; the whole share is rounded once.
int WithLimitBreaks(std::int64_t levelValue, std::int64_t limitBreaks);
// One value of a bare record, at its level and with its limit breaks. An unknown character is logged and has 0.
int GrownValue(const api::UserCharacter& record, int api::CacheMasterCharacter::* base,
               int api::CacheMasterCharacterGrowth::* growth);

// What the support members lend a party: a tenth of their summed HP or attack, a twentieth of their speed.
int SupportShare(int sum);
int SupportSpeedShare(int sum);

} // namespace orvane
