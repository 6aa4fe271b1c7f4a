/*
 * Gives buttons two looks and joins the buttons directly under a node into a choice of one. A
 * click first switches the button itself; its `afterChange` callback then has the group set the
 * looks of its buttons again and fire `onChange`. The chosen button shows look B and takes no
 * clicks until another is chosen.
 */
#include "game/ui/button/ChangeButtonGroup.h"

#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/Text.h"

namespace orvane {
namespace {

const auto changeButtonElement = ElementType::Part<ChangeButton>("ChangeButton");

const auto changeButtonGroupElement = ElementType::Behaviour<ChangeButtonGroup>("ChangeButtonGroup");

} // namespace

void ChangeButton::SetOnClickEvent(ClickCallBack a, ClickCallBack b) {
    looks[0].click = std::move(a);
    looks[1].click = std::move(b);
}

void ChangeButton::SetButtonImage(SpritePtr a, SpritePtr b) {
    looks[0].image = std::move(a);
    looks[1].image = std::move(b);
    Change(current);
}

void ChangeButton::SetLabelText(const Caption& a, const Caption& b) {
    looks[0].label = a;
    looks[1].label = b;
    Change(current);
}

void ChangeButton::Change(ChangeType type) {
    current = type;
    const Look& look = CurrentLook();
    if (look.image) SetButtonImage(look.image);
    if (look.label) SetLabelText(*look.label);
    if (const Handle<Text> text = FindLabel(); text && look.labelColor) Recolor(*text, *look.labelColor);
}

void ChangeButton::Read(const Attributes& attributes) {
    Button::Read(attributes);
    switches = attributes.Bool("switches", switches);
    for (Look& look : looks) {
        const std::string which = &look == &looks[0] ? "A" : "B";
        look.image = Sprite::Named(attributes.String("sprite" + which));
        if (attributes.Has("label" + which)) look.label = Markup(attributes.String("label" + which));
        if (attributes.Has("labelColor" + which)) look.labelColor = attributes.GetColor("labelColor" + which);
    }
    Change(current);
}

void ChangeButton::OnClickAccepted() {
    CurrentLook().click(*this);
    // A button that does not switch never gets to `afterChange`, so within a group a click on it
    // chooses nothing.
    if (!switches || IsDestroyed()) return;
    Change(current == ChangeType::TypeA ? ChangeType::TypeB : ChangeType::TypeA);
    afterChange(*this);
}

void ChangeButtonGroup::Initialize() {
    group.clear();
    for (const Node* child : GetNode().Children()) {
        const Handle<ChangeButton> button = child->Get<ChangeButton>();
        if (!button) {
            Log::Warn("ChangeButtonGroup::constructor() - ChangeButtonではないオブジェクトが子になっています。");
            continue;
        }
        // The index is the number of buttons gathered so far, so children of another kind take no
        // number: button, text, button gives 0 and 1.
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
        // An entry whose button is gone keeps its place, so the indexes held by the other
        // callbacks stay right.
        if (!group[i]) continue;
        group[i]->Change(i == index ? ChangeButton::ChangeType::TypeB : ChangeButton::ChangeType::TypeA);
        group[i]->SetTextColorNoChangeInteractable(!dimsChosen);
        // With index 1 of three, buttons 0 and 2 accept clicks and 1 does not. An index outside
        // the group, such as -1, leaves none chosen.
        group[i]->SetInteractable(i != index);
    }
}

void ChangeButtonGroup::Read(const Attributes& attributes) {
    dimsChosen = attributes.Bool("dims", dimsChosen);
    selected = attributes.Int("selected");
    // Tells a choice of 0 from no choice at all.
    selectsAtFirst = attributes.Has("selected");
}

void ChangeButtonGroup::OnCreate() {
    // The buttons must be gathered first, because a selection reaches only those already in
    // `group`. This first selection does not fire `onChange`.
    Initialize();
    if (selectsAtFirst) SetSelectButton(selected);
}

} // namespace orvane
