/*
 * Lists the words the player owns and writes the tapped one into one place of the panel's working
 * comment. MakeRows gives the base dialog one row per word, with the values for its two sort
 * types. Nothing is sent from here: the comment editor opens next, reads the same working copy and
 * does the sending.
 */
#include "game/screens/friends/profile/CommentSelectModalController.h"

#include "game/data/master/MasterContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/friends/profile/PlayerInfoBasePanelController.h"

namespace orvane {
namespace {

constexpr char commentSelectTemplate[] = "CommentSelectPanel";
constexpr char commentRowName[] = "BaseButton";

struct WordParts {
    Part<Button> inUse{"ButtonOn"};
    Part<Button> unused{"ButtonOff"};
};

const auto commentSelectModalChecks = {
    PartsCheck::Of<SortedPickerDialog::Parts>(Archives::playerInfo, commentSelectTemplate),
    PartsCheck::Of<WordParts>(Archives::playerInfo, commentSelectTemplate, commentRowName)};

} // namespace

CommentSelectModalController& CommentSelectModalController::CreateModal(PlayerInfoBasePanelController& panel,
                                                                        int position) {
    return CreateDialog<CommentSelectModalController>(commentSelectTemplate, DialogSizeType::MEDIUM, panel, position);
}

CommentSelectModalController::CommentSelectModalController(Handle<PlayerInfoBasePanelController> panel, int position)
    : SortedPickerDialog(AppLocalSettings::Key::PlayerInfoCommentSort, {SortType::Dictionary, SortType::GetTime}),
      panel(std::move(panel)),
      position(position) {}

void CommentSelectModalController::Initialize() {
    SetText("コメント変更用ワード選択");
    // Closing leaves the working copy as it was, so the editor shows the same three words again.
    SetOnAnswer(DialogAnswer::Closed, {this, [this] { panel->OpenCommentChangeModal(); }});
    SortedPickerDialog::Initialize();
}

std::vector<SortedPickerDialog::Row> CommentSelectModalController::MakeRows() {
    const Part<Node> pattern(Front(), commentRowName);
    std::vector<Row> made;
    for (const api::UserComment& owned : panel->Profile().user_comment) {
        const auto master = MasterContainer::GetCommentMaster(owned.comment_id);
        // Both the text and the dictionary place come from the master data, so an owned word
        // without it gets no row.
        if (!master) continue;
        Node& row = pattern->Copy();
        FillRow(row, owned.comment_id, master->comment);
        made.push_back({.node = row, .dictionaryPlace = master->sort_order, .getTime = owned.get_time});
    }
    return made;
}

void CommentSelectModalController::FillRow(Node& row, int commentId, const std::string& word) {
    row.SetName(fmt::format("Word_{}", commentId));
    row.SetActive(true);
    const auto looks = BindParts<WordParts>(row);
    // Looks at all three places, not just the one being edited: with the comment {4, 9, 7}, the
    // words 4, 9 and 7 are all lit.
    const bool isInUse = std::ranges::count(panel->GetCommentInfo(), commentId) != 0;
    looks.inUse.SetActive(isInUse);
    looks.unused.SetActive(!isInUse);

    // The hidden look gets neither label nor event. That is enough because a choice leaves the
    // dialog, and the next picker builds its rows anew.
    Button& button = isInUse ? *looks.inUse : *looks.unused;
    button.SetLabelText(word);
    SetButtonEvent(button, {this, [this, commentId] { Choose(commentId); }});
}

void CommentSelectModalController::Choose(int commentId) {
    // GetCommentInfo returns a reference, so this changes the panel's own array: {4, 9, 7} with
    // position 1 and word 12 becomes {4, 12, 7}. A position outside 0 to 2 throws, and a word that
    // already stands in another place is accepted.
    panel->GetCommentInfo().at(position) = commentId;
    panel->OpenCommentChangeModal();
}

void CommentSelectModalController::OnButtonCancel() {
    panel->OpenCommentChangeModal();
}

} // namespace orvane
