/*
 * Gives a dialog its main text, the bell beside it and its answer buttons. Buttons are found by
 * answer, and those absent from the content are left out of the wiring.
 */
#include "game/ui/dialog/MessageDialog.h"

#include "engine/ui/Image.h"
#include "engine/ui/ScrollArea.h"

namespace orvane {

namespace {

const char* ButtonName(DialogAnswer answer) {
    switch (answer) {
    case DialogAnswer::Ok: return "Front/OkButton";
    case DialogAnswer::Yes: return "Front/YesButton";
    case DialogAnswer::No: return "Front/NoButton";
    case DialogAnswer::Other: return "Front/NextButton";
    // The close button belongs to the frame, hence "Base" and not "Front".
    default: return "Base/CloseButton";
    }
}

} // namespace

void MessageDialog::SetText(const Caption& header, const Caption& mainText, bool isError) {
    SetText(header);
    SetMainText(mainText);
    ShowSpeaker(isError ? "dialog_bell_hurt" : "dialog_bell");
}

void MessageDialog::ShowSpeaker(std::string_view picture) {
    const Handle<Node> speaker = Front().Find("MainText/Speaker");
    // The speaker is optional; without one the text stands alone.
    if (!speaker) return;
    speaker->SetActive(true);
    Part<Image>(*speaker, "Picture")->SetSprite(picture);
    // Hides the speaker again once its parent is taller than "MainText".
    speaker->SetActive(speaker->Parent()->Size().y <= Front().Find("MainText")->Size().y);
}

Button& MessageDialog::GetButton(DialogAnswer answer) const {
    // The button must exist, unlike in `Initialize`, which tests for it.
    return *Part<Button>(GetNode(), ButtonName(answer));
}

void MessageDialog::Initialize() {
    for (const DialogAnswer answer : {DialogAnswer::Ok, DialogAnswer::Yes, DialogAnswer::No, DialogAnswer::Other})
        if (const Handle<Button> button = GetNode().Find<Button>(ButtonName(answer))) SetAnswerButton(*button, answer);
}

void MessageDialog::SetMainText(const Caption& text) {
    Part<Text>(Front(), "MainText/Text")->SetText(text);
    if (const Handle<ScrollArea> area = Front().Find<ScrollArea>("MainText")) {
        // Stopped first, so that leftover movement does not shift the position that each new text
        // starts from.
        area->StopMovement();
        area->SetVerticalPosition(1);
    }
}

} // namespace orvane
