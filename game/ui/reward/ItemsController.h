#pragma once

#include "engine/scene/Component.h"

#include <span>

namespace orvane {

namespace api {
struct RewardArray;
}

// A row of rewards: `<ItemsController/>` on a part with the slots "Item1" to "Item24", each an `ItemNumController`.
class ItemsController : public Component {
public:
    static constexpr std::size_t slotCount = 24;

    // Slots without a reward are emptied, and rewards without a slot are not shown. `types` are the rewards' labels, as
    // far as it reaches.
    void Initialize(std::span<const api::RewardArray> itemData, std::span<const int> types = {});
};

} // namespace orvane
