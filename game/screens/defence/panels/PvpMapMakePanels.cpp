/*
 * Drives four panels of the map editor: title and footer, header line, announcement plate and
 * picture tray. Each binds its parts in OnCreate, which has to run before any other call, and
 * turns button clicks into signals for its owner. What they display is read from the shared model
 * at the moment of showing, so an owner that changes the map must ask for an update. Only the
 * announcement plate writes to the model itself, at the end of its chain of dialogs.
 */
#include "game/screens/defence/panels/PvpMapMakePanels.h"

#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/screens/defence/dialogs/PvpMapMakeAnnounceDialogs.h"
#include "game/screens/defence/panels/PvpMapMakePictureList.h"

namespace orvane {
namespace {

using Model = PvpMapMakeShareData;

// The paths in Parts are matched against this node of the archive's layout, so a node renamed
// there needs its path changed here too.
const auto pvpMapMakeUITopCheck =
    PartsCheck::Of<PvpMapMakeUITopController::Parts>(Archives::pvpMapEdit, "PvpMapMake", "TopPanel");
const auto pvpMapMakeUIDescCheck =
    PartsCheck::Of<PvpMapMakeUIDescController::Parts>(Archives::pvpMapEdit, "PvpMapMake", "MapEditDescPanel");
const auto pvpMapMakeUIAnnounceCheck =
    PartsCheck::Of<PvpMapMakeUIAnnounceController::Parts>(Archives::pvpMapEdit, "PvpMapMake", "MapAnnouncePanel");
const auto pvpMapMakeUIVisualCheck =
    PartsCheck::Of<PvpMapMakeUIVisualController::Parts>(Archives::pvpMapEdit, "PvpMapMake", "VisualEditPanel");

Markup OutOf(int used, int most) {
    return Format(Localization::GetText(Labels::KEY_DEFENSE_MAP_COMMON_001), used, most);
}

// Back and forth between the six slots and the list of words. Gives the data as it is afterwards.
Task<AnnounceEditData> EditComment(AnnounceEditData data) {
    // Must come before the loop, which shows the slot list of this copy of the data.
    data.MakeCommentSelectData();
    // Closing the slot dialog without an answer ends the loop and skips SaveCommentSelectData.
    while (const auto slot = co_await PvpMapMakeAnnounceCommentDialog::Create(data.commentSelectSlotList).Choose()) {
        // The same integer carries either a slot or the `confirmed` marker, so this test has to
        // come before the value is used as a slot.
        if (*slot == PvpMapMakeAnnounceCommentDialog::confirmed) {
            data.SaveCommentSelectData();
            break;
        }
        // Leaving the word list without a choice keeps the slot as it was and returns to the
        // slots.
        if (const auto word = co_await PvpMapMakeAnnounceCommentSelectDialog::Create(data.commentList).Choose())
            data.SetCommentSelect(*slot, *word);
    }
    co_return data;
}

} // namespace

void PvpMapMakeUITopController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.title->SetText(title);
    parts.mapTypeToggle.SetActive(false);

    parts.back->Clicked.Connect(this, [this] { BackClicked.Fire(); });
    parts.save->Clicked.Connect(this, [this] { SaveClicked.Fire(); });
    parts.create->Clicked.Connect(this, [this] { CreateClicked.Fire(); });
    parts.visualEdit->Clicked.Connect(this, [this] { VisualEditClicked.Fire(); });
    parts.stageEdit->Clicked.Connect(this, [this] { StageEditClicked.Fire(); });
}

void PvpMapMakeUITopController::Show() {
    GetNode().SetActive(true);
    UpdateSaveButton();
}

// Nothing here listens to the model: whoever changes or saves the map must call this, or button
// and notice keep their former state.
void PvpMapMakeUITopController::UpdateSaveButton() {
    parts.save->SetInteractable(Model::IsUpdate());
    parts.changeNotice.SetActive(Model::IsUpdate());
}

void PvpMapMakeUIDescController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.back->Clicked.Connect(this, [this] { BackClicked.Fire(); });
}

// Text and tips stay set after Hide, which switches off only the header. That is why Show without
// a tip can bring the same line back.
void PvpMapMakeUIDescController::Show(const Markup& tip) {
    parts.text->SetText(tip);
    parts.tips.SetActive(true);
    Show();
}

void PvpMapMakeUIDescController::ShowOnlyBack() {
    parts.tips.SetActive(false);
    Show();
}

void PvpMapMakeUIAnnounceController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.edit->Clicked.Connect(this, [this] { Start(Edit()); });
}

void PvpMapMakeUIAnnounceController::Show() {
    parts.block.SetActive(true);
    UpdateUI();
}

// Reads all four values afresh from the model. Parties and bonus power are shown as used and
// limit, such as 3 and 5, in the order the localized text expects.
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
    // The dialog is created again on each turn with the current draft, so it shows a name or
    // comment just edited. Closing it without an answer drops the draft, and Edited does not fire.
    while (const auto choice = co_await PvpMapMakeAnnounceDialog::Create(data).Choose()) {
        if (choice == EditMapName) {
            const auto name = co_await PvpMapMakeAnnounceNameDialog::Create(data.mapName, Model::IsSaveNg()).Choose();
            // An empty answer means the name dialog was left, and the draft keeps its name.
            if (name) data.mapName = *name;
        } else if (choice == EditMapComment) {
            data = co_await EditComment(data);
        } else {
            // Saving comes first, as UpdateUI reads the name back from the model, and listeners of
            // Edited then find the map already changed.
            Model::SaveAnnounceEditData(data);
            UpdateUI();
            co_return Edited.Fire();
        }
    }
}

void PvpMapMakeUIVisualController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    list = parts.content->Add<PvpMapMakePictureList>(data);
    parts.bgEdit->Clicked.Connect(this, [this] { BgEditClicked.Fire(); });
    parts.vignetteEdit->Clicked.Connect(this, [this] { VignetteEditClicked.Fire(); });
    parts.viewMap->Clicked.Connect(this, [this] { ShowOnlyMap(true); });
    parts.viewAll->Clicked.Connect(this, [this] { ShowOnlyMap(false); });
}

// The counts compare the map's vignettes with the whole master list: 12 of 40 reads "12" and
// "/40". A tap only stores the vignette, which the owner fetches through GetSelectVignette.
void PvpMapMakeUIVisualController::ShowVignette() {
    ShowTray(false, Model::MapData().vignette_list.size(), MasterContainer::GetMapVignetteMasterList().size());
    list->ShowVignettes({this, [this](const api::MapVignette& vignette) { currentVignette = vignette; }});
}

// Total equals owned here, since both are the length of the map's own list. Unlike a vignette, a
// tapped ground is reported at once.
void PvpMapMakeUIVisualController::ShowBg() {
    const std::size_t count = Model::MapData().bg_list.size();
    ShowTray(true, count, count);
    list->ShowBgs({this, [this](const api::MapBg& bg) { BgChosen.Fire(bg); }});
}

// Common start of both lists. It forgets the chosen vignette, so GetSelectVignette is empty until
// the next tap, and offers only the button that leads to the other list.
void PvpMapMakeUIVisualController::ShowTray(bool isBg, std::size_t owned, std::size_t total) {
    GetNode().SetActive(true);
    ShowOnlyMap(false);
    currentVignette.reset();
    parts.bgEdit.SetActive(!isBg);
    parts.vignetteEdit.SetActive(isBg);
    parts.owned->SetText(std::to_string(owned));
    parts.total->SetText(fmt::format("/{}", total));
}

// Fires on each call, even without a change, so opening a tray also tells listeners that the
// whole-map view is off.
void PvpMapMakeUIVisualController::ShowOnlyMap(bool onlyMap) {
    parts.tray.SetActive(!onlyMap);
    parts.viewMap.SetActive(!onlyMap);
    parts.viewAll.SetActive(onlyMap);
    OnlyMapToggled.Fire(onlyMap);
}

} // namespace orvane
