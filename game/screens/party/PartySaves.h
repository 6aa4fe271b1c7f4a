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
    // `isExchange` says that the edit has changed another party, too.
    void Add(const api::PartyUpdateRequest& request, bool isExchange);
    // The server has yet to hear of an edit, or to answer: the program should not end now.
    bool AreDue() const { return answered != latest && saving.IsRunning(); }

    Signal<> TakenBack; // The stores hold the server's parties, and no longer the player's.

private:
    struct Edit {
        int type = 0;
        int partyNo = 0;
        bool isExchange = false;
    };

    Routine Save(api::PartyUpdateRequest request);

    // Saves are numbered from 1.
    int latest = 0;
    int answered = 0;
    Edit latestEdit;
    RunningRoutine saving; // The latest.
};

} // namespace orvane
