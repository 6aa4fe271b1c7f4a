/*
 * Opens a dialog titled for the current mode and fills it with one row per party, in index order.
 * `AddRow` is static and takes the node to fill, so a row can be made without this dialog. Once
 * the rows stand, a routine frees the scrolling.
 */
#include "game/screens/party/PartyListPanelController.h"

#include "engine/scene/Template.h"
#include "engine/ui/ScrollArea.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/screens/party/PartyEdits.h"
#include "game/ui/icon/PartyCard.h"

namespace orvane {

namespace {

struct Parts {
    Part<ScrollArea> area{"ScrollView"};
    Part<Node> rows{"Content"};
};

struct RowParts {
    PartyCard card;
    Part<Node> placedNote{"SetEnd"};
};

constexpr char content[] = "PartylistPanel";
constexpr char rowTemplate[] = "PartyContent";
const auto partyListPanelCheck = PartsCheck::Of<Parts>(Archives::party, content);
const auto partyListPanelRowCheck = PartsCheck::Of<RowParts>(Archives::party, rowTemplate);

constexpr float secondsBeforeScrolling = 0.1f;

} // namespace

// The note is switched in either case, so its state does not depend on how the template was saved.
void PartyListPanelController::AddRow(Node& rows, const PartyEdits& parties, int index, bool isPlaced) {
    const auto row = BindParts<RowParts>(Instantiate(rowTemplate, rows));
    row.card.Show(parties.At(index));
    row.placedNote.SetActive(isPlaced);
}

void PartyListPanelController::Open(const PartyEdits& parties) {
    auto& dialog = OpenDialog<PartyListPanelController>(content, DialogSizeType::LARGE);
    dialog.SetText(Localization::GetText(parties.IsQuestMode() ? Labels::KEY_PARTY_TXT_42 : Labels::KEY_PARTY_TXT_43));
    const auto parts = BindParts<Parts>(dialog.Front());
    for (int index = 0; index < parties.PartyCount(); ++index) AddRow(*parts.rows, parties, index);
    // The routine runs on the dialog, and `Open` returns without waiting for it.
    dialog.Start(dialog.AllowScrolling(parts.area));
}

Routine PartyListPanelController::AllowScrolling(Handle<ScrollArea> area) {
    // Vertical scrolling stays locked for the first 0.1 seconds.
    area->SetVertical(false);
    co_await Seconds(secondsBeforeScrolling);
    area->SetVertical(true);
}

} // namespace orvane
