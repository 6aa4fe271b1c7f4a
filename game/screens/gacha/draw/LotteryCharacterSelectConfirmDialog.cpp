/*
 * Asks for a yes or no and shows the card of the character concerned, which it builds from a
 * template when the dialog is initialised.
 */
#include "game/screens/gacha/draw/LotteryCharacterSelectConfirmDialog.h"

#include "engine/scene/Template.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/gacha/draw/LotterySelectCharacterItem.h"

namespace orvane {

namespace {

struct ConfirmParts {
    Part<Node> warning{"WarningText"};
    Part<Node> characterPanel{"CharacterPanel"};
};

// The names in ConfirmParts must match the nodes of this template in the dialogs archive.
const auto lotteryCharacterSelectConfirmDialogCheck =
    PartsCheck::Of<ConfirmParts>(Archives::lotteryDialogs, "LotteryCharacterSelectConfirmDialog");

} // namespace

void LotteryCharacterSelectConfirmDialog::Initialize() {
    CommonDialogYesNo::Initialize();
    const auto parts = BindParts<ConfirmParts>(Front());
    SetText("確認");
    ChangeYesButtonLabelText("はい");
    ChangeNoButtonLabelText("キャンセル");
    // Set either way, so the node's state in the template does not matter.
    parts.warning.SetActive(UserContainer::HaveCharacter(characterId));
    Instantiate("LotterySelectCharacterItem", *parts.characterPanel).Add<LotterySelectCharacterItem>(characterId);
}

} // namespace orvane
