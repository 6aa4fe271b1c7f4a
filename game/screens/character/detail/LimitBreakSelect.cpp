/*
 * Fills a dialog that compares a character before and after one more limit break and offers three
 * materials to pay for it. Initialize shows both states, works out the costs once and hands each
 * material to FillSlot, which decides whether its button can be pressed. The choice is given as
 * the material's id.
 */
#include "game/screens/character/detail/LimitBreakSelect.h"

#include "game/data/character/CharacterData.h"
#include "game/data/growth/LimitBreakCost.h"
#include "game/data/items/Materials.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/ui/growth/LimitBreakView.h"
#include "game/ui/growth/ValueTexts.h"
#include "game/ui/icon/CharacterIconFrame.h"

namespace orvane {

namespace {

struct LimitBreakSelectParts {
    Part<Node> icon{"CharacterIconPanel"};
    Part<Node> marksBefore{"BeforeStars"};
    Part<Node> marksAfter{"AfterStars"};
    ValueTexts before{"BeforeHp", "BeforeAtk", "BeforeSpd"};
    ValueTexts after{"AfterHp", "AfterAtk", "AfterSpd"};
};

struct SlotParts {
    Part<Image> frame{"Bg"};
    Part<Image> icon{"ItemIcon"};
    Part<Text> name{"ItemName"};
    Part<Text> cost{"ItemRequired"};
    Part<Text> held{"ItemSum"};
};

constexpr char limitBreakSelectContent[] = "LimitBreakSelectPanel";
const auto limitBreakSelectCheck = PartsCheck::Of<LimitBreakSelectParts>(Archives::limitBreak, limitBreakSelectContent);
// Looks at the first frame only, though FillSlot binds the same parts below ItemFrame1, ItemFrame2
// and ItemFrame3.
const auto slotCheck = PartsCheck::Of<SlotParts>(Archives::limitBreak, limitBreakSelectContent, "ItemFrame1");

constexpr std::array materialIds{2001, 2002, 2003};
constexpr Color greyed = Color::FromBytes(165, 165, 165);

} // namespace

LimitBreakSelect& LimitBreakSelect::Create(Shared<CharacterData> character) {
    return OpenDialog<LimitBreakSelect>(limitBreakSelectContent, DialogSizeType::MEDIUM, std::move(character));
}

void LimitBreakSelect::Initialize() {
    const auto parts = BindParts<LimitBreakSelectParts>(Front());
    SetText("限界突破アイテム選択");
    CharacterIconFrame::Create(*parts.icon).Initialize(*character);
    ShowLimitBreakMarks(*parts.marksBefore, character->UpperCount(), character->UpperLimit());
    // The count is widened before 1 is added, so the sum is made in 64 bits.
    ShowLimitBreakMarks(*parts.marksAfter, std::int64_t{character->UpperCount()} + 1, character->UpperLimit());
    parts.before.Show(CharacterValues::Of(*character));
    parts.after.Show(CharacterValues::AfterLimitBreak(*character));

    std::map<int, int> costs = LimitBreakCosts(*character);
    // Frames count from 1 in the order of materialIds: 2001 goes to ItemFrame1, 2003 to
    // ItemFrame3. A material without an entry in the map gets cost 0 from operator[], which
    // FillSlot treats as not selectable.
    for (int number = 1; const int id : materialIds) FillSlot(number++, id, costs[id]);
}

void LimitBreakSelect::FillSlot(int number, int materialId, int cost) {
    const Part<Button> button(Front(), fmt::format("ItemFrame{}", number));
    const auto slot = BindParts<SlotParts>(button.GetNode());
    const auto material = MasterContainer::GetMaterialMaster(materialId);
    const int held = CountMaterial(materialId);
    // Cost 0 means that the material cannot pay here, however many are held. With cost 5, 5 held
    // can be chosen and 4 cannot; with cost 0, 9 held cannot either.
    const bool isSelectable = cost != 0 && held >= cost;

    slot.name->SetText(material ? material->name : "");
    slot.cost->SetText(Format(Localization::GetText(Labels::KEY_PVP_006), cost));
    slot.held->SetText(std::to_string(held));
    slot.frame->SetSprite(isSelectable ? "strbtn_itemselect" : "strbtn_itemselectdis");
    slot.icon->SetColor(isSelectable ? Color() : greyed);
    button->SetInteractable(isSelectable);
    SetChoiceButton(*button, materialId);
}

} // namespace orvane
