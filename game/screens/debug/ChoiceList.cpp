/*
 * Keeps a list of tappable lines, each a copy of the template's "Item" paired with its action. A
 * tap goes through `Choose`, which marks the line and then runs the action.
 */
#include "game/screens/debug/ChoiceList.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"

namespace orvane {

namespace {
const auto choiceListElement = ElementType::Behaviour<ChoiceList>("ChoiceList");
} // namespace

void ChoiceList::Add(const Markup& label, Callback<> onChosen) {
    Node& node = Part<Node>(GetNode(), "Item")->Copy(*Part<Node>(GetNode(), "Content"));
    node.SetActive(true);
    Part<Text>(node, "Item Label")->SetText(label);
    Button& button = node.GetOrAdd<Button>();
    button.SetInteractable(bool(onChosen));
    // `Count()` is read before the line is pushed, so it is the new line's own index.
    button.Clicked.Connect(this, [this, index = Count()] { Choose(index); });
    lines.push_back({node, std::move(onChosen)});
}

void ChoiceList::Clear() {
    for (const Line& line : std::exchange(lines, {})) line.node->Destroy();
}

void ChoiceList::Choose(int index) {
    // A copy, because the action may clear or extend the list while it runs.
    const Callback<> action = lines.at(index).onChosen;
    if (!action) return;
    Mark(index);
    action();
}

void ChoiceList::Mark(int index) {
    for (int line = 0; line < Count(); ++line) Part<Node>(*lines[line].node, "Item Checkmark").SetActive(line == index);
}

} // namespace orvane
