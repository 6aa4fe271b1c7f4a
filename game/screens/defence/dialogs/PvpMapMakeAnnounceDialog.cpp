/*
 * Fills the announce dialog from the edit data and ties three of its buttons to the choices of
 * confirming, editing the name and editing the comment. The dialog keeps no copy of the data, so
 * it has to be created again to show an edit.
 */
#include "game/screens/defence/dialogs/PvpMapMakeAnnounceDialog.h"

#include "game/data/defence/AnnounceEditData.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"

namespace orvane {

namespace {

constexpr char announceTemplate[] = "PvpMapMakeAnnounceDialog";

struct AnnounceParts {
    Part<Text> name{"MapNameText"};
    Part<Text> comment{"MapCommentText"};
    Part<Button> editName{"MapNameEditButton"};
    Part<Button> editComment{"MapCommentEditButton"};
    Part<Button> yes{"YesButton"};
    Part<Button> no{"NoButton"};
};

const auto pvpMapMakeAnnounceDialogCheck = PartsCheck::Of<AnnounceParts>(Archives::pvpMapEdit, announceTemplate);

} // namespace

PvpMapMakeAnnounceDialog& PvpMapMakeAnnounceDialog::Create(const AnnounceEditData& data) {
    auto& dialog = OpenDialog<PvpMapMakeAnnounceDialog>(announceTemplate, DialogSizeType::LARGE);
    dialog.SetContent(data);
    return dialog;
}

void PvpMapMakeAnnounceDialog::SetContent(const AnnounceEditData& data) {
    using enum PvpMapMakeAnnounceChoice;
    const auto parts = BindParts<AnnounceParts>(Front());
    SetText(Localization::GetText(Labels::KEY_DEFENSE_MAP_044));
    SetChoiceButton(*parts.yes, Confirm);
    SetChoiceButton(*parts.editName, EditMapName);
    SetChoiceButton(*parts.editComment, EditMapComment);
    // This is an answer without a choice, unlike the three buttons above.
    SetAnswerButton(*parts.no, DialogAnswer::No);

    const auto word = [&](int slot) { return AnnounceEditData::WordIn(data.commentSlotList, slot); };
    parts.name->SetText(data.mapName);
    // Two lines of three words. An empty slot keeps its separators, so A, nothing and C give two
    // spaces between A and C.
    parts.comment->SetText(fmt::format("{} {} {}\n{} {} {}", word(1), word(2), word(3), word(4), word(5), word(6)));
}

} // namespace orvane
