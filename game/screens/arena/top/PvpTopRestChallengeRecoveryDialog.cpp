/*
 * Puts the purchase of challenge points to the player as a yes-or-no question, with the price, the
 * refills left and the quartz held. `Open` creates the dialog and `SetContent` fills it from the
 * two numbers and the localized texts. Nothing is bought here; the dialog only yields the answer.
 */
#include "game/screens/arena/top/PvpTopRestChallengeRecoveryDialog.h"

#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"

namespace orvane {
namespace {

struct RecoveryParts {
    Part<Text> question{"DescLabel"};
    Part<Text> refillsLabel{"RestLabel"};
    Part<Text> refills{"RestNumText"};
    Part<Text> quartz{"QuartzText"};
    Part<Button> yes{"YesButton"};
    Part<Button> no{"NoButton"};
};

const auto pvpTopRestChallengeRecoveryDialogCheck =
    PartsCheck::Of<RecoveryParts>(Archives::pvpTopDialogs, "ReviveChallengeConfirmDialog");

} // namespace

PvpTopRestChallengeRecoveryDialog& PvpTopRestChallengeRecoveryDialog::Open(int refillsLeft, std::int64_t heldQuartz) {
    auto& dialog = OpenDialog<PvpTopRestChallengeRecoveryDialog>("ReviveChallengeConfirmDialog", DialogSizeType::SMALL);
    dialog.SetContent(refillsLeft, heldQuartz);
    return dialog;
}

void PvpTopRestChallengeRecoveryDialog::SetContent(int refillsLeft, std::int64_t heldQuartz) {
    const auto parts = BindParts<RecoveryParts>(Front());
    SetText(Localization::GetText(Labels::KEY_PVP_CHALLENGE_003));
    // The price comes from the shared constant and is put into the localized sentence, so the text
    // needs a placeholder for it.
    parts.question->SetText(Format(Localization::GetText(Labels::KEY_PVP_CHALLENGE_004),
                                   CommonConstant::PVP_REST_CHALLENGE_RECOVERY_PRICE));
    parts.refillsLabel->SetText(Localization::GetText(Labels::KEY_PVP_CHALLENGE_005));
    // The count of refills also goes through a localized pattern, while the quartz below is
    // written as bare digits. Both are only displayed and don't affect the buttons.
    parts.refills->SetText(Format(Localization::GetText(Labels::KEY_PVP_CHALLENGE_006), refillsLeft));
    parts.quartz->SetText(std::to_string(heldQuartz));
    SetAnswerButton(*parts.yes, DialogAnswer::Yes);
    SetAnswerButton(*parts.no, DialogAnswer::No);
}

} // namespace orvane
