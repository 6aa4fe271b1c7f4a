#pragma once

#include "engine/base/Routine.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// The quest party that a player brings to a room.
struct PartyChoice {
    int partyNo = 1;
    int leaderCharacterId = 0;
};

// The quest parties that have a leader, page by page. Its yes does not close it: whoever hears `Confirmed` holds the
// input, and removes the dialog once the room has been entered.
class MultiPartySelectDialog : public CommonDialogBase {
public:
    static MultiPartySelectDialog& Create(bool isOwner);
    explicit MultiPartySelectDialog(bool isOwner) : isOwner(isOwner) {}

    Signal<PartyChoice> Confirmed;

private:
    void Initialize() override;
    void AddPages(Node& row);

    bool isOwner;
    std::vector<PartyChoice> pages;
};

// The profile of a room's member, and the party that they bring.
class MultiPartyDetailDialog {
public:
    // Fetches both and opens the dialog.
    static Task<> Open(std::int64_t userId, int partyNo);
};

} // namespace orvane
