#pragma once

#include "tests/support/Lists.h"

namespace orvane::test {

// What the journeys and errands through a character's detail share.

// Gives a second swordsman, an exclusive sword and plenty of every material.
void PrepareForGrowth(sample::Player& player, sample::Possessions owned);

std::int64_t OwnId(int characterId);
// Opens the detail over the present scene, on the player's characters of these master ids.
void OpenDetail(std::initializer_list<int> characterIds);

// Each from the open detail and back to it.
void FeedSmallPhials(int count);
void BreakLimitOnce();
void TeachSpeedInSecondSlot();
void EnhanceAt(std::string_view icon);
// Leaves the list of weapons open.
void PickWeapon(int weaponId);

} // namespace orvane::test
