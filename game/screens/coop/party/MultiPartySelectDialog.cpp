/*
 * Lays out one page for each quest party that has a leader, and turns the page in view into a
 * PartyChoice when yes is pressed. AddPages adds to the list of choices and to the row of nodes in
 * the same order, so the strip's page index is also the index into `pages`.
 */
#include "game/screens/coop/party/MultiPartySelectDialog.h"

#include "engine/scene/Template.h"
#include "game/data/text/Localization.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/party/MultiPartyContent.h"
#include "game/ui/Button.h"
#include "game/ui/paging/PagedStrip.h"

namespace orvane {
namespace {

constexpr char partySelectTemplate[] = "MultiPartySelectDialog";

struct SelectParts {
    Part<PagedStrip> strip{"Pages"};
    Part<Node> row{"Content"};
    Part<Button> yes{"YesButton"};
    Part<Button> cancel{"CancelButton"};
};
const auto multiPartySelectDialogCheck = PartsCheck::Of<SelectParts>(Archives::multiTop, partySelectTemplate);

} // namespace

MultiPartySelectDialog& MultiPartySelectDialog::Create(bool isOwner) {
    return OpenDialog<MultiPartySelectDialog>(partySelectTemplate, DialogSizeType::LARGE, isOwner);
}

void MultiPartySelectDialog::Initialize() {
    const auto parts = BindParts<SelectParts>(Front());
    // The owner keeps the button labels of the template; a guest gets other ones.
    if (isOwner) {
        SetText("パーティー選択");
    } else {
        SetText(Localization::GetText(Labels::KEY_ROUTE_MAP_28));
        parts.yes->SetLabelText(Localization::GetText(Labels::KEY_ROUTE_MAP_50));
        parts.cancel->SetLabelText(Localization::GetText(Labels::KEY_ROUTE_MAP_49));
    }
    AddPages(*parts.row);
    // Must follow AddPages, which fills the list that is counted here.
    parts.strip->SetPages(int(pages.size()));
    SetAnswerButton(*parts.cancel, DialogAnswer::No);
    SetButtonEvent(*parts.yes, {this, [this, strip = parts.strip] {
                                    // The page is read at the moment of the press. With no pages,
                                    // a default choice of party 1 and leader 0 is sent instead of
                                    // indexing an empty list.
                                    Confirmed.Fire(pages.empty() ? PartyChoice() : pages[strip->CurrentPage()]);
                                }});
}

void MultiPartySelectDialog::AddPages(Node& row) {
    for (const int partyNo : UserContainer::GetUserQuestPartyNoList()) {
        const Shared<api::UserPartyQuest> party = UserContainer::GetUserPartyQuest(partyNo);
        // Skipped parties make page and party number drift apart: if party 2 of 1, 2 and 3 has no
        // leader, page index 1 stands for party 3.
        if (party->main_member_list.empty() || party->main_member_list.front().character_id == 0) continue;
        pages.push_back({partyNo, party->main_member_list.front().character_id});
        Node& page = Instantiate(MultiPartyContent::templateName, row);
        page.SetName(fmt::format("PartyContent_{}", pages.size()));
        page.Add<MultiPartyContent>().ShowOwn(*party);
    }
}

} // namespace orvane
