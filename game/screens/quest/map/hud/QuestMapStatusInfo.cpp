/*
 * Shows the treasure and battle items of a run: the data comes in as spans, is reduced to a
 * picture, a number and gauge values, and goes straight to the bound parts.
 */
#include "game/screens/quest/map/hud/QuestMapStatusInfo.h"

#include "game/data/quest/TreasureSummary.h"

namespace orvane {

using CommonConstant::BUFF_ITEM_TYPE;
using CommonConstant::TREASURE_BOX_RARITY;

void QuestMapStatusInfo::OnCreate() {
    parts = BindParts<Parts>(GetNode());
}

// A later item of the same type replaces an earlier one.
void QuestMapStatusInfo::SetMapInfoBuffItem(std::span<const api::StageBuff> items) {
    for (const api::StageBuff& item : items) {
        if (item.buff_type == BUFF_ITEM_TYPE::ATK_UP) parts.attack->SetItem(item.number);
        if (item.buff_type == BUFF_ITEM_TYPE::SPD_UP) parts.speed->SetItem(item.number);
        if (item.buff_type == BUFF_ITEM_TYPE::HP_UP) parts.hp->SetItem(item.number);
    }
}

void QuestMapStatusInfo::SetTreasure(std::span<const api::TreasureBox> boxes) {
    const api::TreasureBox box = boxes.empty() ? api::TreasureBox() : boxes.front();
    const std::string_view picture = TreasureBoxSpriteName(box.treasure_box_rarity);
    parts.treasure.SetActive(!picture.empty());
    parts.box->SetSprite(picture);

    // Picture and conditions come from the first box, but the number from a summary of the whole
    // list.
    const int heap = SummariseTreasure(boxes).number;
    const bool isCounted = box.treasure_box_type == CommonConstant::TREASURE_BOX_TYPE::NORMAL &&
                           box.treasure_box_rarity == TREASURE_BOX_RARITY::WOOD && heap > 0;
    parts.count.SetActive(isCounted);
    // A heap of 120 shows as 99.
    parts.number->SetNumber(std::min(heap, 99));
}

} // namespace orvane
