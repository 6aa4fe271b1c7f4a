#pragma once

#include "tests/support/Lists.h"

namespace orvane::test {

// What the journeys and errands through the party editor share.

// A new player has Tika, Garo and Mina as main members and Jorn as support. This adds four more, and a second guardian.
void PrepareForParties(sample::Player& player, sample::Possessions owned);

// Taps a slot, then in the list the player's character or guardian with that master id.
void PickMember(std::string_view slot, int characterId);
void PickGuardian(int guardianId);
// Answers the open question, and waits for what follows.
void AnswerWith(std::string_view label);

} // namespace orvane::test
