/*
 * Lets the player pick a base map from pages of buttons, with a preview of the selected one. A
 * page turn makes the new buttons through MakeGroupPage, which selects the first map; a tap calls
 * Select directly. Both run inside FadeThrough, except for the first page. selectedMapId is what
 * ties them together: Select sets it before loading and checks it afterwards, and the decision
 * button gives it back.
 */
#include "game/screens/defence/dialogs/PvpMapMakeSelectMapDialog.h"

#include "game/data/text/Localization.h"
#include "game/framework/resource/CacheControl.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/ui/InputLock.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

constexpr char selectMapTemplate[] = "PvpMapMakeSelectMapDialog";
constexpr int fadeSteps = 10;

const auto pvpMapMakeSelectMapDialogCheck =
    PartsCheck::Of<PvpMapMakeSelectMapDialog::Parts>(Archives::pvpMapEdit, selectMapTemplate);

// Opacity moves by a tenth of the way each frame, so the time it takes depends on the frame rate.
// From 0 to 1, step 4 gives 0.4, and step 10 gives exactly 1.
Task<> Fade(Handle<Node> node, float from, float to) {
    for (int step = 0; step <= fadeSteps; ++step) {
        node->SetOpacity(std::lerp(from, to, static_cast<float>(step) / fadeSteps));
        co_await NextFrame();
    }
}

} // namespace

PvpMapMakeSelectMapDialog& PvpMapMakeSelectMapDialog::Create(std::vector<api::PvpMapGroup> groups) {
    // The groups are moved into the constructor, so they are in place before Initialize counts the
    // pages.
    return OpenDialog<PvpMapMakeSelectMapDialog>(selectMapTemplate, DialogSizeType::LARGE, std::move(groups));
}

void PvpMapMakeSelectMapDialog::Initialize() {
    parts = BindParts<Parts>(Front());
    SetText(Localization::GetText(Labels::KEY_DEFENSE_MAP_005));
    SetButtonEvent(*parts.decision, {this, [this] { Decide(selectedMapId); }});
    parts.pager->SetPages(static_cast<int>(groups.size()));
    parts.pager->Turned.Connect(this, [this](int page) { Start(FadeThrough(parts.page, MakeGroupPage(page))); });
    Start(MakeGroupPage(0));
}

// The group's first map is selected. Without one there is nothing to decide.
Task<> PvpMapMakeSelectMapDialog::MakeGroupPage(int page) {
    // Takes the old buttons out of the member first, so that it is empty and ready for the new
    // page.
    for (const MapButton& button : std::exchange(buttons, {})) button.node->Destroy();
    const api::PvpMapGroup group = page < std::ssize(groups) ? groups[page] : api::PvpMapGroup();
    parts.stageCount->SetText(Format(Localization::GetText(Labels::KEY_DEFENSE_MAP_006), group.stage_num));
    // With no maps, Select isn't called and selectedMapId keeps its old value, which must not be
    // given as the answer.
    parts.decision->SetInteractable(!group.pvp_map_list.empty());
    ShowSprite(parts.preview, SpritePtr());

    for (const api::PvpMapEntry& entry : group.pvp_map_list) {
        Node& node = parts.button->Copy();
        node.SetActive(true);
        buttons.push_back({entry, node});
        // `mapId` is a copy, since `entry` refers to a local group that doesn't live until the
        // click.
        Part<Button>(node, "MapButton")->Clicked.Connect(this, [this, mapId = entry.map_id] {
            if (mapId != selectedMapId) Start(FadeThrough(parts.preview.GetNode(), Select(mapId)));
        });
    }
    if (!buttons.empty()) co_await Select(buttons.front().entry.map_id);
}

Task<> PvpMapMakeSelectMapDialog::Select(int mapId) {
    // Set before the wait below, so that an earlier call still loading can see that it has been
    // overtaken.
    selectedMapId = mapId;
    for (const auto& [entry, node] : buttons) {
        const bool isSelected = entry.map_id == mapId;
        const Part<Button> button(*node, "MapButton");
        button->SetButtonImage(isSelected ? "cmntabbtn_70_on" : "cmntabbtn_70_off");
        button->SetLabelText(Format(
            Markup(isSelected ? "<color=#FFFFFFFF>{0}</color>" : "<color=#323C46FF>{0}</color>"), entry.map_name));
    }
    // The first load has recorded every published archive. To ask for another would only fail, again and again.
    const std::string path = Archives::PvpBase(mapId);
    LoadedAssets loaded;
    if (CacheControl::Instance().VersionOf(path) > 0) loaded = co_await AppAssetManager::Load(path);
    // If map 3 was asked for and map 8 selected meanwhile, the call for 3 drops its archive here
    // and leaves the preview to the call for 8.
    if (mapId != selectedMapId) co_return;
    // The member replaces the former archive only now, when the new one is there to be shown.
    previewArchive = std::move(loaded);
    ShowSprite(parts.preview, previewArchive.Get<Sprite>(fmt::format("pvp_base_{}", mapId)));
}

// The node is out of sight while it changes, and no button acts meanwhile. A dialog on its way out would leave the
// indicator behind.
Routine PvpMapMakeSelectMapDialog::FadeThrough(Handle<Node> node, Task<> change) {
    if (!IsRun()) co_return;
    // Lasts until the coroutine ends, so input is held through both fades and the load between
    // them.
    const InputHold hold;
    LayerController::ShowWaiting();
    co_await Fade(node, 1, 0);
    co_await change;
    co_await Fade(node, 0, 1);
    LayerController::HideWaiting();
}

} // namespace orvane
