#pragma once

#include "game/screens/friends/profile/SortedPickerDialog.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

class CharacterData;
class PlayerInfoBasePanelController;

// Shows the three words of the comment that is being edited, and sends it. A tap on a word exchanges this dialog for
// the word picker, so the edits lie with the panel.
class CommentChangeModalController : public CommonDialogBase {
public:
    // It is on no layer yet.
    static CommentChangeModalController& CreateModal(PlayerInfoBasePanelController& panel);

    explicit CommentChangeModalController(Handle<PlayerInfoBasePanelController> panel) : panel(std::move(panel)) {}

private:
    void Initialize() override;
    void OnButtonChange();
    Routine RequestUpdateComment();

    Handle<PlayerInfoBasePanelController> panel;
};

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

// Lets the player pick the character who stands at home, in the shop and on the profile.
class FavoriteSelectModalController : public SortedPickerDialog {
public:
    // It is on no layer yet.
    static FavoriteSelectModalController& CreateModal(PlayerInfoBasePanelController& panel);

    explicit FavoriteSelectModalController(Handle<PlayerInfoBasePanelController> panel);

private:
    std::vector<Row> MakeRows() override;
    void FillRow(Node& row, const CharacterData& character);
    bool IsFavorite(int characterId) const;
    void Choose(int characterId);
    Routine RequestUpdateFavoriteCharacter(int characterId);

    Handle<PlayerInfoBasePanelController> panel;
};

} // namespace orvane
