/*
 * Leads the player from typing a year and month, through a confirmation, to a birth date in the
 * shared info, or shows a warning in the same template. Initialize binds the parts and starts with
 * the input form; the static openers for warnings switch the form right after Open. ReadInput
 * keeps a valid date in entered, and only the OK of the confirmation copies it to info. When the
 * fade-out finishes, the product list is reopened with that same info, and the player chooses a
 * product again.
 */
#include "game/waiting/quartz/QuartzPurchaseAgeDialog.h"

#include "engine/base/Ascii.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/waiting/quartz/QuartzProductDialog.h"

namespace orvane {
namespace {

constexpr char ageTemplate[] = "QuartzPurchaseAgeDialog";
constexpr int comingOfAge = 20;

const auto quartzPurchaseAgeDialogCheck =
    PartsCheck::Of<QuartzPurchaseAgeDialog::Parts>(Archives::quartzPurchase, ageTemplate);

// Expects the brackets in rising order of age, since the last one gives the age from which no
// limit applies. Brackets of 16 with 5000 and 20 with 20000 give "under 16, 5,000", "under 20,
// 20,000" and "20 and over, none". Without brackets that age is comingOfAge.
std::string LimitTable(const std::vector<api::PurchaseAgeLimit>& brackets) {
    std::string table;
    for (const api::PurchaseAgeLimit& bracket : brackets)
        table += fmt::format("■{}歳未満・・・月間 {}円まで。\n", bracket.age_limit_max,
                             fmt::group_digits(static_cast<unsigned>(std::max(bracket.amount_limit, 0))));
    const int freeFrom = brackets.empty() ? comingOfAge : brackets.back().age_limit_max;
    return table + fmt::format("■{}歳以上・・・課金制限なし。", freeFrom);
}

// The day is left at its default of 1, so the age shown counts from the first of the month, as it
// does for a typed date.
Markup WithBirth(Labels label, const BirthDate& birth) {
    return Format(Localization::GetText(label), birth.year, birth.month, BirthDate{birth.year, birth.month}.Age());
}

} // namespace

QuartzPurchaseAgeDialog& QuartzPurchaseAgeDialog::Open(Shared<QuartzPurchaseInfo> info) {
    return OpenDialog<QuartzPurchaseAgeDialog>(ageTemplate, DialogSizeType::LARGE, std::move(info));
}

void QuartzPurchaseAgeDialog::OpenLimitWarning(Shared<QuartzPurchaseInfo> info) {
    const Markup text = info->birth ? WithBirth(Labels::KEY_QUARTZSHOP_19, *info->birth) : Markup();
    Open(info).Warn(Localization::GetText(Labels::KEY_QUARTZSHOP_18), text);
}

void QuartzPurchaseAgeDialog::OpenError(Shared<QuartzPurchaseInfo> info, const std::string& message) {
    QuartzPurchaseAgeDialog& dialog = Open(std::move(info));
    dialog.Warn("エラー", message);
    // Initialize has filled in the limits, which have no bearing on this kind of refusal.
    dialog.parts.warningLimits->SetText("");
}

void QuartzPurchaseAgeDialog::Initialize() {
    parts = BindParts<Parts>(Front());
    SetText(Localization::GetText(Labels::KEY_QUARTZSHOP_10));
    parts.confirmLimits->SetText(LimitTable(info->ageLimitList));
    parts.warningLimits->SetText(LimitTable(info->ageLimitList));

    // Without a known birth date the fields start at the defaults of BirthDate, 2000 and 1.
    entered = info->birth.value_or(BirthDate());
    for (const auto& [field, number] : {std::pair{&*parts.year, entered.year}, {&*parts.month, entered.month}}) {
        field->SetFilter([](char32_t letter) { return ascii::IsDigit(letter) ? letter : U'\0'; });
        field->Changed.Connect(this, [this](const std::string&) { parts.inputError.SetActive(false); });
        field->SetText(std::to_string(number));
    }
    SetButtonEvent(*parts.ok, {this, [this] { OnButtonOk(); }});
    SetButtonEvent(*parts.cancel, {this, [this] { OnButtonCancel(); }});
    SetDialogType(DialogType::InputBirth);
}

void QuartzPurchaseAgeDialog::OnFadeOutFinish() {
    QuartzProductDialog::Reopen(info);
}

void QuartzPurchaseAgeDialog::SetDialogType(DialogType type) {
    dialogType = type;
    parts.inputPanel.SetActive(type == DialogType::InputBirth);
    parts.confirmPanel.SetActive(type == DialogType::Confirm);
    parts.warningPanel.SetActive(type == DialogType::Warning);
}

// Hiding the cancel button and moving OK to x 0 is not undone, so a dialog that warns must not go
// back to the other forms.
void QuartzPurchaseAgeDialog::Warn(const Caption& title, const Caption& text) {
    SetDialogType(DialogType::Warning);
    SetText(title);
    parts.warningText->SetText(text);
    parts.cancel.SetActive(false);
    Node& ok = parts.ok.GetNode();
    ok.SetPosition({0, ok.Position().y});
}

void QuartzPurchaseAgeDialog::OnButtonOk() {
    if (dialogType == DialogType::InputBirth) return ReadInput();
    if (dialogType == DialogType::Confirm) info->birth = entered;
    FadeOut(DialogAnswer::Ok);
}

void QuartzPurchaseAgeDialog::OnButtonCancel() {
    // Going back leaves the typed numbers in their fields to be corrected, and info is still
    // untouched.
    if (dialogType == DialogType::Confirm)
        SetDialogType(DialogType::InputBirth);
    else
        Close();
}

void QuartzPurchaseAgeDialog::ReadInput() {
    const auto date = BirthDate::FromInput(parts.year->GetText(), parts.month->GetText());
    // The message disappears at the next change in either field, through the handlers set in
    // Initialize.
    if (!date) return parts.inputError.SetActive(true);
    entered = *date;
    parts.confirmText->SetText(WithBirth(Labels::KEY_QUARTZSHOP_16, entered));
    SetDialogType(DialogType::Confirm);
}

} // namespace orvane
