#pragma once

#include "game/ui/dialog/ChoiceDialog.h"

namespace orvane {

class PagedStrip;

// Asks for the number of the party that is to be sent out: one page for each that the player has brought, above the
// helper. One that is out already cannot be chosen.
class QuestMapSortieDialog : public ChoiceDialog<int> {
public:
    static QuestMapSortieDialog& Create(int firstPage = 0);

    explicit QuestMapSortieDialog(int firstPage) : firstPage(firstPage) {}

private:
    void Initialize() override;
    void UpdateSortieButton(int page);
    void OnClickSortieYes();

    int firstPage;
    Handle<PagedStrip> pager;
    Handle<Button> sortieButton;
};

} // namespace orvane
