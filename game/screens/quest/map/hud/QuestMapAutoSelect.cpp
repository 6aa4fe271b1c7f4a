/*
 * Runs the mode button and its fold-out list. A tap on the closed button only fires `Clicked`; the
 * owner then calls `Choose`, which unfolds the list, waits for a pick and folds it up again.
 * `choice` holds a value just during that wait, and that decides what a tap means.
 */
#include "game/screens/quest/map/hud/QuestMapAutoSelect.h"

#include "engine/ui/Text.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/ui/InputLock.h"

namespace orvane {

static const auto questMapAutoSelectCheck =
    PartsCheck::Of<QuestMapAutoSelect::Parts>(Archives::questMap, "QuestMapAutoSelect");

void QuestMapAutoSelect::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.options.SetActive(false);
    // One button, two meanings: with the list open it picks the mode already set, otherwise it
    // asks for the list.
    parts.current->Clicked.Connect(this, [this] { choice ? Pick(currentAutoType) : Clicked.Fire(); });
    // Each handler captures its own copy of the counter, so the three buttons stand for the values
    // 0, 1 and 2.
    for (int mode = 0; const Part<Button>& button : parts.modes)
        button->Clicked.Connect(this, [this, mode = MapAutoType(mode++)] { Pick(mode); });
}

Task<MapAutoType> QuestMapAutoSelect::Choose() {
    parts.options.SetActive(true);
    co_await PlayNamed(*parts.options, "start");
    const MapAutoType mode = co_await AwaitChoice();
    co_await PlayNamed(*parts.options, "end");
    parts.options.SetActive(false);
    InitAutoSelect(mode);
    co_return mode;
}

Task<MapAutoType> QuestMapAutoSelect::AwaitChoice() {
    // Lives only as long as this coroutine, so the permit covers the wait but neither of the
    // tweens in `Choose`.
    const InputPermit permit;
    const MapAutoType mode = co_await choice.emplace();
    choice.reset();
    co_return mode;
}

void QuestMapAutoSelect::Pick(MapAutoType mode) {
    if (choice) choice->Resolve(mode);
}

void QuestMapAutoSelect::InitAutoSelect(MapAutoType mode) {
    currentAutoType = mode;
    // The label is copied from the mode's own button, which keeps the two texts alike. `at` throws
    // for a value beyond the three modes.
    const Part<Text> label(parts.modes.at(std::to_underlying(mode)).GetNode(), "Text");
    Part<Text>(parts.current.GetNode(), "Text")->SetText(label->GetMarkup());
    parts.idle.SetActive(mode == MapAutoType::Manual); // It would show through the other.
    parts.running.SetActive(mode != MapAutoType::Manual);
}

void QuestMapAutoSelect::SetButtonsInteractable(bool value) {
    parts.current->SetInteractable(value);
    for (const Part<Button>& button : parts.modes) button->SetInteractable(value);
}

} // namespace orvane
