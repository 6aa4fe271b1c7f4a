/*
 * Fills one tray with either vignettes or grounds and reports what is picked. ShowVignette and
 * ShowBg both go through ShowTray, which resets the view and the selection before the list is
 * filled. A ground is fired at once through BgChosen, while a vignette is only kept for
 * GetSelectVignette.
 */
#include "game/screens/defence/panels/PvpMapMakeUIVisualController.h"

#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/data/master/MasterContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/defence/panels/PvpMapMakePictureList.h"

namespace orvane {

static const auto pvpMapMakeUIVisualCheck =
    PartsCheck::Of<PvpMapMakeUIVisualController::Parts>(Archives::pvpMapEdit, "PvpMapMake", "VisualEditPanel");

void PvpMapMakeUIVisualController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    list = parts.content->Add<PvpMapMakePictureList>(data);
    parts.bgEdit->Clicked.Connect(this, [this] { BgEditClicked.Fire(); });
    parts.vignetteEdit->Clicked.Connect(this, [this] { VignetteEditClicked.Fire(); });
    parts.viewMap->Clicked.Connect(this, [this] { ShowOnlyMap(true); });
    parts.viewAll->Clicked.Connect(this, [this] { ShowOnlyMap(false); });
}

void PvpMapMakeUIVisualController::ShowVignette() {
    ShowTray(false, PvpMapMakeShareData::MapData().vignette_list.size(),
             MasterContainer::GetMapVignetteMasterList().size());
    list->ShowVignettes({this, [this](const api::MapVignette& vignette) { currentVignette = vignette; }});
}

void PvpMapMakeUIVisualController::ShowBg() {
    const std::size_t count = PvpMapMakeShareData::MapData().bg_list.size();
    // Grounds are counted against themselves, so 3 of them read "3" and "/3"; vignettes are
    // counted against the whole master list.
    ShowTray(true, count, count);
    list->ShowBgs({this, [this](const api::MapBg& bg) { BgChosen.Fire(bg); }});
}

void PvpMapMakeUIVisualController::ShowTray(bool isBg, std::size_t owned, std::size_t total) {
    GetNode().SetActive(true);
    ShowOnlyMap(false);
    // A vignette picked earlier must not outlive a change of tray, or GetSelectVignette would
    // still return it.
    currentVignette.reset();
    parts.bgEdit.SetActive(!isBg);
    parts.vignetteEdit.SetActive(isBg);
    parts.owned->SetText(std::to_string(owned));
    parts.total->SetText(fmt::format("/{}", total));
}

void PvpMapMakeUIVisualController::ShowOnlyMap(bool onlyMap) {
    parts.tray.SetActive(!onlyMap);
    parts.viewMap.SetActive(!onlyMap);
    parts.viewAll.SetActive(onlyMap);
    // Fires on each call, so opening a tray also tells listeners that the map is no longer alone.
    OnlyMapToggled.Fire(onlyMap);
}

} // namespace orvane
