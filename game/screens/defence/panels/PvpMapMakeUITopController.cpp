#include "game/screens/defence/panels/PvpMapMakeUITopController.h"

#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/media/assets/Archives.h"
#include "game/ui/InputLock.h"

namespace orvane {

static const auto pvpMapMakeUITopCheck =
    PartsCheck::Of<PvpMapMakeUITopController::Parts>(Archives::pvpMapEdit, "PvpMapMake", "TopPanel");

void PvpMapMakeUITopController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.title->SetText(title);
    parts.mapTypeToggle.SetActive(false);

    const auto reportLocked = [this](Button& button, Signal<>& signal) {
        button.Clicked.Connect(this, [&signal] {
            if (InputLock::Lock()) signal.Fire();
        });
    };
    reportLocked(*parts.back, BackClicked);
    reportLocked(*parts.save, SaveClicked);
    reportLocked(*parts.create, CreateClicked);
    parts.visualEdit->Clicked.Connect(this, [this] { VisualEditClicked.Fire(); });
    parts.stageEdit->Clicked.Connect(this, [this] { StageEditClicked.Fire(); });
}

void PvpMapMakeUITopController::Show() {
    GetNode().SetActive(true);
    UpdateSaveButton();
}

void PvpMapMakeUITopController::UpdateSaveButton() {
    parts.save->SetInteractable(PvpMapMakeShareData::IsUpdate());
    parts.changeNotice.SetActive(PvpMapMakeShareData::IsUpdate());
}

} // namespace orvane
