/*
 * Implements three layers: touch effects, a stack of dialogs and the tutorial's objects. The touch
 * layer is driven by updates, the other two by calls to show and hide. The dialog layer leaves its
 * upkeep to OnShapeChanged, which puts the mask and the layer's activity right after a change of
 * children. The tutorial layer has no such hook, and looks for its front object past the mask each
 * time.
 */
#include "game/ui/layers/Layers.h"

#include "engine/base/Clock.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"

#include <ranges>

namespace orvane {
namespace {

constexpr double continueEffectDelay = 0.1; // Seconds, both.
constexpr double tapEffectLife = 1;

} // namespace

void LayerTouch::OnCreate() {
    parts = BindParts<Parts>(GetNode());
}

void LayerTouch::OnUpdate() {
    if (Input::Touches().empty() || Input::Touches().front().synthetic) return;
    const Touch touch = Input::Touches().front();
    const Vec2 place = CanvasToLocal(*parts.effectParent, touch.position);

    if (touch.phase == TouchPhase::Began) {
        state = Proc::Press;
        pressTime = Clock::RealTime();
        Start(ShowTapEffect(place));
    } else if (touch.IsOver()) {
        state = Proc::None;
        parts.continueEffect.SetActive(false);
    }

    // Comes after the release check, so a touch that ends before the delay is up never starts the
    // sparks.
    if (state == Proc::Press && Clock::RealTime() >= pressTime + continueEffectDelay) {
        state = Proc::Continue;
        parts.continueEffect.SetActive(true);
        parts.continueEffect->Play();
    }
    if (state == Proc::Continue) parts.continueEffect.GetNode().SetLocalPosition(place);
}

Routine LayerTouch::ShowTapEffect(Vec2 place) {
    // A copy for each tap, so a second tap within the second does not cut the first effect short.
    const Handle<Node> effect = parts.tapEffect->Copy();
    effect->SetLocalPosition(place);
    effect->SetActive(true);
    co_await Seconds(tapEffectLife);
    effect->Destroy();
}

void LayerDialog::OnCreate() {
    parts = BindParts<Parts>(GetNode());
}

void LayerDialog::Show(Node& dialog) {
    // First, because a dialog that passed through an inactive layer would lose its routines.
    GetNode().Parent()->SetActive(true);
    dialog.SetParent(GetNode());
    dialog.MoveToFront();
}

void LayerDialog::Hide(Node& dialog) {
    if (dialog.Parent() == &GetNode() && &dialog != parts.mask.Get()) dialog.Destroy();
}

void LayerDialog::HideFront() {
    // The count leaves out the mask, and OnShapeChanged keeps the mask under the newest dialog, so
    // the last child is a dialog.
    if (Count() > 0) GetNode().Children().back()->Destroy();
}

void LayerDialog::HideAll() {
    while (Count() > 0) HideFront();
}

void LayerDialog::OnShapeChanged() {
    if (std::exchange(arranging, true)) return; // Moving the mask changes the shape too.
    // Three dialogs and the mask make four children: the mask goes to index 2, and the newest
    // dialog is at 3.
    parts.mask->SetSiblingIndex(Count() - 1);
    parts.mask.SetActive(Count() > 0);
    GetNode().Parent()->SetActive(Count() > 0);
    arranging = false;
}

void LayerTutorial::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    SetVisibleMask(false);
    GetNode().SetActive(true);
}

void LayerTutorial::Show(Node& object) {
    object.SetParent(Canvas());
    object.MoveToFront();
}

void LayerTutorial::Hide(Node& object) {
    if (object.Parent() == &Canvas() && &object != parts.mask.Get()) object.Destroy();
}

void LayerTutorial::HideFront() {
    if (Node* front = Front()) front->Destroy();
}

void LayerTutorial::HideAll() {
    while (Node* front = Front()) front->Destroy();
}

Node* LayerTutorial::Front() const {
    // Children run from back to front, hence the reverse. With only the mask left the result is
    // null, which ends HideAll.
    for (Node* child : Canvas().Children() | std::views::reverse)
        if (child != parts.mask.Get()) return child;
    return nullptr;
}

} // namespace orvane
