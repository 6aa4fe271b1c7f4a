/*
 * Opens a small dialog with a text field limited to the given number of characters, and answers
 * with the typed text when OK is pressed.
 */
#include "game/screens/coop/top/MultiInputIdDialog.h"

#include "engine/ui/InputField.h"
#include "game/media/assets/Archives.h"
#include "game/ui/Button.h"

namespace orvane {
namespace {

constexpr char templateName[] = "MultiInputIdDialog";

struct IdParts {
    Part<Button> ok{"OkButton"};
    Part<InputField> field{"InputField"};
};
const auto multiInputIdDialogCheck = PartsCheck::Of<IdParts>(Archives::multiTop, templateName);

} // namespace

MultiInputIdDialog& MultiInputIdDialog::Create(int digits) {
    return OpenDialog<MultiInputIdDialog>(templateName, DialogSizeType::SMALL, digits);
}

void MultiInputIdDialog::Initialize() {
    const auto parts = BindParts<IdParts>(Front());
    SetText("マルチバトルID入力");
    parts.field->SetCharacterLimit(digits);
    // The callback keeps its own copy of the field part, since parts ends with this method, and
    // reads the text only at the tap.
    SetButtonEvent(*parts.ok, {this, [this, field = parts.field] { Decide(field->GetText()); }});
}

} // namespace orvane
