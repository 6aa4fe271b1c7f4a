/*
 * Fills a scrolling list with one entry per vignette or ground of the map. Both ways in clear the
 * old entries first and then build each new one through the same helper, which ties a tap to the
 * caller's callback and a long press to the detail dialog. Descriptions come from the master data,
 * pictures from the data controller.
 */
#include "game/screens/defence/panels/PvpMapMakePictureList.h"

#include "engine/scene/Template.h"
#include "engine/ui/ScrollArea.h"
#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/data/master/MasterContainer.h"
#include "game/screens/defence/PvpMapMakeDataController.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

using DetailType = PvpMapMakeDetailDialog::DetailType;

constexpr char vignetteEntry[] = "PvpMapMakeVignetteContent";
constexpr char bgEntry[] = "PvpMapMakeBgContent";

// Takes either kind of master record; an id without one gets a dash.
std::string DescriptionOf(const auto& master) {
    return master ? master->description : "-";
}

} // namespace

void PvpMapMakePictureList::ShowVignettes(Callback<const api::MapVignette&> onChosen) {
    Clear();
    // Sorting works on a copy, so the map's own order stays untouched. Vignettes with equal file
    // names keep their relative order.
    std::vector<api::MapVignette> vignettes = PvpMapMakeShareData::MapData().vignette_list;
    std::ranges::stable_sort(vignettes, {}, &api::MapVignette::file_name);
    for (const api::MapVignette& vignette : vignettes)
        AddEntry(vignette.vignette_id,
                 {DetailType::Vignette, DescriptionOf(MasterContainer::GetMapVignetteMaster(vignette.vignette_id)),
                  data->PictureOf(vignette)},
                 [onChosen, vignette] { onChosen(vignette); });
}

void PvpMapMakePictureList::ShowBgs(Callback<const api::MapBg&> onChosen) {
    Clear();
    for (const api::MapBg& bg : PvpMapMakeShareData::MapData().bg_list)
        AddEntry(bg.bg_id,
                 {DetailType::Bg, DescriptionOf(MasterContainer::GetMapBgMaster(bg.bg_id)), data->PictureOf(bg)},
                 [onChosen, bg] { onChosen(bg); });
}

// Besides removing the entries, it returns to the start and stops any scrolling still under way,
// which would otherwise carry the new list along.
void PvpMapMakePictureList::Clear() {
    GetNode().DestroyChildren();
    GetNode().SetPosition({});
    if (const Handle<ScrollArea> area = GetNode().GetAbove<ScrollArea>()) area->StopMovement();
}

void PvpMapMakePictureList::AddEntry(int id, PvpMapMakeDetailDialog::Content detail, std::function<void()> onChosen) {
    const bool isBg = detail.type == DetailType::Bg;
    Node& entry = Instantiate(isBg ? bgEntry : vignetteEntry, GetNode());
    entry.SetName(fmt::format("Entry{}", id));
    // The spelling "Vinette" is the node's name in the template and must match it.
    ShowSprite(Part<Image>(entry, isBg ? "Bg" : "Vinette"), detail.picture);
    const Handle<Node> frame = Part<Node>(entry, isBg ? "BgSel" : "VinetteSel");

    Button& button = entry.GetOrAdd<Button>();
    button.SetOnLongClickEvent({this, [detail](Button&) { PvpMapMakeDetailDialog::Create(detail); }});
    button.Clicked.Connect(this, [this, frame, onChosen] {
        // The release of a long press is a click too.
        if (LayerController::DialogCount() > 0) return;
        // The old frame goes off before the new one comes on, so tapping the same entry twice
        // leaves its frame lit.
        if (shownFrame) shownFrame->SetActive(false);
        shownFrame = frame;
        if (shownFrame) shownFrame->SetActive(true);
        onChosen();
    });
}

} // namespace orvane
