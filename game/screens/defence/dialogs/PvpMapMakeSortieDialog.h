#pragma once

#include "game/ui/dialog/ChoiceDialog.h"
#include "game/ui/paging/PagedStrip.h"

namespace orvane {

// Asks which party is to hold a stage, with a page for each and the map's total power before and after. It gives the
// party's number, or `PvpMapMakeShareData::noParty` to take the stage's party off, and changes nothing itself.
class PvpMapMakeSortieDialog : public ChoiceDialog<int> {
public:
    // With the number of the party that is on the stage now; 0 for none.
    static PvpMapMakeSortieDialog& Create(int currentPartyNo);

    explicit PvpMapMakeSortieDialog(int currentPartyNo) : currentPartyNo(currentPartyNo) {}

    struct Parts {
        Part<Node> card{"PartyContent"};
        Part<PagedStrip> pager{"FlickPanel"};
        Part<Button> place{"YesButton"};
        Part<Button> remove{"NoButton"};
        Part<Text> before{"BeforeTotalPowerText"};
        Part<Text> after{"AfterTotalPowerText"};
    };

private:
    void Initialize() override;
    void MakeCards();
    void UpdateButtonAndTotalPower(int page);

    int currentPartyNo;
    Parts parts;
};

} // namespace orvane
