#pragma once

#include "sample/server/Call.h"

namespace orvane::sample {

// While a player is away, a neighbour attacks their defence map every few hours. Nobody sees those battles, so they
// are not fought: dice say how they went, when the player comes back. It does nothing for a player without a map.
void CatchUpOnAttacks(Call& call);

} // namespace orvane::sample
