/*
 * Builds the page that follows a draw from the results kept in UserGachaContainer. Initialize
 * binds the buttons, copies one icon per result into two rows and, for a lone result, also fills
 * the large stage. An empty overlap_item_list is what marks a character as new: it decides the
 * icon's click, the news text and whether the item dialog can be opened. Drawing again depends on
 * OneMore, which looks up the offer and the player's state by the id of the last played offer, so
 * both must be up to date before Initialize runs.
 */
#include "game/screens/gacha/result/LotteryResultMainController.h"

#include "engine/base/Numbers.h"
#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/character/detail/CharacterDetail.h"
#include "game/screens/gacha/draw/GachaCalls.h"
#include "game/screens/gacha/draw/LotteryDialogs.h"
#include "game/server/CommonConstant.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/Button.h"
#include "game/ui/InputLock.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/dialog/CommonDialogs.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CharacterIconFrame.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

// Lists what the duplicates of the last draw turned into, each kind once with its sum.
class LotteryResultGetItemDetail final : public StandardDialogBase {
private:
    void SetContent() override;
};

// The nodes are named after skills, but a row takes an item of whatever type, with the icon chosen
// by type and id.
struct RowParts {
    Part<Image> icon{"SkillIcon"};
    Part<Text> name{"SkillName"};
    Part<Text> explanation{"Explanation"};
    Part<Text> count{"CountNum"};
};

const auto lotteryResultGetItemDetailCheck = PartsCheck::Of<RowParts>(Archives::lotteryResult, "LotteryResultGetItem");

// In the order in which the kinds first appear.
std::vector<api::RewardArray> MergedItems() {
    // The sums are built on copies, so the stored results keep their own numbers. The addition
    // runs in 64 bits and is clamped afterwards: 3 and 2 of the same item give 5, while a sum
    // beyond the int range stops at its limit instead of overflowing.
    std::vector<api::RewardArray> merged;
    for (const auto& result : UserGachaContainer::GetGachaResultList()) {
        for (const api::RewardArray& item : result->overlap_item_list) {
            // Two items are one kind if both id and type agree. The name and description that stay
            // are those of the first.
            const auto same = std::ranges::find_if(
                merged, [&](const api::RewardArray& other) { return other.id == item.id && other.type == item.type; });
            if (same == merged.end())
                merged.push_back(item);
            else
                same->number = ClampToInt(std::int64_t{same->number} + item.number);
        }
    }
    return merged;
}

void LotteryResultGetItemDetail::SetContent() {
    SetText("獲得アイテム詳細");
    const Part<Node> content(Front(), "ScrollView/Content");
    for (const api::RewardArray& item : MergedItems()) {
        Node& node = Instantiate("LotteryResultGetItem", *content);
        node.SetName(fmt::format("CharacterSkillG_{}", item.id));
        const auto row = BindParts<RowParts>(node);
        ShowSprite(row.icon, SpriteConstant::GetResourceTypeIconName(item.type, item.id));
        row.name->SetText(item.name);
        row.explanation->SetText(item.description);
        row.count->SetText(fmt::format("×{}", item.number));
    }
}

using CommonConstant::GACHA_TYPE;

// With ten results, the indices 0 to 5 go to the upper row and 6 to 9 to the lower one.
constexpr std::size_t iconsInUpperRow = 6;
// Up to this many results, the upper row moves to height 0. From six on it stays where the
// template has it.
constexpr std::size_t mostIconsInTheMiddle = 5;
// The lowest rarity that gets the effect, so 5 and above have it and 4 does not.
constexpr int leastRareRarity = 5;
constexpr float rareEffectLift = 10;

struct ResultParts {
    Part<Node> upperRow{"UpPanel"};
    Part<Node> lowerRow{"DownPanel"};
    Part<Node> baseIcon{"BaseIcon"};
    Part<Button> back{"LotteryBackButton"};
    Part<Button> again{"GachaButton"};
    Part<Button> items{"GetItemButton"};
    Part<Button> tutorialOk{"TutorialOkButton"};
    // May be missing from the template; a single result then shows as an icon alone.
    Part<Node> single{"Single", Presence::Optional};
};

// A single character stands before the row, large, with a plate that says who it is and what has come of it.
struct SingleParts {
    Part<Image> picture{"SinglePicture"};
    Part<Text> nickname{"SingleNickname"};
    Part<Text> name{"SingleName"};
    Part<Text> news{"SingleNews"};
};

struct CellParts {
    Part<Node> icon{"IconPanel"};
    Part<Node> effect{"Eff"};
    Part<Image> skillMark{"SkillGet"};
    Part<Image> limitBreakMark{"LimitBreakItem"};
};

const auto lotteryResultMainCheck = PartsCheck::Of<ResultParts>(Archives::lotteryResult, "LotteryResultMainPanel");
const auto singleCheck = PartsCheck::Of<SingleParts>(Archives::lotteryResult, "LotteryResultMainPanel", "Single");
const auto lotteryResultMainCellCheck =
    PartsCheck::Of<CellParts>(Archives::lotteryResult, "LotteryResultMainPanel", "BaseIcon");

// Turns on the mark that fits one item. FillCell has hidden both marks before, so a result with a
// skill item and another material shows both, and of two items of the same sort the later one sets
// the sprite. An item without a material master adds no mark.
void MarkItem(const CellParts& cell, const api::RewardArray& item) {
    const auto material = MasterContainer::GetMaterialMaster(item.id);
    if (!material) return;
    const bool isSkill = material->effect_type == CommonConstant::MATERIAL_EFFECT_TYPE::CHARACTER_SKILL_EQUIP;
    const Part<Image>& mark = isSkill ? cell.skillMark : cell.limitBreakMark;
    ShowSprite(mark, isSkill ? "cmntxt_SKILLGET" : SpriteConstant::GetLimitBreakItemIcon(material->rarity));
    mark.SetActive(true);
}

// A result without overlap items is a new character. Otherwise the items are written with their
// counts and joined: 2 of A and 1 of B read "A ×2、B ×1" on the second line.
std::string NewsOf(const api::GachaResult& result) {
    if (result.overlap_item_list.empty()) return "新しい仲間が加わりました！";
    std::vector<std::string> items;
    for (const api::RewardArray& item : result.overlap_item_list)
        items.push_back(fmt::format("{} ×{}", item.name, item.number));
    return fmt::format("もう仲間なので\n{} に変わりました。", fmt::join(items, "、"));
}

// Hides the stage when the character has no master data, so that its unfilled parts do not show.
void ShowSingle(Node& stage, const api::GachaResult& result) {
    const auto master = MasterContainer::GetCharacterMaster(result.character_id);
    stage.SetActive(bool(master));
    if (!master) return;
    const auto parts = BindParts<SingleParts>(stage);
    ShowBeaming(*parts.picture, master->resource_path);
    parts.nickname->SetText(master->nickname);
    parts.name->SetText(master->name);
    parts.news->SetText(NewsOf(result));
}

void OnClickGetItem() {
    OpenDialog<LotteryResultGetItemDetail>("LotteryResultGetItemDialog", DialogSizeType::MEDIUM);
}

// The tutorial's script decides what follows, so it takes the lock over. A script that fails and the next scene free
// it.
void OnClickTutorialOk() {
    const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager();
    // The lock is taken after this check; taken earlier, it would stay on with no script to hand
    // it to.
    if (!tutorial) return;
    InputLock::Lock();
    tutorial->SetTutorialStep(Tutorial::Step::LotteryResultButtonTap);
}

} // namespace

void LotteryResultMainController::Initialize(SceneBaseController& sceneController, Node& canvasRoot) {
    scene = sceneController;
    canvas = canvasRoot;
    const auto parts = BindParts<ResultParts>(GetNode());
    const auto results = UserGachaContainer::GetGachaResultList();

    parts.back->Clicked.Connect(this, [this] { OnClickLotteryBack(); });
    parts.again->Clicked.Connect(this, [this] { OnClickGacha(); });
    // The button's state is set once here, so OnClickGacha asks OneMore again at the click.
    parts.again->SetInteractable(OneMore());
    parts.items->Clicked.Connect(this, OnClickGetItem);
    parts.items->SetInteractable(
        std::ranges::any_of(results, [](const auto& result) { return !result->overlap_item_list.empty(); }));
    parts.tutorialOk->Clicked.Connect(this, OnClickTutorialOk);
    for (const Part<Button>& button : {parts.back, parts.again, parts.items}) button.SetActive(!IsInInitialTutorial());
    parts.tutorialOk.SetActive(IsInInitialTutorial());

    for (std::size_t index = 0; index < results.size(); ++index)
        FillCell(parts.baseIcon->Copy(index < iconsInUpperRow ? *parts.upperRow : *parts.lowerRow), *results[index]);
    if (results.size() <= mostIconsInTheMiddle)
        parts.upperRow->SetLocalPosition({parts.upperRow->LocalPosition().x, 0});
    // The stage comes in addition to the icon, which the loop has already made.
    if (results.size() == 1 && parts.single) ShowSingle(*parts.single, *results.front());
    ShowGachaPresentCount();
}

void LotteryResultMainController::FillCell(Node& cell, const api::GachaResult& result) {
    const auto master = MasterContainer::GetCharacterMaster(result.character_id);
    // Without master data the copy stays as the pattern had it, since it is switched on below.
    if (!master) return;
    const auto parts = BindParts<CellParts>(cell);
    cell.SetActive(true);
    // Both start hidden because MarkItem can turn marks on but not off.
    parts.skillMark.SetActive(false);
    parts.limitBreakMark.SetActive(false);

    CharacterIconFrame& frame = CharacterIconFrame::Create(*parts.icon);
    frame.GetNode().SetName(fmt::format("characterIconFrame_{}", result.character_id));
    frame.InitializeGachaResult(result);
    if (master->rarity >= leastRareRarity) {
        Node& effect = Instantiate("eff_LotteryResult_Rare", *parts.effect);
        effect.SetLocalPosition(effect.LocalPosition() + Vec2{0, rareEffectLift});
    }

    for (const api::RewardArray& item : result.overlap_item_list) MarkItem(parts, item);
    // The icon of a duplicate gets no button. For a new character the id is copied into the
    // handler, which runs long after the reference to the result has gone.
    if (result.overlap_item_list.empty())
        frame.GetNode().Add<Button>().Clicked.Connect(
            this, [this, id = result.user_character.user_character_id] { OnClickCharacterDetail(id); });
}

// Needs both the offer and the player's state for the last played id, and says no if either is
// gone. Daily, select and start offers cannot be repeated from this page. For a step offer with
// three steps, a step_number of 2 allows another draw and 3 does not.
bool LotteryResultMainController::OneMore() {
    const auto offer = MasterGachaContainer::GetGacha(UserGachaContainer::PlayGachaId());
    const auto state = UserGachaContainer::GetGacha(UserGachaContainer::PlayGachaId());
    if (!offer || !state) return false;
    switch (offer->gacha_type) {
    case GACHA_TYPE::DAILY:
    case GACHA_TYPE::SELECT:
    case GACHA_TYPE::START: return false;
    // Past the last step there is no price, even if rounds are left.
    case GACHA_TYPE::STEP: return state->step_number < std::ssize(offer->step_list);
    default: return true;
    }
}

// A develop draw goes back to the production scene without a look at the offer. Otherwise OneMore
// is asked first, and its yes also means that the offer handed to LotteryDialogs was found.
void LotteryResultMainController::OnClickGacha() {
    if (UserGachaContainer::IsDevelop())
        scene->ChangeScene(SceneFlow::Trigger::LotteryProduction); // Another show of made-up results.
    else if (OneMore())
        LotteryDialogs(*scene, MasterGachaContainer::GetGacha(UserGachaContainer::PlayGachaId())).OpenBonusOrPayment();
}

void LotteryResultMainController::OnClickLotteryBack() {
    scene->ChangeScene(SceneFlow::Trigger::Lottery);
}

// Shows the character as the master data defines it, not as the player has raised it.
void LotteryResultMainController::OnClickCharacterDetail(std::int64_t userCharacterId) {
    const Shared<CharacterData> owned = UserContainer::GetCharacter(userCharacterId);
    // If the character is no longer among the player's own, the click does nothing.
    if (!owned) return;
    CharacterDetail::Open(*canvas, {MakeShared<CharacterData>(owned->MasterData())}).ShowStrengtheningButton();
}

} // namespace orvane
