#pragma once

#include "engine/base/Owner.h"
#include "engine/base/Routine.h"
#include "engine/base/Signal.h"
#include "game/server/requests/PartyRequests.h"

namespace orvane {

// Sends the edited parties, `Service<PartySaves>()`. Nobody waits for it: the player edits on, or leaves the screen,
// while the saves follow in their order. After a refusal, which is told, the parties are the server's again.
class PartySaves : public Owner {
public:
    void Add(const api::PartyUpdateRequest& request) { Start(Save(request)); }

    Signal<> TakenBack; // The stores hold the server's parties, and no longer the player's.

private:
    Routine Save(api::PartyUpdateRequest request);

    int latest = 0;
};

} // namespace orvane
