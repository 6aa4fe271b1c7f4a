/*
 * Fills a fixed row of numbered slots from a list of rewards, leaving the display of each to the
 * slot's own controller.
 */
#include "game/ui/reward/ItemsController.h"

#include "engine/scene/ElementType.h"
#include "game/server/records/CommonRecords.h"
#include "game/ui/reward/ItemNumController.h"

namespace orvane {

namespace {
const auto itemsElement = ElementType::Behaviour<ItemsController>("ItemsController");
} // namespace

void ItemsController::Initialize(std::span<const api::RewardArray> itemData, std::span<const int> types) {
    for (std::size_t index = 0; index < slotCount; ++index) {
        // Names count from 1, so index 0 looks for "Item1".
        const Part<ItemNumController> slot(GetNode(), fmt::format("Item{}", index + 1));
        if (!slot) continue;
        // With 3 rewards and 2 types, the third reward gets type 0 and the slots from "Item4" on
        // are emptied.
        if (index < itemData.size())
            slot->Initialize(itemData[index], index < types.size() ? types[index] : 0);
        else
            slot->SetInactiveIcon();
    }
}

} // namespace orvane
