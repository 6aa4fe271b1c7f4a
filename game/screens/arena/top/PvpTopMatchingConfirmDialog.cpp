/*
 * Shows what an attack costs before the player agrees to it: one row of lamps for the points now,
 * and one for a point less. `Open` creates the dialog and fills it at once, and the two buttons
 * supply the answer. The points are only displayed here, not deducted.
 */
#include "game/screens/arena/top/PvpTopMatchingConfirmDialog.h"

#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/screens/arena/top/ChallengePointRow.h"
#include "game/server/CommonConstant.h"

namespace orvane {
namespace {

struct MatchingConfirmParts {
    Part<ChallengePointRow> now{"Now"};
    Part<ChallengePointRow> next{"Next"};
    Part<Button> yes{"Yes"};
    Part<Button> no{"No"};
};

const auto pvpTopMatchingConfirmDialogCheck =
    PartsCheck::Of<MatchingConfirmParts>(Archives::pvpTopDialogs, "BattleConfirmDialog");

} // namespace

PvpTopMatchingConfirmDialog& PvpTopMatchingConfirmDialog::Open(int points) {
    auto& dialog = OpenDialog<PvpTopMatchingConfirmDialog>("BattleConfirmDialog", DialogSizeType::SMALL);
    dialog.SetContent(points);
    return dialog;
}

void PvpTopMatchingConfirmDialog::SetContent(int points) {
    const auto parts = BindParts<MatchingConfirmParts>(Front());
    SetText(Localization::GetText(Labels::KEY_PVP_008));
    parts.now->Show(points, CommonConstant::PVP_POINT_MAX);
    // With 3 points this row lights two lamps. With 0 it gets -1, which lights none.
    parts.next->Show(points - 1, CommonConstant::PVP_POINT_MAX);
    SetAnswerButton(*parts.yes, DialogAnswer::Yes);
    SetAnswerButton(*parts.no, DialogAnswer::No);
}

} // namespace orvane
