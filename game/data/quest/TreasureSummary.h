#pragma once

#include "game/server/CommonConstant.h"
#include "game/server/records/MapRecords.h"

#include <span>

namespace orvane {

// What a run has gathered, as the one box that screens show: a heap of wooden boxes, or a single box that rises in
// rarity. The first entry says which; the last one has counted the heap.
inline api::TreasureBox SummariseTreasure(std::span<const api::TreasureBox> boxes) {
    using CommonConstant::TREASURE_BOX_TYPE;
    if (boxes.empty()) return {};
    api::TreasureBox summary{.treasure_box_type = boxes.front().treasure_box_type};
    if (summary.treasure_box_type == TREASURE_BOX_TYPE::STEP) {
        summary.treasure_box_rarity = boxes.front().treasure_box_rarity;
        summary.number = 1;
    } else if (summary.treasure_box_type == TREASURE_BOX_TYPE::NORMAL) {
        summary.treasure_box_rarity = CommonConstant::TREASURE_BOX_RARITY::WOOD;
        summary.number = boxes.back().number;
    }
    return summary;
}

// Empty for a rarity that has no box.
inline std::string_view TreasureBoxSpriteName(int rarity) {
    using CommonConstant::TREASURE_BOX_RARITY;
    switch (rarity) {
    case TREASURE_BOX_RARITY::WOOD: return "cmnicn_treas_wood";
    case TREASURE_BOX_RARITY::SILVER: return "cmnicn_treas_silv";
    case TREASURE_BOX_RARITY::GOLD: return "cmnicn_treas_gold";
    case TREASURE_BOX_RARITY::RAINBOW: return "cmnicn_treas_rainb";
    default: return {};
    }
}

} // namespace orvane
