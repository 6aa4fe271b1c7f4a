/*
 * Builds the layers that lie over the scene from one template, and passes the static calls of
 * LayerController on to the component in charge of each. A single Layers object, made on first
 * use, holds the bound nodes and the handles to those components. Ordinary and error dialogs use
 * the same class on two canvases, while the cover, the waits and the illustration all go through
 * LayerLoading. The scope objects WaitingIndicator and WaitingPause are defined here too, because
 * they need the same loading layer.
 */
#include "game/ui/layers/LayerController.h"

#include "engine/data/AssetLibrary.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/framework/resource/Resource.h"
#include "game/ui/InputLock.h"
#include "game/ui/SlidingPanel.h"
#include "game/ui/layers/LayerLoading.h"
#include "game/ui/layers/Layers.h"
#include "game/ui/layers/LoadingIllust.h"
#include "game/ui/layers/WaitingIndicator.h"
#include "game/ui/layers/WaitingPause.h"

namespace orvane {

namespace {

// Paths start at the template's root. The menu is bound twice: the outer node is what ShowMenu
// switches on, and the canvas is the parent that menus are placed under.
struct LayerParts {
    Part<Node> menu{"Menu"};
    Part<Node> menuCanvas{"Menu/Canvas"};
    Part<Node> dialog{"Dialog/Canvas"};
    Part<Node> tutorial{"Tutorial"};
    Part<Node> loading{"Loading"};
    Part<Node> error{"ErrorDialog/Canvas"};
    Part<Node> touch{"Touch"};
};

constexpr const char* layerArchive = BuiltinAssets::archivePath.data();
constexpr auto layerTemplate = "GameLayer/Templates/GameLayer";
// The last argument is the node whose parts are checked. For the components added in Layers it has
// to agree with the path in LayerParts, so a renamed node must be changed in both places.
const auto layerChecks = {
    PartsCheck::Of<LayerParts>(layerArchive, layerTemplate),
    PartsCheck::Of<LayerDialog::Parts>(layerArchive, layerTemplate, "Dialog/Canvas"),
    PartsCheck::Of<LayerDialog::Parts>(layerArchive, layerTemplate, "ErrorDialog/Canvas"),
    PartsCheck::Of<LayerTutorial::Parts>(layerArchive, layerTemplate, "Tutorial"),
    PartsCheck::Of<LayerLoading::Parts>(layerArchive, layerTemplate, "Loading"),
    PartsCheck::Of<Loading::Parts>(layerArchive, layerTemplate, "Loading/Canvas/Load"),
    PartsCheck::Of<Waiting::Parts>(layerArchive, layerTemplate, "Loading/Canvas/Wait"),
    PartsCheck::Of<LayerTouch::Parts>(layerArchive, layerTemplate, "Touch"),
};

struct Layers {
    Layers() {
        // The archive has to be mounted before the template can be instantiated from it, and the
        // parts must be bound before components are added to them.
        AssetLibrary::MountPackaged(layerArchive);
        parts = BindParts<LayerParts>(Instantiate(layerTemplate, World::Current().Overlays()));
        dialog = parts.dialog->Add<LayerDialog>();
        loading = parts.loading->Add<LayerLoading>();
        error = parts.error->Add<LayerDialog>();
        tutorial = parts.tutorial->Add<LayerTutorial>();
        // No handle is kept, as none of the functions below speaks to the tap effect.
        parts.touch->Add<LayerTouch>();
    }

    LayerParts parts;
    // Handles can be tested, which the destructors of WaitingIndicator and WaitingPause rely on
    // when the loading layer is already gone.
    Handle<LayerDialog> dialog;
    Handle<LayerLoading> loading;
    Handle<LayerDialog> error;
    Handle<LayerTutorial> tutorial;
};

Layers& TheLayers() {
    return Service<Layers>();
}

} // namespace

void LayerController::Initialize() {
    // Called only for its side effect: the layers are made now instead of at the first use.
    TheLayers();
}

void LayerController::ShowDialog(Node& dialog) {
    TheLayers().dialog->Show(dialog);
}

void LayerController::HideDialog(Node& dialog) {
    TheLayers().dialog->Hide(dialog);
}

void LayerController::HideDialogFront() {
    TheLayers().dialog->HideFront();
}

void LayerController::HideAllDialog() {
    TheLayers().dialog->HideAll();
}

int LayerController::DialogCount() {
    return TheLayers().dialog->Count();
}

// Errors have a LayerDialog of their own, so hiding or counting ordinary dialogs leaves them out,
// and the reverse.
void LayerController::ShowErrorDialog(Node& dialog) {
    TheLayers().error->Show(dialog);
}

void LayerController::HideErrorDialog(Node& dialog) {
    TheLayers().error->Hide(dialog);
}

void LayerController::HideErrorDialogFront() {
    TheLayers().error->HideFront();
}

void LayerController::HideAllErrorDialog() {
    TheLayers().error->HideAll();
}

int LayerController::ErrorDialogCount() {
    return TheLayers().error->Count();
}

bool LayerController::IsPlayerFree() {
    // Both kinds of dialog count: one ordinary dialog and no error give 1 + 0 = 1, so the player
    // is not free.
    return !IsCovered() && !IsWaiting() && !InputLock::IsLock() && DialogCount() + ErrorDialogCount() == 0 &&
           Input::Touches().empty();
}

void LayerController::SceneFadeOut(bool finished) {
    TheLayers().loading->CloseCover(finished);
}

bool LayerController::IsSceneFadeOutFinish() {
    return TheLayers().loading->PollClosed();
}

void LayerController::SceneFadeIn(bool finished) {
    TheLayers().loading->OpenCover(finished);
}

bool LayerController::IsSceneFadeInFinish() {
    return TheLayers().loading->PollOpened();
}

bool LayerController::IsCovered() {
    return TheLayers().loading->IsCovered();
}

void LayerController::ShowWaiting() {
    TheLayers().loading->ShowWaiting();
}

void LayerController::HideWaiting() {
    TheLayers().loading->HideWaiting();
}

// The wait is tied to the object's lifetime, so an early return or an exception in the waiting
// code ends it as well.
WaitingIndicator::WaitingIndicator() {
    TheLayers().loading->BeginWait();
}

WaitingIndicator::~WaitingIndicator() {
    if (const Handle<LayerLoading> layer = TheLayers().loading) layer->EndWait(); // It may end before a routine.
}

WaitingPause::WaitingPause() {
    TheLayers().loading->PauseWaits();
}

WaitingPause::~WaitingPause() {
    // The layer is tested for the same reason as in ~WaitingIndicator.
    if (const Handle<LayerLoading> layer = TheLayers().loading) layer->ResumeWaits();
}

bool LayerController::IsWaiting() {
    return TheLayers().loading->IsWaiting();
}

void LayerController::ShowWaitingDialog(Node& dialog) {
    TheLayers().loading->ShowDialog(dialog);
}

void LayerController::HideWaitingDialog(Node& dialog) {
    TheLayers().loading->HideDialog(dialog);
}

void LayerController::InitLoadIllust(const Template& uiOrigin) {
    TheLayers().loading->InitLoadIllust(uiOrigin);
}

bool LayerController::IsIllustRead() {
    const auto illust = TheLayers().loading->Illust();
    // There may be no illustration, and then there is nothing to read. The setters below do
    // nothing in that case, so what they are given is not kept for later.
    return illust && illust->IsRead();
}

void LayerController::SetLoadingIllustNone() {
    if (const auto illust = TheLayers().loading->Illust()) illust->SetNone();
}

void LayerController::SetLoadingIllustSummary(SpritePtr picture, const Markup& text) {
    if (const auto illust = TheLayers().loading->Illust()) illust->SetSummary(std::move(picture), text);
}

void LayerController::SetLoadingIllustTips(const Markup& text) {
    if (const auto illust = TheLayers().loading->Illust()) illust->SetTips(text);
}

void LayerController::SetLoadingIllustAds(SpritePtr picture) {
    if (const auto illust = TheLayers().loading->Illust()) illust->SetAds(std::move(picture));
}

void LayerController::SetMenu(Node& menu) {
    menu.SetParent(*TheLayers().parts.menuCanvas);
}

void LayerController::ShowMenu(Node& menu) {
    // SetMenu alone does not switch the layer on, and neither HideMenu nor HideAllMenu switches it
    // off again.
    TheLayers().parts.menu.SetActive(true);
    SetMenu(menu);
    // A menu without a SlidingPanel is placed but has nothing to open; HideMenu likewise leaves it
    // as it is.
    if (const auto panel = menu.Get<SlidingPanel>()) panel->Open();
}

void LayerController::HideMenu(Node& menu) {
    if (const auto panel = menu.Get<SlidingPanel>()) panel->Close();
}

void LayerController::HideAllMenu() {
    // Works through the panels found below the canvas, so a menu that has no SlidingPanel stays
    // visible.
    for (const Handle<SlidingPanel>& panel : TheLayers().parts.menuCanvas->GetAllBelow<SlidingPanel>())
        panel->HideAtOnce();
}

void LayerController::ShowTutorial(Node& object) {
    TheLayers().tutorial->Show(object);
}

void LayerController::HideTutorial(Node& object) {
    TheLayers().tutorial->Hide(object);
}

void LayerController::HideTutorialFront() {
    TheLayers().tutorial->HideFront();
}

void LayerController::HideAllTutorial() {
    TheLayers().tutorial->HideAll();
}

void LayerController::SetTutorialVisibleMask(bool isVisible) {
    TheLayers().tutorial->SetVisibleMask(isVisible);
}

Node& LayerController::GetTutorialCanvas() {
    return TheLayers().tutorial->Canvas();
}

} // namespace orvane
