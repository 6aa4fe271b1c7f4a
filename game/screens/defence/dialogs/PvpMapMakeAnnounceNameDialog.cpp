/*
 * Asks for a map name and decides with the converted text of the input field. What was typed
 * passes through NameFrom, which puts the default name in place of a blank one, so the caller
 * doesn't get a name of mere spaces as typed. The old name and the caution are for display only.
 */
#include "game/screens/defence/dialogs/PvpMapMakeAnnounceNameDialog.h"

#include "engine/base/Utf8.h"
#include "engine/ui/InputField.h"
#include "game/data/defence/AnnounceEditData.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/ui/ValueCheck.h"

namespace orvane {

namespace {

constexpr char announceNameTemplate[] = "PvpMapMakeAnnounceNameDialog";
// Includes the ideographic space U+3000. A \x escape takes in all the hex digits that follow it,
// so put nothing like a digit right after one.
constexpr std::u32string_view whiteSpace = U"\t\n\v\f\r \x85\xA0\u1680\u2000\u2001\u2002\u2003\u2004\u2005\u2006\u2007"
                                           U"\u2008\u2009\u200A\u2028\u2029\u202F\u205F\u3000";

struct NameParts {
    Part<Text> oldName{"OldMapNameText"};
    Part<Node> caution{"CautionText"};
    Part<InputField> field{"NameInputField"};
    Part<Button> yes{"YesButton"};
};

const auto pvpMapMakeAnnounceNameDialogCheck = PartsCheck::Of<NameParts>(Archives::pvpMapEdit, announceNameTemplate);

std::string NameFrom(std::string_view typed) {
    // Decoded first, because a wide space is several bytes in UTF-8 and a search by bytes would
    // match parts of other letters. Empty text also gives npos and so is blank.
    const bool isBlank = utf8::Decode(typed).find_first_not_of(whiteSpace) == std::u32string::npos;
    return ValueCheck::InputStringConvert(isBlank ? AnnounceEditData::defaultName : typed);
}

} // namespace

PvpMapMakeAnnounceNameDialog& PvpMapMakeAnnounceNameDialog::Create(std::string_view oldName, bool wasRefused) {
    auto& dialog = OpenDialog<PvpMapMakeAnnounceNameDialog>(announceNameTemplate, DialogSizeType::MEDIUM);
    dialog.SetContent(oldName, wasRefused);
    return dialog;
}

void PvpMapMakeAnnounceNameDialog::SetContent(std::string_view oldName, bool wasRefused) {
    const auto parts = BindParts<NameParts>(Front());
    SetText(Localization::GetText(Labels::KEY_DEFENSE_MAP_044));
    parts.oldName->SetText(oldName);
    parts.caution.SetActive(wasRefused);
    parts.field->SetPlaceholder(Localization::GetText(Labels::KEY_DEFENSE_MAP_048).PlainText());
    parts.field->SetCharacterLimit(CommonConstant::PVP_MAP_NAME_MAX);
    // The handle is copied into the lambda, as `parts` ends with this method.
    SetButtonEvent(*parts.yes, {this, [this, field = parts.field] { Decide(NameFrom(field->GetText())); }});
}

} // namespace orvane
