#pragma once

#include "engine/base/Markup.h"
#include "game/server/CommonConstant.h"
#include "game/server/records/UserRecords.h"

namespace orvane {

namespace api {
struct RewardArray;
}
class Image;

// One row of the item box: a holding of an item, goods or a material, with what its master says. The item dialog also
// takes a reward in this shape.
struct UserItemConsumeScrollData {
    static UserItemConsumeScrollData Create(const api::RewardArray& reward);

    // Only items are; whatever their master says, they recover stamina.
    bool IsUsable() const { return resourceType == CommonConstant::RESOURCE_TYPE::ITEM && holding.user_item_id != 0; }
    // In days; 0 for what never expires, below 0 for what has.
    float GetExpiryDateCount() const;
    // Whole days left, or the red "expired"; empty for what never expires.
    Markup ExpiryText() const;
    // A picture that lies in an archive of its own comes when that has loaded.
    void ShowIcon(Image& image) const;

    api::UserItem holding; // Goods and materials too, with their own ids.
    int resourceType = CommonConstant::RESOURCE_TYPE::NONE;
    std::string name;
    std::string description;
    std::string resourcePath; // Empty for a reward.
};

} // namespace orvane
