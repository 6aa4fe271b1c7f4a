#pragma once

// Which holdings each tab of the item box lists.

#include "game/screens/rewards/items/UserItemConsumeScrollData.h"
#include "game/server/requests/ItemRequests.h"

namespace orvane {

enum class ItemTab { Consume, Enhancement, Skill };

// A set bit hides its category. No holding belongs to `Consume_Event` or `Skill_Others`.
enum ItemMuteFilter : int {
    Consume_Recover = 1,
    Consume_Ticket = 2,
    Consume_Event = 4,
    Enhance_ExpChara = 8,
    Enhance_Special_Skill = 16,
    Enhance_ExpGuardian = 32,
    Enhance_Orb = 64,
    Skill_Up = 128,
    Skill_Others = 256,
};

// In the answer's order, items before goods. A holding of none, or without a master, is left out. Items and goods that
// belong to no category are listed only while none of their tab's filters is off.
std::vector<UserItemConsumeScrollData> ListHoldings(const api::ItemGetRequest::ResponseParam& answer, ItemTab tab,
                                                    int muteBits);

} // namespace orvane
