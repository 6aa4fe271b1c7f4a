/*
 * Works out the boxes and items that a won stage adds to a run. The type of the entry from
 * NoBoxesYet decides the rest: DropsOf offers either a number of wooden boxes or a finer single
 * box, and PickUp merges that into the entry.
 */
#include "sample/server/battle/Spoils.h"

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::TREASURE_BOX_RARITY;
using CommonConstant::TREASURE_BOX_TYPE;

constexpr int maxItems = 5;

int NextRarity(int rarity) {
    return rarity == TREASURE_BOX_RARITY::WOOD ? TREASURE_BOX_RARITY::SILVER
                                               : std::min<int>(rarity + 1, TREASURE_BOX_RARITY::RAINBOW);
}

std::vector<TreasureBox> Wooden(int number) {
    // No boxes means an empty list, not an entry with the number 0.
    if (number <= 0) return {};
    return {{TREASURE_BOX_TYPE::NORMAL, TREASURE_BOX_RARITY::WOOD, TREASURE_BOX_RARITY::NONE, number}};
}

} // namespace

TreasureBox NoBoxesYet(const CacheMasterQuest& quest) {
    if (quest.treasure_flag != 0) return {.treasure_box_type = TREASURE_BOX_TYPE::STEP};
    return {TREASURE_BOX_TYPE::NORMAL, TREASURE_BOX_RARITY::WOOD};
}

DropTreasureBox DropsOf(const StageBattle& battle, const TreasureBox& held) {
    if (held.treasure_box_type != TREASURE_BOX_TYPE::STEP) return {Wooden(battle.boxes), Wooden(battle.late_boxes)};

    // A stage that would give two boxes gives two steps; a late win only makes sure that there is a box.
    const int before = held.treasure_box_rarity;
    // With two boxes, a wooden one becomes silver and then one rarity finer still; rainbow stays
    // rainbow.
    int finer = before;
    for (int step = 0; step < battle.boxes; ++step) finer = NextRarity(finer);
    return {{{TREASURE_BOX_TYPE::STEP, finer, before, 1}},
            {{TREASURE_BOX_TYPE::STEP, std::max<int>(before, TREASURE_BOX_RARITY::WOOD), before, 1}}};
}

void PickUp(TreasureBox& held, const TreasureBox& dropped) {
    // A step box already carries its new rarity, so it replaces the held one, while wooden ones
    // add up.
    if (dropped.treasure_box_type == TREASURE_BOX_TYPE::STEP)
        held = dropped;
    else
        held.number += dropped.number;
}

void AddItems(std::vector<StageBuff>& held, int itemType, int number) {
    StageBuff* item = FindRow(held, &StageBuff::buff_type, itemType);
    if (!item && number > 0) item = &held.emplace_back(itemType);
    // Four held and three found make five. Taking away an item that isn't held does nothing, and
    // an entry that is used up stays in the list with 0.
    if (item) item->number = std::clamp(item->number + number, 0, maxItems);
}

} // namespace orvane::sample
