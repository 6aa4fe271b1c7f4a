#include "game/screens/gacha/draw/LotteryCharacterSelectConfirmDialog.h"

#include "engine/scene/Template.h"
#include "game/data/user/UserContainer.h"
#include "game/screens/gacha/LotteryArchives.h"
#include "game/screens/gacha/draw/GachaCalls.h"
#include "game/screens/gacha/draw/LotterySelectCharacterItem.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

struct ConfirmParts {
    Part<Node> warning{"WarningText"};
    Part<Node> characterPanel{"CharacterPanel"};
};

const auto check = PartsCheck::Of<ConfirmParts>(LotteryArchives::dialogs, "LotteryCharacterSelectConfirmDialog");

} // namespace

void LotteryCharacterSelectConfirmDialog::Initialize() {
    CommonDialogYesNo::Initialize();
    const auto parts = BindParts<ConfirmParts>(Front());
    SetText("確認");
    ChangeYesButtonLabelText("はい");
    ChangeNoButtonLabelText("キャンセル");
    SetOnAnswer(DialogAnswer::Yes, {this, [this] { OnClickOK(); }});
    parts.warning.SetActive(UserContainer::HaveCharacter(characterId));
    Instantiate("LotterySelectCharacterItem", *parts.characterPanel).Add<LotterySelectCharacterItem>(characterId);
}

void LotteryCharacterSelectConfirmDialog::OnClickOK() {
    if (std::ranges::count(gacha->select_character_id_list, characterId) == 0) return;
    LayerController::HideAllDialog();
    SelectGachaCharacter(*scene, gacha->gacha_id, characterId);
}

} // namespace orvane
