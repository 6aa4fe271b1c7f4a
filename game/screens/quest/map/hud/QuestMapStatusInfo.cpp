#include "game/screens/quest/map/hud/QuestMapStatusInfo.h"

#include "game/data/quest/TreasureSummary.h"

namespace orvane {

namespace {

using CommonConstant::BUFF_ITEM_TYPE;
using CommonConstant::TREASURE_BOX_RARITY;

std::string_view BoxSpriteName(int rarity) {
    switch (rarity) {
    case TREASURE_BOX_RARITY::WOOD: return "cmnicn_treas_wood";
    case TREASURE_BOX_RARITY::SILVER: return "cmnicn_treas_silv";
    case TREASURE_BOX_RARITY::GOLD: return "cmnicn_treas_gold";
    case TREASURE_BOX_RARITY::RAINBOW: return "cmnicn_treas_rainb";
    default: return {};
    }
}

} // namespace

void QuestMapStatusInfo::OnCreate() {
    parts = BindParts<Parts>(GetNode());
}

void QuestMapStatusInfo::SetMapInfoBuffItem(std::span<const api::StageBuff> items) {
    for (const api::StageBuff& item : items) {
        if (item.buff_type == BUFF_ITEM_TYPE::ATK_UP) parts.attack->SetItem(item.number);
        if (item.buff_type == BUFF_ITEM_TYPE::SPD_UP) parts.speed->SetItem(item.number);
        if (item.buff_type == BUFF_ITEM_TYPE::HP_UP) parts.hp->SetItem(item.number);
    }
}

void QuestMapStatusInfo::SetTreasure(std::span<const api::TreasureBox> boxes) {
    const api::TreasureBox box = boxes.empty() ? api::TreasureBox() : boxes.front();
    const std::string_view picture = BoxSpriteName(box.treasure_box_rarity);
    parts.treasure.SetActive(!picture.empty());
    parts.box->SetSprite(picture);

    const int heap = SummariseTreasure(boxes).number;
    const bool isCounted = box.treasure_box_type == CommonConstant::TREASURE_BOX_TYPE::NORMAL &&
                           box.treasure_box_rarity == TREASURE_BOX_RARITY::WOOD && heap > 0;
    parts.count.SetActive(isCounted);
    parts.number->SetNumber(std::min(heap, 99));
}

} // namespace orvane
