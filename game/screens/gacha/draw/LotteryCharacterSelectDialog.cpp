#include "game/screens/gacha/draw/LotteryCharacterSelectDialog.h"

#include "engine/scene/Template.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/gacha/CharacterPreview.h"
#include "game/screens/gacha/draw/GachaCalls.h"
#include "game/screens/gacha/draw/LotteryCharacterSelectConfirmDialog.h"
#include "game/screens/gacha/draw/LotteryDialogs.h"
#include "game/screens/gacha/draw/LotterySelectCharacterItem.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

struct SelectParts {
    Part<Text> explanation{"Explanation"};
    Part<Node> listPanel{"ListPanel"};
    Part<Button> close{"CloseButton"};
    Part<Button> cancel{"CancelButton"};
    Part<Button> select{"SelectButton"};
};

const auto lotteryCharacterSelectDialogCheck =
    PartsCheck::Of<SelectParts>(Archives::lotteryDialogs, "LotteryCharacterSelectDialog");

constexpr auto pickExplanation = "タップでキャラを選択し、決定ボタンを押してください。";
constexpr auto listExplanation = "11連召喚実行後、貰えるキャラの一覧です。\nキャラをタップで詳細を確認できます。";

} // namespace

void LotteryCharacterSelectDialog::Initialize() {
    const auto parts = BindParts<SelectParts>(Front());
    const bool mayPick = UserGachaContainer::SelectFlag(UserGachaContainer::GetGacha(gacha->gacha_id));
    SetText(gacha->name);
    parts.explanation->SetText(mayPick ? pickExplanation : listExplanation);
    parts.close.SetActive(!mayPick);
    parts.cancel.SetActive(mayPick);
    parts.select.SetActive(mayPick);
    parts.select->SetInteractable(false);
    SetAnswerButton(*parts.close, DialogAnswer::Closed);
    SetAnswerButton(*parts.cancel, DialogAnswer::Closed);
    SetButtonEvent(*parts.select, {this, [this] { Start(Pick()); }});

    const Part<Node> content(Instantiate("LotteryCharacterListPanel", *parts.listPanel), "Content");
    for (const std::int64_t id : gacha->select_character_id_list) {
        auto& card = Instantiate("LotterySelectCharacterItem", *content).Add<LotterySelectCharacterItem>(id);
        card.Tapped.Connect(this, [this, id, mayPick, select = parts.select] {
            if (!mayPick) return ShowDetail(id);
            selectedCharacterId = id;
            select->SetInteractable(true);
        });
    }
}

// Dialogs lie over the detail, so the list makes way and comes back afterwards.
void LotteryCharacterSelectDialog::ShowDetail(std::int64_t characterId) {
    const auto comeBack = [dialogs = LotteryDialogs(*scene, gacha)] { dialogs.OpenCharacterSelectDialog(); };
    const auto show = [this, characterId, comeBack] {
        const Part<Node> canvas(scene->GetNode(), "Canvas");
        ShowCharacterPreview(*canvas, static_cast<int>(characterId), {scene.Get(), comeBack});
    };
    FadeOut(DialogAnswer::Other, {this, show});
}

Routine LotteryCharacterSelectDialog::Pick() {
    if (selectedCharacterId == 0) co_return;
    auto& question = OpenDialog<LotteryCharacterSelectConfirmDialog>("LotteryCharacterSelectConfirmDialog",
                                                                     DialogSizeType::LARGE, selectedCharacterId);
    if (co_await question.Answer() != DialogAnswer::Yes) co_return;
    LayerController::HideAllDialog();
    SelectGachaCharacter(*scene, gacha->gacha_id, selectedCharacterId);
}

} // namespace orvane
