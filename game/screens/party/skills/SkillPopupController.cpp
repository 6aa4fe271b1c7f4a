/*
 * Fills the popup with one ability's name and text, moves it into place and plays its "Pop" tween
 * on every Open; a tap on its "ScreenTapAria" button switches the node off again.
 */
#include "game/screens/party/skills/SkillPopupController.h"

#include "game/framework/tween/NamedTweens.h"
#include "game/ui/Button.h"

namespace orvane {

void SkillPopupController::Open(Vec2 place, const Description& description) {
    GetNode().SetLocalPosition(place);
    GetNode().SetActive(true);
    name->SetText(description.name);
    text->SetText(description.text);
    PlayNamed(GetNode(), "Pop");
}

void SkillPopupController::OnCreate() {
    name = Part<Text>(GetNode(), "SkillName");
    text = Part<Text>(GetNode(), "TextAria");
    Part<Button>(GetNode(), "ScreenTapAria")->Clicked.Connect(this, [this] { ClosePopup(); });
}

} // namespace orvane
