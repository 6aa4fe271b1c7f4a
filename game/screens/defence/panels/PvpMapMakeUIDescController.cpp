#include "game/screens/defence/panels/PvpMapMakeUIDescController.h"

#include "game/screens/defence/DefenceArchive.h"

namespace orvane {

static const auto pvpMapMakeUIDescCheck =
    PartsCheck::Of<PvpMapMakeUIDescController::Parts>(defenceArchive, defenceUiTemplate, "MapEditDescPanel");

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
