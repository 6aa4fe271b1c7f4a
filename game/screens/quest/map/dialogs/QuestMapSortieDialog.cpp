/*
 * Lets the player leaf through their parties and answers with the number of the one shown. A
 * page's index is also the index into `OwnParties`, and the cards, the page count and the button's
 * state all depend on that. Each turn of the strip updates the button, and a tap on it translates
 * the page into a party number.
 */
#include "game/screens/quest/map/dialogs/QuestMapSortieDialog.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/text/Localization.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/Archives.h"
#include "game/screens/quest/map/dialogs/QuestMapPartyContent.h"
#include "game/screens/quest/map/dialogs/QuestMapRentalUnit.h"
#include "game/ui/paging/PagedStrip.h"

namespace orvane {

namespace {

constexpr char sortieTemplate[] = "QuestMapSortieDialog";

struct SortieParts {
    Part<Button> yes{"YesButton"};
    Part<Button> no{"NoButton"};
    Part<PagedStrip> pager{"FlickPanel"};
    Part<Node> card{"PartyContent"};
    Part<Node> helper{"RentalUnitContent"};
    Part<Node> noHelper{"RentalUnitEmptyContent"};
};

const auto questMapSortieDialogCheck = PartsCheck::Of<SortieParts>(Archives::questMap, sortieTemplate);

// Returns a reference to the shared list, so each call sees its present state. The order of the
// list is the order of the pages.
const std::vector<api::SortieParty>& OwnParties() {
    return MapPartyData::GetUserPartyList(GlobalMemoryData::Player().userId);
}

} // namespace

QuestMapSortieDialog& QuestMapSortieDialog::Create(int firstPage) {
    return OpenDialog<QuestMapSortieDialog>(sortieTemplate, DialogSizeType::LARGE, firstPage);
}

void QuestMapSortieDialog::Initialize() {
    const auto parts = BindParts<SortieParts>(Front());
    SetText(Localization::GetText(Labels::KEY_ROUTE_MAP_28));
    SetAnswerButton(*parts.no, DialogAnswer::No);
    SetButtonEvent(*parts.yes, {this, [this] { OnClickSortieYes(); }});
    // `parts` ends with this method, so the button and the pager are kept as handles for the later
    // callbacks.
    sortieButton = *parts.yes;

    QuestMapPartyContent::LayOutRun(*parts.card, OwnParties());
    pager = *parts.pager;
    pager->SetPages(static_cast<int>(OwnParties().size()), firstPage);
    pager->Turned.Connect(this, [this](int page) { UpdateSortieButton(page); });
    // Sets the button for the opening page directly, without relying on `Turned` to fire for it.
    UpdateSortieButton(pager->CurrentPage());

    const Shared<api::HelperUserCharacter> helper = MapPartyData::GetQuestHelper();
    parts.helper.SetActive(bool(helper));
    parts.noHelper.SetActive(!helper);
    if (helper) parts.helper->Add<QuestMapRentalUnit>().Initialize(*helper);
}

void QuestMapSortieDialog::UpdateSortieButton(int page) {
    // The range test comes first and protects the index. With three parties, pages 0 to 2 are
    // looked up and page 3 just disables the button; with no party, page 0 does the same.
    sortieButton->SetInteractable(page < std::ssize(OwnParties()) && !OwnParties()[page].sortie_flag);
}

void QuestMapSortieDialog::OnClickSortieYes() {
    // A tap during a slide is dropped, so the choice is made from a page at rest.
    if (pager->IsSliding()) return;
    // The answer is the party's number, not its position in the list.
    Decide(MapPartyData::GetPartyNoFromIndex(GlobalMemoryData::Player().userId, pager->CurrentPage()));
    ReportToInitialTutorial(Tutorial::Step::QuestMapPartySortieButtonTap);
}

} // namespace orvane
