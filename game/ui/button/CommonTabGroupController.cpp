#include "game/ui/button/CommonTabGroupController.h"

#include "engine/scene/ElementType.h"

namespace orvane {

namespace {
const auto commonTabGroupElement = ElementType::Behaviour<CommonTabGroupController>("TabGroup");
} // namespace

void CommonTabGroupController::Select(int index) {
    selectedIndex = index;
    for (int i = 0; i < std::ssize(tabs); ++i) {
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
