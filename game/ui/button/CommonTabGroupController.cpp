/*
 * Wires tabs into a bar in which one choice excludes the others. An accepted click swaps the tab's
 * own look and fires `Chosen`; the group, listening with that tab's index, sets the look and
 * pressability of its tabs anew and then fires `Changed`. The tabs are gathered once, in
 * `OnCreate`, and their order there fixes the indices.
 */
#include "game/ui/button/CommonTabGroupController.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"

namespace orvane {
namespace {

const auto commonTabButtonElement = ElementType::Part<CommonTabButton>("Tab");

const auto commonTabGroupElement = ElementType::Behaviour<CommonTabGroupController>("TabGroup");

} // namespace

CommonTabButton::CommonTabButton() {
    SetEnableButtonAnimation(false);
    SetTextColorNoChangeInteractable(true);
}

void CommonTabButton::SetLabelText(const Caption& text) {
    Button::SetLabelText(text);
    if (const Handle<Text> other = GetNode().Find<Text>("Front/Text")) other->SetText(text);
}

bool CommonTabButton::IsSelected() const {
    return !Part<Node>(GetNode(), "Front")->IsActive();
}

void CommonTabButton::SetVisibleNoneSelect(bool visible) {
    Part<Node>(GetNode(), "Front").SetActive(visible);
    // A selected look that is larger than the other would peep out behind it.
    if (const Handle<Node> selectedLook = GetNode().Child("Selected")) selectedLook->SetOpacity(visible ? 0 : 1);
}

void CommonTabButton::OnClickAccepted() {
    // Toggles the look. In a group, `Select` then sets it once more by index.
    SetVisibleNoneSelect(IsSelected());
    Chosen.Fire();
}

void CommonTabGroupController::Select(int index) {
    // An index outside the list is stored as it is and leaves no tab selected and all of them
    // pressable.
    selectedIndex = index;
    for (int i = 0; i < std::ssize(tabs); ++i) {
        // A tab that is gone keeps its slot, so the indices of the others still hold.
        if (!tabs[i]) continue;
        tabs[i]->SetVisibleNoneSelect(i != index);
        tabs[i]->SetInteractable(i != index);
    }
}

void CommonTabGroupController::Read(const Attributes& attributes) {
    selectedIndex = attributes.Int("selected");
}

void CommonTabGroupController::OnCreate() {
    tabs = GetNode().GetAllBelow<CommonTabButton>();
    for (int i = 0; i < std::ssize(tabs); ++i) {
        tabs[i]->Chosen.Connect(this, [this, i] {
            Select(i);
            Changed.Fire(i);
        });
    }
    Select(selectedIndex);
}

} // namespace orvane
