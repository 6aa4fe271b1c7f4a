#include "game/screens/coop/top/MultiInputIdDialog.h"

#include "engine/ui/InputField.h"
#include "game/screens/coop/MultiTopArchives.h"
#include "game/ui/Button.h"

namespace orvane {
namespace {

constexpr char templateName[] = "MultiInputIdDialog";

struct IdParts {
    Part<Button> ok{"OkButton"};
    Part<InputField> field{"InputField"};
};
const auto check = PartsCheck::Of<IdParts>(MultiTopArchives::top, templateName);

} // namespace

Task<std::optional<std::string>> MultiInputIdDialog::Ask(int digits) {
    const Pending<std::string> typed;
    auto& dialog = OpenDialog<MultiInputIdDialog>(templateName, DialogSizeType::SMALL, digits, typed);
    if (co_await dialog.Answer() != DialogAnswer::Ok) co_return std::nullopt;
    co_return co_await typed;
}

void MultiInputIdDialog::Initialize() {
    const auto parts = BindParts<IdParts>(Front());
    SetText("マルチバトルID入力");
    parts.field->SetCharacterLimit(digits);
    SetAnswerButton(*parts.ok, DialogAnswer::Ok);
    SetOnAnswer(DialogAnswer::Ok, {this, [this, parts] { typed.Resolve(parts.field->GetText()); }});
}

} // namespace orvane
