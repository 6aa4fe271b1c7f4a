/*
 * Turns the panels' signals and the clicks on stages into changes of mode and edits of the model.
 * Enter is the one way from mode to mode: it hides every panel, shows those of the new mode and
 * refreshes their contents. ZoomIn picks the stage to edit and keeps a copy of it, Decide renews
 * that copy, and DropUndecided puts it back. ZoomOut lets go of the stage, so whatever works on
 * the selected stage may run only between the two zooms.
 */
#include "game/screens/defence/PvpMapMakeUIController.h"

#include "engine/draw/Camera.h"
#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/data/text/Localization.h"
#include "game/map/CommonMapController.h"
#include "game/media/assets/Archives.h"
#include "game/screens/defence/PvpMapMakeDataController.h"
#include "game/screens/defence/dialogs/PvpMapMakeDialogs.h"
#include "game/screens/defence/panels/PvpMapMakePanels.h"
#include "game/screens/defence/panels/PvpMapMakeUIStageController.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

using Model = PvpMapMakeShareData;
using enum PvpMapMakeUIController::UI;

constexpr int zoomSteps = 10;
constexpr float zoomedScale = 2;

const auto pvpMapMakeUICheck = PartsCheck::Of<PvpMapMakeUIController::Parts>(Archives::pvpMapEdit, "PvpMapMake");

// All that can be chosen on a zoomed stage, but for its party.
auto ChoicesOf(const api::Stage& stage) {
    // Each list must have an entry, and only the first is read. The bindings take both members of
    // that entry, the kind and its number.
    const auto [attribute, attributes] = stage.buff_attribute_list.front();
    const auto [item, items] = stage.buff_item_list.front();
    const auto [bonus, bonuses] = stage.buff_bonus_list.front();
    // HasUndecidedChoice compares these values, so a new kind of choice must be added here or it
    // will not be noticed. The party is left out because ChooseParty makes it count at once.
    return std::array{attribute, attributes, item, items, bonus, bonuses, stage.vignette_id};
}

// From one share of the zoom to another. At 1 the stages and roads are twice as large, and lie at `offset`.
Task<> Zoom(Handle<CommonMapController> map, Vec2 offset, float from, float to) {
    // Runs over 11 frames, both ends included, so the last one lands exactly on `to`. Zooming in,
    // step 5 gives a share of 0.5: the board is 1.5 times as large and has gone half of the
    // offset.
    for (int step = 0; step <= zoomSteps; ++step) {
        const float share = std::lerp(from, to, static_cast<float>(step) / zoomSteps);
        map->PlaceBoard(std::lerp(1.f, zoomedScale, share), offset * share);
        co_await NextFrame();
    }
}

} // namespace

void PvpMapMakeUIController::OnCreate() {
    // The panels' controllers are added to the bound nodes, so binding comes first.
    parts = BindParts<Parts>(GetNode());
    top = parts.top->Add<PvpMapMakeUITopController>(title);
    desc = parts.desc->Add<PvpMapMakeUIDescController>();
    announce = parts.announce->Add<PvpMapMakeUIAnnounceController>();
    visual = parts.visual->Add<PvpMapMakeUIVisualController>(data);
    stagePanel = parts.stage->Add<PvpMapMakeUIStageController>(data);
    ConnectMapPanels();
    ConnectStagePanel();
    HideAll();
    top->Show();
    announce->Show();
}

void PvpMapMakeUIController::ConnectMapPanels() {
    top->VisualEditClicked.Connect(this, [this] { Start(LoadAndEnter(VisualEditVignette)); });
    top->StageEditClicked.Connect(this, [this] { Enter(StageEditTop); });
    desc->BackClicked.Connect(this, [this] { OnClickDescBack(); });
    // An edit of the announcement changes what there is to save, so the save button is brought up
    // to date.
    announce->Edited.Connect(this, [this] { top->UpdateSaveButton(); });
    visual->BgEditClicked.Connect(this, [this] { Start(LoadAndEnter(VisualEditBg)); });
    visual->VignetteEditClicked.Connect(this, [this] { Start(LoadAndEnter(VisualEditVignette)); });
    visual->BgChosen.Connect(this, [this](const api::MapBg& bg) { Start(ChangeBg(bg)); });
    visual->OnlyMapToggled.Connect(this, [this](bool onlyMap) { onlyMap ? desc->Hide() : desc->Show(); });
}

void PvpMapMakeUIController::ConnectStagePanel() {
    stagePanel->EntrustClicked.Connect(this, [this] { FillAutomatically(); });
    stagePanel->PartyClicked.Connect(this, [this] { Start(ChooseParty()); });
    stagePanel->ItemClicked.Connect(this, [this] { Enter(StageEditItem); });
    stagePanel->VignetteClicked.Connect(this, [this] { Start(LoadAndEnter(StageEditVignette)); });
    stagePanel->BuffsChanged.Connect(this, [this] { UpdateStageItemInfo(); });
    // The choice is drawn and counted at once, but the update mark waits for Decide, as the player
    // may still go back.
    stagePanel->VignetteChosen.Connect(this, [this](const api::MapVignette& vignette) {
        data->ChangeVignette(*selectStage, vignette);
        UpdateStageItemInfo();
    });
    stagePanel->DecisionClicked.Connect(this, [this] { Decide(); });
}

// Modes

void PvpMapMakeUIController::Enter(UI next) {
    // Set before anything is shown, since IsOnStage below must answer for the new mode.
    mode = next;
    HideAll();
    switch (mode) {
    case Top: top->Show(); break;
    case VisualEditVignette:
        desc->Show(Localization::GetText(Labels::KEY_DEFENSE_MAP_010));
        visual->ShowVignette();
        break;
    case VisualEditBg:
        desc->Show(Localization::GetText(Labels::KEY_DEFENSE_MAP_012));
        visual->ShowBg();
        break;
    case StageEditTop:
        desc->Show(Localization::GetText(Labels::KEY_DEFENSE_MAP_020));
        stagePanel->ShowTop();
        break;
    case StageEditMenu: stagePanel->ShowMenu(); break;
    case StageEditItem: stagePanel->ShowItem(); break;
    case StageEditVignette: stagePanel->ShowVignette(); break;
    }
    // The zoomed modes show no description in the switch, yet still need the way back. IsOnStage
    // goes by the order of the enum, so a new zoomed mode must stand after StageEditMenu.
    if (IsOnStage()) desc->ShowOnlyBack();
    if (mode != VisualEditVignette && mode != VisualEditBg) announce->Show();
    UpdateStageItemInfo();
}

// For the modes that list pictures.
Routine PvpMapMakeUIController::LoadAndEnter(UI next) {
    // Input is held while loading, so that a second click cannot start another change of mode. The
    // mode is entered last, when its pictures can be shown.
    const InputHold hold;
    co_await ShowWaitingFor(next == VisualEditBg ? data->LoadThumbnails() : data->LoadVignettes());
    Enter(next);
}

void PvpMapMakeUIController::HideAll() {
    top->Hide();
    desc->Hide();
    announce->Hide();
    visual->Hide();
    stagePanel->Hide();
}

void PvpMapMakeUIController::OnClickDescBack() {
    // Both visual modes and StageEditTop lead to the top, the stage's menu leads back to the whole
    // map, and the item and vignette lists lead to the menu, undoing what was not decided.
    if (!IsOnStage()) {
        ReturnToTop();
    } else if (mode == StageEditMenu) {
        Start(ZoomOut());
    } else {
        DropUndecided();
        Enter(StageEditMenu);
    }
}

// A map on which no party can hold the boss stage must not keep the player here.
void PvpMapMakeUIController::ReturnToTop() {
    // With a boss stage and at least one party, the boss stage must be held before the player gets
    // back to the top. Without either, the way is free.
    const bool canBeHeld = data->MapController().GetStageBoss() && !Model::GetUserPartyList().empty();
    if (Model::IsSetBossParty() || !canBeHeld) return Enter(Top);
    ShowNotice({.title = Localization::GetText(Labels::KEY_DEFENSE_MAP_021),
                .text = Localization::GetText(Labels::KEY_DEFENSE_MAP_022)});
}

// The whole map

void PvpMapMakeUIController::OnClickStage(CommonMapStage& stage) {
    // Stage clicks come through the map's gesture, so the lock is checked here. It also covers the
    // frames of a zoom, during which the mode is still the old one.
    if (InputLock::IsLock()) return;
    if (mode == StageEditTop) Start(ZoomIn(stage));
    if (mode != VisualEditVignette || !visual->GetSelectVignette()) return;
    data->ChangeVignette(stage, *visual->GetSelectVignette());
    // On the whole map there is no decision to wait for, so the change counts as unsaved at once.
    Model::SetUpdate(true);
}

// By value, because the signal's reference need not last through the loading.
Routine PvpMapMakeUIController::ChangeBg(api::MapBg bg) {
    const InputHold hold;
    co_await ShowWaitingFor(data->ChangeBg(bg));
    Model::SetUpdate(true);
}

void PvpMapMakeUIController::FillAutomatically() {
    Model::SetEntrust();
    Model::SetUpdate(true);
    // The filling may touch any stage, so all of them are redrawn.
    data->RefreshAllStages();
    UpdateStageItemInfo();
}

// One stage

Routine PvpMapMakeUIController::ZoomIn(Handle<CommonMapStage> stage) {
    const InputHold hold;
    HideAll();
    data->ToggleAllStageBuff(false);
    data->MapController().ShowStageSelectMark(stage);
    selectStage = stage;
    // Taken before any choice can be made, and before Enter, which compares the stage with it.
    backup = {stage->Info(), stage->VignetteSprite()};

    const Vec2 centre = CanvasToLocal(data->MapController().Bg(), LocalToCanvas(*parts.stageCenter));
    // Enlarging moves the stage to twice its position, and the offset makes up the rest. With the
    // centre at (0, 100) and a stage at (150, -40), the offset is (-300, 180): the stage goes to
    // (300, -80) and lands on (0, 100).
    zoomOffset = centre - stage->Position() * zoomedScale;
    co_await Zoom(data->MapController(), zoomOffset, 0, 1);
    Enter(StageEditMenu);
}

Routine PvpMapMakeUIController::ZoomOut() {
    const InputHold hold;
    HideAll();
    data->MapController().ShowStageSelectMark(nullptr);
    co_await Zoom(data->MapController(), zoomOffset, 1, 0);
    // The buff marks were hidden during the zoom and are redrawn before they show again. The
    // exchange also empties selectStage, so that Enter leaves the stage panel alone.
    data->SetStageBuffs(*std::exchange(selectStage, nullptr));
    data->ToggleAllStageBuff(true);
    Enter(StageEditTop);
}

Routine PvpMapMakeUIController::ChooseParty() {
    const int before = Model::PartyNoOn(selectStage->Info());
    const std::optional<int> partyNo = co_await PvpMapMakeSortieDialog::Create(before).Choose();
    // Closing the dialog without a choice changes nothing.
    if (!partyNo) co_return;
    Model::SetStagePvpParty(selectStage->Info(), *partyNo);
    Model::SetUpdate(true);
    // The copy takes in the new party, so going back later does not undo it.
    backup.record = selectStage->Info();
    data->SetStageUnit(*selectStage);
    UpdateStageItemInfo();
}

bool PvpMapMakeUIController::HasUndecidedChoice() const {
    return ChoicesOf(selectStage->Info()) != ChoicesOf(backup.record);
}

void PvpMapMakeUIController::Decide() {
    // Must compare before the copy is renewed, or there would never be a difference. Deciding on
    // unchanged values leaves the update mark as it was.
    if (HasUndecidedChoice()) Model::SetUpdate(true);
    backup = {selectStage->Info(), selectStage->VignetteSprite()};
    data->SetStageAttr(*selectStage);
    UpdateStageItemInfo();
}

void PvpMapMakeUIController::DropUndecided() {
    // The record and the picture go back together, since ChangeVignette changed both.
    selectStage->Info() = backup.record;
    selectStage->SetStageVignetteSprite(backup.vignette);
}

void PvpMapMakeUIController::UpdateStageItemInfo() {
    announce->UpdateUI();
    // Outside a zoom there is no stage to describe, and HasUndecidedChoice would have nothing to
    // compare.
    if (selectStage) stagePanel->SetStageInfo(Model::GetStageInfo(selectStage->Id()), HasUndecidedChoice());
}

} // namespace orvane
