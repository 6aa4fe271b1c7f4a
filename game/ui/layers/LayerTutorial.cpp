/*
 * Stacks objects on a canvas that also holds the mask, and removes them singly, from the top or
 * all at once, sparing the mask.
 */
#include "game/ui/layers/LayerTutorial.h"

#include <ranges>

namespace orvane {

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
    // From the top down. Nothing here keeps the mask at a fixed index, so it is skipped wherever
    // it turns up.
    for (Node* child : Canvas().Children() | std::views::reverse)
        if (child != parts.mask.Get()) return child;
    return nullptr;
}

} // namespace orvane
