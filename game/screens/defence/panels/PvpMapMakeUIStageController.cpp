#include "game/screens/defence/panels/PvpMapMakeUIStageController.h"

#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/screens/defence/panels/PvpMapMakePictureList.h"
#include "game/screens/defence/panels/PvpMapMakeUIStageItemController.h"
#include "game/screens/defence/panels/PvpMapMakeUIStageStatusController.h"

namespace orvane {

namespace {

using Model = PvpMapMakeShareData;

const auto pvpMapMakeUIStageCheck =
    PartsCheck::Of<PvpMapMakeUIStageController::Parts>(Archives::pvpMapEdit, "PvpMapMake", "StageEditPanel");

// Why no party can be added to the map; empty when one can.
Markup ObstacleToAnotherParty() {
    const int placed = Model::GetCurrentNumParty();
    if (placed >= Model::MapData().sortie_party_max) return Markup("配置できるパーティ数の上限です。");
    if (placed >= std::ssize(Model::GetUserPartyList()))
        return Markup("配置していない遠征戦パーティがありません。\n編成でパーティを増やせます。");
    return {};
}

} // namespace

void PvpMapMakeUIStageController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    items = parts.items->Add<PvpMapMakeUIStageItemController>();
    status = parts.status->Add<PvpMapMakeUIStageStatusController>();
    vignetteList = parts.vignetteList->Add<PvpMapMakePictureList>(data);

    const auto pass = [this](Signal<>& from, Signal<>& to) { from.Connect(this, [&to] { to.Fire(); }); };
    pass(parts.entrust->Clicked, EntrustClicked);
    pass(parts.party->Clicked, PartyClicked);
    pass(parts.item->Clicked, ItemClicked);
    pass(parts.vignette->Clicked, VignetteClicked);
    pass(parts.itemDecision->Clicked, DecisionClicked);
    pass(parts.vignetteDecision->Clicked, DecisionClicked);
    pass(items->Changed, BuffsChanged);
}

void PvpMapMakeUIStageController::Hide() {
    parts.entrust.SetActive(false);
    for (const Part<Node>& panel : {parts.menu, parts.items, parts.vignettes, parts.status}) panel.SetActive(false);
}

void PvpMapMakeUIStageController::ShowVignette() {
    ShowSheet(*parts.vignettes);
    vignetteList->ShowVignettes({this, [this](const api::MapVignette& vignette) { VignetteChosen.Fire(vignette); }});
}

void PvpMapMakeUIStageController::ShowSheet(Node& sheet) {
    sheet.SetActive(true);
    parts.status.SetActive(true);
}

void PvpMapMakeUIStageController::SetStageInfo(const Shared<api::Stage>& stage, bool hasUndecidedChoice) {
    status->SetStageInfo(*stage);
    items->SetStageInfo(stage);
    const Markup obstacle = Model::PartyNoOn(*stage) > 0 ? Markup() : ObstacleToAnotherParty();
    parts.party->SetInteractable(obstacle.IsEmpty());
    parts.partyText->SetText(obstacle.IsEmpty() ? Localization::GetText(Labels::KEY_DEFENSE_MAP_025) : obstacle);
    parts.itemDecision->SetInteractable(hasUndecidedChoice);
    parts.vignetteDecision->SetInteractable(hasUndecidedChoice);
}

} // namespace orvane
