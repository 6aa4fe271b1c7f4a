#pragma once

namespace orvane::test {

// From home and back: makes the first party as strong as what the player owns allows. The game proposes the members;
// each of the three who fight gets a share of the phials, the best free weapon, and whatever else can be paid for.
void TrainTheParty();

} // namespace orvane::test
