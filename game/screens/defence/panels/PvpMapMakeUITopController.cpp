/*
 * Passes the clicks of the title bar and footer on as signals and keeps the save button in step
 * with the unsaved changes. The state is read only in UpdateSaveButton, so an edit made while the
 * panel is open needs a call to it.
 */
#include "game/screens/defence/panels/PvpMapMakeUITopController.h"

#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/media/assets/Archives.h"

namespace orvane {

static const auto pvpMapMakeUITopCheck =
    PartsCheck::Of<PvpMapMakeUITopController::Parts>(Archives::pvpMapEdit, "PvpMapMake", "TopPanel");

void PvpMapMakeUITopController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.title->SetText(title);
    // Nothing in this class shows the toggle again.
    parts.mapTypeToggle.SetActive(false);

    parts.back->Clicked.Connect(this, [this] { BackClicked.Fire(); });
    parts.save->Clicked.Connect(this, [this] { SaveClicked.Fire(); });
    parts.create->Clicked.Connect(this, [this] { CreateClicked.Fire(); });
    parts.visualEdit->Clicked.Connect(this, [this] { VisualEditClicked.Fire(); });
    parts.stageEdit->Clicked.Connect(this, [this] { StageEditClicked.Fire(); });
}

void PvpMapMakeUITopController::Show() {
    GetNode().SetActive(true);
    // Changes may have come or gone since the panel was last shown.
    UpdateSaveButton();
}

void PvpMapMakeUITopController::UpdateSaveButton() {
    parts.save->SetInteractable(PvpMapMakeShareData::IsUpdate());
    parts.changeNotice.SetActive(PvpMapMakeShareData::IsUpdate());
}

} // namespace orvane
