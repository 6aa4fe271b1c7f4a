#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

class PartyEdits;
class ScrollArea;

// The dialog that lists all parties of one kind, each with its totals, its leader skill and its members.
class PartyListPanelController : public CommonDialogBase {
public:
    static void Open(const PartyEdits& parties);
    // One row of the list. That of a party which `isPlaced` is veiled, and says so.
    static void AddRow(Node& rows, const PartyEdits& parties, int index, bool isPlaced = false);

private:
    Routine AllowScrolling(Handle<ScrollArea> area);
};

} // namespace orvane
