#pragma once

#include "game/screens/friends/profile/SortedPickerDialog.h"

namespace orvane {

class PlayerInfoBasePanelController;

// Lets the player pick one word of the comment from those they own; the words in use are lit. Every way out leads back
// to the comment editor.
class CommentSelectModalController : public SortedPickerDialog {
public:
    // For the word at that position, from 0. It is on no layer yet.
    static CommentSelectModalController& CreateModal(PlayerInfoBasePanelController& panel, int position);

    CommentSelectModalController(Handle<PlayerInfoBasePanelController> panel, int position);

private:
    void Initialize() override;
    std::vector<Row> MakeRows() override;
    void OnButtonCancel() override;
    void FillRow(Node& row, int commentId, const std::string& word);
    void Choose(int commentId);

    Handle<PlayerInfoBasePanelController> panel;
    int position;
};

} // namespace orvane
