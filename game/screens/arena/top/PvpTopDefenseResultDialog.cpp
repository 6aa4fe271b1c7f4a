/*
 * Shows one defence report in a small dialog. `Open` creates the dialog from its template and
 * passes the report to `SetContent`, which binds the named parts, writes the texts and makes the
 * OK button the answer. The report is only read and printed, so its sums must be complete before
 * `Open` is called.
 */
#include "game/screens/arena/top/PvpTopDefenseResultDialog.h"

#include "game/data/text/StringTable.h"
#include "game/media/assets/Archives.h"

namespace orvane {
namespace {

// The strings are paths inside the template "DefenseResultDialog", so a renamed node has to be
// renamed here as well.
struct DefenseResultParts {
    Part<Text> heldLabel{"DefenseSuccessText"};
    Part<Text> held{"DefenseSuccessNum"};
    Part<Text> pointsLabel{"GetPointText"};
    Part<Text> points{"GetPoint"};
    Part<Text> nice{"Ale1/Badge"};
    Part<Text> strong{"Ale2/Badge"};
    Part<Text> present{"AleText"};
    Part<Button> ok{"OkButton"};
};

const auto pvpTopDefenseResultDialogCheck =
    PartsCheck::Of<DefenseResultParts>(Archives::pvpTopDialogs, "DefenseResultDialog");

} // namespace

PvpTopDefenseResultDialog& PvpTopDefenseResultDialog::Open(const DefenseResultData& report, bool isLegend) {
    auto& dialog = OpenDialog<PvpTopDefenseResultDialog>("DefenseResultDialog", DialogSizeType::SMALL);
    dialog.SetContent(report, isLegend);
    return dialog;
}

void PvpTopDefenseResultDialog::SetContent(const DefenseResultData& report, bool isLegend) {
    const auto parts = BindParts<DefenseResultParts>(Front());
    using namespace StringTable;
    SetText(DialogTitleDefenseResult);
    parts.heldLabel->SetText(DialogTextDefenseSuccessText);
    parts.held->SetText(Format(DialogTextDefenseSuccessNumber, report.successNum));
    // `isLegend` changes the caption alone; the number beside it is written the same way in both
    // modes.
    parts.pointsLabel->SetText(isLegend ? DialogTextGetPointTextLegend : DialogTextGetPointTextNormal);
    parts.points->SetText(std::to_string(report.getPoint));
    parts.nice->SetText(Format(DialogTextGetPointTextMultiplier, report.niceYells));
    parts.strong->SetText(Format(DialogTextGetPointTextMultiplier, report.strongYells));
    parts.present->SetText(DialogTextDefenseResultAleText);
    parts.ok->SetLabelText(DialogTextOK);
    SetAnswerButton(*parts.ok, DialogAnswer::Ok);
}

} // namespace orvane
