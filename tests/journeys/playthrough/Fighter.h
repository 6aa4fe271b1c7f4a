#pragma once

namespace orvane::test {

// Each does what such a player would do in this frame of a battle, by touches. False when there was nothing to do.

// One who lets the game play, and looks on.
bool WatchFight();
// One who has understood the gear: charges and taps, shields against the enemies' signs, and uses all that is ready.
bool FightByHand();

} // namespace orvane::test
