#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

class PartyEdits;
class ScrollArea;

// The dialog that lists all parties of one kind, each with its totals, its leader skill and its members.
class PartyListPanelController : public CommonDialogBase {
public:
    static void Open(const PartyEdits& parties);

private:
    Routine AllowScrolling(Handle<ScrollArea> area);
};

} // namespace orvane
