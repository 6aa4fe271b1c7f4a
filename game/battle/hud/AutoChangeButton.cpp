/*
 * The switch opens two choices and closes them again, and tells its listeners of both. `isOpen`
 * changes before the tweens play, so it holds the intended state, not what is still visible. The
 * choices themselves stay active until the closing tween has ended.
 */
#include "game/battle/hud/AutoChangeButton.h"

#include "engine/scene/ElementType.h"
#include "game/framework/tween/NamedTweens.h"

namespace orvane {

namespace {

const auto autoChangeButtonElement = ElementType::Behaviour<AutoChangeButton>("AutoChangeButton");

} // namespace

void AutoChangeButton::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    ShowChoices(false);
    parts.current->Clicked.Connect(this, [this] { isOpen ? Close() : Open(); });
    parts.automatic->Clicked.Connect(this, [this] { Choose(true); });
    parts.manual->Clicked.Connect(this, [this] { Choose(false); });
}

// It takes the look of the choice that holds.
void AutoChangeButton::SetButton(bool isAuto) {
    parts.current->SetLabelText(isAuto ? "オート" : "手動");
    parts.current->SetButtonImage(isAuto ? "button_primary" : "button_secondary");
}

void AutoChangeButton::SetInteractable(bool value) {
    for (const Part<Button>& button : {parts.current, parts.automatic, parts.manual}) button->SetInteractable(value);
}

void AutoChangeButton::Open() {
    if (!mayOpen()) return;
    isOpen = true;
    ShowChoices(true);
    PlayNamed(GetNode(), "start");
    OpenChanged.Fire(true);
}

void AutoChangeButton::Close() {
    // Closing twice has no effect, so `OpenChanged` fires false once for each opening.
    if (!std::exchange(isOpen, false)) return;
    // The callback reads `isOpen` when the tween ends: if the switch was opened again meanwhile,
    // the choices stay.
    PlayNamed(GetNode(), "end", {this, [this] { ShowChoices(isOpen); }});
    OpenChanged.Fire(false);
}

void AutoChangeButton::Choose(bool isAuto) {
    // While the choices slide away they can still be pressed, but a second choice no longer
    // counts.
    if (!isOpen) return;
    SetButton(isAuto);
    Chosen.Fire(isAuto);
    Close();
}

void AutoChangeButton::ShowChoices(bool shown) {
    parts.automatic.SetActive(shown);
    parts.manual.SetActive(shown);
}

} // namespace orvane
