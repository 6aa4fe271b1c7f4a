#include "game/ui/layers/LayerDialog.h"

namespace orvane {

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
    if (Count() > 0) GetNode().Children().back()->Destroy();
}

void LayerDialog::HideAll() {
    while (Count() > 0) HideFront();
}

void LayerDialog::OnShapeChanged() {
    if (std::exchange(arranging, true)) return; // Moving the mask changes the shape too.
    parts.mask->SetSiblingIndex(Count() - 1);
    parts.mask.SetActive(Count() > 0);
    GetNode().Parent()->SetActive(Count() > 0);
    arranging = false;
}

} // namespace orvane
