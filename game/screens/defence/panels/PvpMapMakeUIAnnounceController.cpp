/*
 * Shows the map's name, total power and used limits, and runs the dialogs that edit name and
 * comment. A click on the edit button starts a coroutine that holds a draft and passes it from
 * dialog to dialog. Confirming writes the draft to the model, refreshes the plate and fires
 * Edited, in that order.
 */
#include "game/screens/defence/panels/PvpMapMakeUIAnnounceController.h"

#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/screens/defence/dialogs/PvpMapMakeAnnounceCommentDialog.h"
#include "game/screens/defence/dialogs/PvpMapMakeAnnounceCommentSelectDialog.h"
#include "game/screens/defence/dialogs/PvpMapMakeAnnounceDialog.h"
#include "game/screens/defence/dialogs/PvpMapMakeAnnounceNameDialog.h"

namespace orvane {

namespace {

using Model = PvpMapMakeShareData;

const auto pvpMapMakeUIAnnounceCheck =
    PartsCheck::Of<PvpMapMakeUIAnnounceController::Parts>(Archives::pvpMapEdit, "PvpMapMake", "MapAnnouncePanel");

Markup OutOf(int used, int most) {
    return Format(Localization::GetText(Labels::KEY_DEFENSE_MAP_COMMON_001), used, most);
}

// Back and forth between the six slots and the list of words. Gives the data as it is afterwards.
Task<AnnounceEditData> EditComment(AnnounceEditData data) {
    // Prepares the slots and words that the two dialogs below are given.
    data.MakeCommentSelectData();
    while (const auto slot = co_await PvpMapMakeAnnounceCommentDialog::Create(data.commentSelectSlotList).Choose()) {
        // `confirmed` shares its type with the slot numbers, so it is sorted out before
        // SetCommentSelect could take it for a slot.
        if (*slot == PvpMapMakeAnnounceCommentDialog::confirmed) {
            data.SaveCommentSelectData();
            break;
        }
        // With no word chosen, the slot is left alone and the slot dialog opens again.
        if (const auto word = co_await PvpMapMakeAnnounceCommentSelectDialog::Create(data.commentList).Choose())
            data.SetCommentSelect(*slot, *word);
    }
    co_return data;
}

} // namespace

void PvpMapMakeUIAnnounceController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.edit->Clicked.Connect(this, [this] { Start(Edit()); });
}

void PvpMapMakeUIAnnounceController::Show() {
    parts.block.SetActive(true);
    UpdateUI();
}

// Has to be called again after a change to parties or bonus power, because the plate does not
// follow the model by itself.
void PvpMapMakeUIAnnounceController::UpdateUI() {
    parts.name->SetText(Model::MapData().map_name);
    parts.totalPower->SetText(std::to_string(Model::GetPvpMapTotalPower()));
    parts.parties->SetText(OutOf(Model::GetCurrentNumParty(), Model::MapData().sortie_party_max));
    parts.bonusPower->SetText(OutOf(Model::GetCurrentNumBonusPower(), Model::GetMaxNumBonusPower()));
}

// Nothing reaches the map until the first dialog is confirmed.
Routine PvpMapMakeUIAnnounceController::Edit() {
    using enum PvpMapMakeAnnounceChoice;
    AnnounceEditData data = Model::GetAnnounceEditData();
    // An empty answer leaves the loop with the draft unsaved and no signal sent.
    while (const auto choice = co_await PvpMapMakeAnnounceDialog::Create(data).Choose()) {
        if (choice == EditMapName) {
            const auto name = co_await PvpMapMakeAnnounceNameDialog::Create(data.mapName, Model::IsSaveNg()).Choose();
            if (name) data.mapName = *name;
        } else if (choice == EditMapComment) {
            // The draft is replaced by what comes back, including when the slot dialog was closed
            // without confirming.
            data = co_await EditComment(data);
        } else {
            Model::SaveAnnounceEditData(data);
            UpdateUI();
            co_return Edited.Fire();
        }
    }
}

} // namespace orvane
