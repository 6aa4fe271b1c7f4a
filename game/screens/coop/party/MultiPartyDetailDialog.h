#pragma once

#include "engine/base/Routine.h"

namespace orvane {

// The profile of a room's member, and the party that they bring.
class MultiPartyDetailDialog {
public:
    // Fetches both and opens the dialog.
    static Task<> Open(std::int64_t userId, int partyNo);
};

} // namespace orvane
