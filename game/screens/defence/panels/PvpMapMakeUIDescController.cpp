/*
 * Shows the editor's header either with a line of advice or with the way back alone. Tips and text
 * outlast hiding, so the plain Show restores whichever form was used last.
 */
#include "game/screens/defence/panels/PvpMapMakeUIDescController.h"

#include "game/media/assets/Archives.h"

namespace orvane {

static const auto pvpMapMakeUIDescCheck =
    PartsCheck::Of<PvpMapMakeUIDescController::Parts>(Archives::pvpMapEdit, "PvpMapMake", "MapEditDescPanel");

void PvpMapMakeUIDescController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.back->Clicked.Connect(this, [this] { BackClicked.Fire(); });
}

void PvpMapMakeUIDescController::Show(const Markup& tip) {
    parts.text->SetText(tip);
    parts.tips.SetActive(true);
    Show();
}

void PvpMapMakeUIDescController::ShowOnlyBack() {
    parts.tips.SetActive(false);
    Show();
}

} // namespace orvane
