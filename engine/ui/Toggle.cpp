/*
 * Switches a toggle and keeps at most one on in a group. Taps, SetOn and SetOnSilently all meet in
 * Change, which finds the group's selected toggle through the member list that SetGroup maintains.
 */
#include "engine/ui/Toggle.h"

#include "engine/scene/ElementType.h"

namespace orvane {
namespace {

const auto toggleElement = ElementType::Part<Toggle>("Toggle");
const auto toggleGroupElement = ElementType::Behaviour<ToggleGroup>("ToggleGroup");

} // namespace

void Toggle::SetOn(bool value) {
    Change(value, true);
}

void Toggle::SetOnSilently(bool value) {
    Change(value, false);
}

void Toggle::SetGroup(Handle<ToggleGroup> value) {
    if (group) std::erase(group->members, Handle(this));
    group = value;
    if (!group) return;
    // Must come before this toggle joins the list: with no other one on, Selected would return
    // this one and it would switch itself off.
    if (on && group->Selected()) group->Selected()->SetOn(false);
    std::erase(group->members, nullptr);
    group->members.emplace_back(this);
}

void Toggle::Read(const Attributes& attributes) {
    TapArea::Read(attributes);
    on = attributes.Bool("on");
    onPart = GetNode().Find("On");
    offPart = GetNode().Find("Off");
    // Comes after `on` is read, as SetGroup uses it to decide whether another toggle must go off.
    SetGroup(attributes.Part<ToggleGroup>("group"));
}

void Toggle::OnCreate() {
    ShowState();
}

void Toggle::OnPointerClick(const PointerInfo& pointer) {
    // A tap can't empty a group that needs a choice, but Clicked still fires.
    const bool mustStayOn = on && group && !group->AllowsNone();
    if (IsInteractable() && !mustStayOn) SetOn(!on);
    TapArea::OnPointerClick(pointer);
}

void Toggle::Change(bool value, bool report) {
    if (value == on) return;
    // Looked up before `on` changes, or Selected might return this toggle itself.
    const Handle<Toggle> former = value && group ? group->Selected() : nullptr;
    on = value;
    ShowState();
    // Both toggles have their new state before either reports, so no listener sees two on.
    if (former) former->Change(false, report);
    if (report) Changed.Fire(value);
}

void Toggle::ShowState() {
    if (onPart) onPart->SetActive(on);
    if (offPart) offPart->SetActive(!on);
}

Handle<Toggle> ToggleGroup::Selected() const {
    for (const Handle<Toggle>& member : members)
        if (member && member->IsOn()) return member;
    return nullptr;
}

void ToggleGroup::Read(const Attributes& attributes) {
    allowsNone = attributes.Bool("allowNone");
}

} // namespace orvane
