#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

#include <span>

namespace orvane {

namespace api {
struct RewardArray;
}

// One reward as an icon with its count, "x3": `<ItemNumController/>`. Characters, guardians and weapons have no count.
// The screen keeps the icon frames' archive loaded; the pictures of units and weapons come by themselves.
class ItemNumController : public Component {
public:
    // `rewardType` is a `MULTI_BATTLE_REWARD_TYPE`, or 0 for no label. A reward of the number 0 is an empty slot.
    void Initialize(const api::RewardArray& item, int rewardType = 0);
    // The look of an empty slot.
    void SetInactiveIcon();
    void SetRewardText(int type);

    void OnCreate() override;

private:
    // False when the reward is no unit or weapon that the master data knows.
    bool ShowOwnPicture(const api::RewardArray& item);
    void UseFrame(Node& node);
    void ClearIcon();

    Part<Text> num;
    Handle<Image> icon;
    Part<Text> label;
    Handle<Node> frame; // Stands in the place of the icon's sprite.
};

// A row of rewards: `<ItemsController/>` on a part with the slots "Item1" to "Item24", each an `ItemNumController`.
class ItemsController : public Component {
public:
    static constexpr std::size_t slotCount = 24;

    // Slots without a reward are emptied, and rewards without a slot are not shown. `types` are the rewards' labels, as
    // far as it reaches.
    void Initialize(std::span<const api::RewardArray> itemData, std::span<const int> types = {});
};

} // namespace orvane
