/*
 * Lists the characters that an offer lets the player choose from, as cards built from a template.
 * The player's gacha state decides between two modes in Initialize. With the select flag, a tap
 * stores the character in `selectedCharacterId`, and the select button leads through Pick to the
 * confirmation and the draw. Without it, a tap closes the list and opens the character detail,
 * which brings the list back afterwards. The same card serves the list and the confirmation.
 */
#include "game/screens/gacha/draw/LotteryCharacterSelectDialog.h"

#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/gacha/GachaCharacters.h"
#include "game/screens/gacha/draw/GachaCalls.h"
#include "game/screens/gacha/draw/LotteryDialogs.h"
#include "game/ui/Button.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/dialog/CommonDialogs.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CharacterMarks.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

// The card of a character that can be picked. It lies on an instance of the template of its name.
class LotterySelectCharacterItem : public Component {
public:
    explicit LotterySelectCharacterItem(std::int64_t characterId) : characterId(characterId) {}

    std::int64_t CharacterId() const { return characterId; }

    // Fires only for cards whose character has master data, since OnCreate connects the button
    // after that check.
    Signal<> Tapped;

    void OnCreate() override;

private:
    std::int64_t characterId;
};

struct CardParts {
    Part<Button> character{"Character"};
    Part<Node> empty{"Empty"};
    Part<Image> backColor{"BackColor"};
    Part<Image> picture{"CharaImage"};
    Part<RarityImageController> stars{"Rarity"};
    Part<AttributeAndWeaponIconController> attribute{"AttributeWeaponIcon"};
    Part<Text> name{"Name"};
    RarityFrames frames;
};

// Ties CardParts to the template, so a part renamed in one must be renamed in the other.
const auto lotterySelectCharacterItemCheck =
    PartsCheck::Of<CardParts>(Archives::lotteryDialogs, "LotterySelectCharacterItem");

void LotterySelectCharacterItem::OnCreate() {
    const auto parts = BindParts<CardParts>(GetNode());
    const auto master = MasterContainer::GetCharacterMaster(static_cast<int>(characterId));
    // Comes before the early return, so empty cards carry their id in the name too.
    GetNode().SetName(fmt::format("Card{}", characterId));
    parts.character.SetActive(bool(master));
    parts.empty.SetActive(!master);
    // An empty card stops here: its other parts are not filled, and a tap does not reach Tapped.
    if (!master) return;

    parts.backColor->SetSprite(SpriteConstant::GetCharacterIconBgSpriteName(master->attribute));
    ArchivePicture::Show(*parts.picture, UserContainer::GetCharacterKeyIcon(master->character_id),
                         SpriteConstant::CharIcon::Vertical);
    parts.stars->Initialize(master->rarity);
    parts.attribute->SetAttributeAndWeaponTypeIconImage(master->attribute, master->weapon_category);
    parts.name->SetText(master->name);
    parts.frames.Show(master->rarity);
    parts.character->Clicked.Connect(this, [this] { Tapped.Fire(); });
}

// Shows the picked character once more, and warns if the player has it already.
class LotteryCharacterSelectConfirmDialog final : public CommonDialogYesNo {
public:
    explicit LotteryCharacterSelectConfirmDialog(std::int64_t characterId) : characterId(characterId) {}

private:
    void Initialize() override;

    std::int64_t characterId;
};

struct ConfirmParts {
    Part<Node> warning{"WarningText"};
    Part<Node> characterPanel{"CharacterPanel"};
};

const auto lotteryCharacterSelectConfirmDialogCheck =
    PartsCheck::Of<ConfirmParts>(Archives::lotteryDialogs, "LotteryCharacterSelectConfirmDialog");

void LotteryCharacterSelectConfirmDialog::Initialize() {
    CommonDialogYesNo::Initialize();
    const auto parts = BindParts<ConfirmParts>(Front());
    SetText("確認");
    ChangeYesButtonLabelText("はい");
    ChangeNoButtonLabelText("キャンセル");
    parts.warning.SetActive(UserContainer::HaveCharacter(characterId));
    // Nothing connects to the Tapped of this card, so here it is only for show.
    Instantiate("LotterySelectCharacterItem", *parts.characterPanel).Add<LotterySelectCharacterItem>(characterId);
}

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
    // The buttons follow this one flag: close alone when the list is just for reading, cancel and
    // select when the player may pick.
    const bool mayPick = UserGachaContainer::SelectFlag(UserGachaContainer::GetGacha(gacha->gacha_id));
    SetText(gacha->name);
    parts.explanation->SetText(mayPick ? pickExplanation : listExplanation);
    parts.close.SetActive(!mayPick);
    parts.cancel.SetActive(mayPick);
    parts.select.SetActive(mayPick);
    // Stays off until a card is tapped, so that Pick starts with a choice made.
    parts.select->SetInteractable(false);
    SetAnswerButton(*parts.close, DialogAnswer::Closed);
    SetAnswerButton(*parts.cancel, DialogAnswer::Closed);
    SetButtonEvent(*parts.select, {this, [this] { Start(Pick()); }});

    const Part<Node> content(Instantiate("LotteryCharacterListPanel", *parts.listPanel), "Content");
    for (const std::int64_t id : gacha->select_character_id_list) {
        auto& card = Instantiate("LotterySelectCharacterItem", *content).Add<LotterySelectCharacterItem>(id);
        // `select` is captured by value because `parts` ends with Initialize, while the cards are
        // tapped later.
        card.Tapped.Connect(this, [this, id, mayPick, select = parts.select] {
            if (!mayPick) return ShowDetail(id);
            // A later tap replaces the choice, so the last card tapped counts.
            selectedCharacterId = id;
            select->SetInteractable(true);
        });
    }
}

// Dialogs lie over the detail, so the list makes way and comes back afterwards.
void LotteryCharacterSelectDialog::ShowDetail(std::int64_t characterId) {
    // Takes its own LotteryDialogs with the scene and the offer, as this dialog has closed by the
    // time the player leaves the detail.
    const auto comeBack = [dialogs = LotteryDialogs(*scene, gacha)] { dialogs.OpenCharacterSelectDialog(); };
    const auto show = [this, characterId, comeBack] {
        const Part<Node> canvas(scene->GetNode(), "Canvas");
        // The callback is bound to the scene, not to this dialog, so it can still run once the
        // dialog is gone. Cards without master data send no tap, so the preview has a character to
        // show.
        ShowCharacterPreview(*canvas, static_cast<int>(characterId), {scene.Get(), comeBack});
    };
    FadeOut(DialogAnswer::Other, {this, show});
}

Routine LotteryCharacterSelectDialog::Pick() {
    // 0 means that no card has been tapped.
    if (selectedCharacterId == 0) co_return;
    auto& question = OpenDialog<LotteryCharacterSelectConfirmDialog>("LotteryCharacterSelectConfirmDialog",
                                                                     DialogSizeType::LARGE, selectedCharacterId);
    // Any other answer leaves the list open with the choice kept, so the player can tap another
    // card or ask again.
    if (co_await question.Answer() != DialogAnswer::Yes) co_return;
    LayerController::HideAllDialog();
    // The draw is started on the scene, so it does not hang on the dialogs hidden above.
    SelectGachaCharacter(*scene, gacha->gacha_id, selectedCharacterId);
}

} // namespace orvane
