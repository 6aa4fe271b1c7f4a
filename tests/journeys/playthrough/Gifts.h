#pragma once

namespace orvane::test {

// From home and back: takes all that waits in the present box, and the rewards of all missions that are achieved. Each
// does nothing when home shows no badge.
void TakePresents();
void TakeMissionRewards();

} // namespace orvane::test
