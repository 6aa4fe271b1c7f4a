#pragma once

#include "game/screens/friends/profile/SortedPickerDialog.h"

namespace orvane {

class CharacterData;
class PlayerInfoBasePanelController;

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
