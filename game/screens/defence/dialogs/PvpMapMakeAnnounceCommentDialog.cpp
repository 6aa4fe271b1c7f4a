/*
 * Opens a dialog in which the player picks one of the numbered comment slots, or confirms or
 * declines. Create fills the buttons from the given slots before it hands the dialog back.
 */
#include "game/screens/defence/dialogs/PvpMapMakeAnnounceCommentDialog.h"

#include "game/data/defence/AnnounceEditData.h"
#include "game/data/text/Localization.h"
#include "game/server/CommonConstant.h"

namespace orvane {

PvpMapMakeAnnounceCommentDialog& PvpMapMakeAnnounceCommentDialog::Create(const std::vector<api::SetComment>& slots) {
    auto& dialog =
        OpenDialog<PvpMapMakeAnnounceCommentDialog>("PvpMapMakeAnnounceCommentDialog", DialogSizeType::MEDIUM);
    dialog.SetContent(slots);
    return dialog;
}

void PvpMapMakeAnnounceCommentDialog::SetContent(const std::vector<api::SetComment>& slots) {
    SetText(Localization::GetText(Labels::KEY_PROFILE_31));
    SetChoiceButton(*Part<Button>(Front(), "YesButton"), confirmed);
    SetAnswerButton(*Part<Button>(Front(), "NoButton"), DialogAnswer::No);
    // Slots count from 1 up to and including the maximum, and the dialog needs a button named for
    // each.
    for (int slot = 1; slot <= CommonConstant::PVP_MAP_COMMENT_SLOT_MAX; ++slot) {
        const Part<Button> button(Front(), fmt::format("CommentButton{}", slot));
        const std::string word = AnnounceEditData::WordIn(slots, slot);
        // An empty slot gets a visible label and can still be chosen.
        button->SetLabelText(word.empty() ? "（空白）" : word);
        SetChoiceButton(*button, slot);
    }
}

} // namespace orvane
