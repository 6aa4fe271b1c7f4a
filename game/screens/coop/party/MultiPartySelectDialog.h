#pragma once

#include "game/screens/coop/party/PartyChoice.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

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

} // namespace orvane
