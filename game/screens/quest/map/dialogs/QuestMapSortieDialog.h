#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

class PagedStrip;

// Asks which party is to be sent out: one page for each that the player has brought, above the helper. One that is out
// already cannot be chosen.
class QuestMapSortieDialog : public CommonDialogBase {
public:
    static QuestMapSortieDialog& Create(int firstPage = 0);
    // Ends when the dialog is gone, with the party's number, or 0 for none.
    Task<int> Choose() const;

    explicit QuestMapSortieDialog(int firstPage) : firstPage(firstPage) {}

private:
    void Initialize() override;
    void UpdateSortieButton(int page);
    void OnClickSortieYes();

    int firstPage;
    Handle<PagedStrip> pager;
    Handle<Button> sortieButton;
    Pending<int> sortiePartyNo;
};

} // namespace orvane
