#include "game/ui/button/ChangeButtonGroup.h"

#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"

namespace orvane {

namespace {
const auto changeButtonGroupElement = ElementType::Behaviour<ChangeButtonGroup>("ChangeButtonGroup");
} // namespace

void ChangeButtonGroup::Initialize() {
    group.clear();
    for (const Node* child : GetNode().Children()) {
        const Handle<ChangeButton> button = child->Get<ChangeButton>();
        if (!button) {
            Log::Warn("ChangeButtonGroup::constructor() - ChangeButtonではないオブジェクトが子になっています。");
            continue;
        }
        const auto choose = [this, index = static_cast<int>(group.size())](Button&) {
            SetSelectButton(index);
            onChange();
        };
        button->SetOnClickEvent(ChangeButton::ClickCallBack(), ChangeButton::ClickCallBack());
        button->SetOnClickEventAfterCallBack({this, choose});
        group.push_back(button);
    }
}

void ChangeButtonGroup::SetSelectButton(int index) {
    selected = index;
    for (int i = 0; i < std::ssize(group); ++i) {
        if (!group[i]) continue;
        group[i]->Change(i == index ? ChangeButton::ChangeType::TypeB : ChangeButton::ChangeType::TypeA);
        group[i]->SetTextColorNoChangeInteractable(!dimsChosen);
        group[i]->SetInteractable(i != index);
    }
}

void ChangeButtonGroup::Read(const Attributes& attributes) {
    dimsChosen = attributes.Bool("dims", dimsChosen);
    selected = attributes.Int("selected");
    selectsAtFirst = attributes.Has("selected");
}

void ChangeButtonGroup::OnCreate() {
    Initialize();
    if (selectsAtFirst) SetSelectButton(selected);
}

} // namespace orvane
