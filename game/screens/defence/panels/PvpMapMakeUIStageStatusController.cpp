/*
 * Shows what a stage's buffs add up to, by multiplying the worth of one piece by the number in the
 * record. OnCreate binds the three rows, and SetStageInfo fills them from the first entry of each
 * buff list, so none of the lists may be empty. It keeps no reference to the stage and has to be
 * called again after a change.
 */
#include "game/screens/defence/panels/PvpMapMakeUIStageStatusController.h"

#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

using CommonConstant::BUFF_ITEM_TYPE;
using Model = PvpMapMakeShareData;

const auto pvpMapMakeUIStageStatusCheck =
    PartsCheck::Of<PvpMapMakeUIStageStatusController::BuffInfo>(Archives::pvpMapEdit, "PvpMapMakeStatusRow");

Markup NameOfItem(int type) {
    switch (type) {
    case BUFF_ITEM_TYPE::ATK_UP: return Localization::GetText(Labels::KEY_DEFENSE_MAP_COMMON_004);
    case BUFF_ITEM_TYPE::SPD_UP: return Localization::GetText(Labels::KEY_DEFENSE_MAP_COMMON_005);
    case BUFF_ITEM_TYPE::HP_UP: return Localization::GetText(Labels::KEY_DEFENSE_MAP_COMMON_006);
    // A type outside the three items still gets a readable row, with dashes for its name.
    default: return Markup("---");
    }
}

} // namespace

void PvpMapMakeUIStageStatusController::OnCreate() {
    const auto row = [this](const char* name) { return BindParts<BuffInfo>(*Part<Node>(GetNode(), name)); };
    attributeRow = row("AttributeInfo");
    itemRow = row("ItemInfo");
    bonusRow = row("BonusPowerInfo");
    // This icon is the same for each stage, so it is set once here and not in SetStageInfo.
    ShowSprite(bonusRow.icon, SpriteConstant::PvpBuffBonusPower);
}

void PvpMapMakeUIStageStatusController::SetStageInfo(const api::Stage& stage) {
    const auto [attribute, attributes] = stage.buff_attribute_list.front();
    ShowSprite(attributeRow.icon, SpriteConstant::GetAttrBaseSpriteName(attribute));
    ShowSprite(attributeRow.picture, SpriteConstant::GetAttrPictSpriteName(attribute));
    attributeRow.ShowValue(Model::GetBuffAttrEffectValue(attribute), attributes);

    const auto [item, items] = stage.buff_item_list.front();
    ShowSprite(itemRow.icon, SpriteConstant::GetBuffItemPvpEditSpriteName(item));
    itemRow.name->SetText(NameOfItem(item));
    itemRow.ShowValue(Model::GetBuffItemEffectValue(item), items);

    const auto [bonus, bonuses] = stage.buff_bonus_list.front();
    bonusRow.ShowValue(Model::GetBuffBonusEffectValue(bonus), bonuses);
}

void PvpMapMakeUIStageStatusController::BuffInfo::ShowValue(int each, int number) const {
    // Widened before multiplying, as the product can exceed an int: 100000 times 30000 is
    // 3000000000. For 50 and 3 the row shows 150 with the arrow; for a number of 0 it shows 0
    // without it.
    const std::int64_t total = std::int64_t{each} * number;
    value->SetText(std::to_string(total));
    arrow.SetActive(total > 0);
}

} // namespace orvane
