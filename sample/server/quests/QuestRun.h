#pragma once

// A quest from its start to its rewards. The map and its battles are run elsewhere, and call in here.

#include "game/server/requests/MapRequests.h"
#include "sample/server/quests/Helpers.h"

#include <optional>

namespace orvane::sample {

struct BegunQuest {
    const api::CacheMasterQuest& master;
    std::optional<LentHelper> lent; // None when the player goes without.
    int synopsisId = 0;             // What the cover tells on the way to the map; 0 lets it open at once.
};

// The members of the answer to the last battle's end.
struct QuestEnd {
    Shared<api::QuestResult> quest_result;
    Shared<api::ChangeResult> change_result;
    api::UpdateUser update_user;
};

// Checks the quest and the helper, and takes the stamina. A quest that was under way is given up.
BegunQuest BeginQuest(Call& call, const api::MapStartRequest::RequestParam& asked);

// How often a battle of the quest saw a Clock Break and Bullet Time.
void NoteFeats(Call& call, int clockBreaks, int bulletTimes);

// The boss is beaten: judges the missions, gives experience and rewards, and opens the next quest. `map` tells the
// invincible time left, the cleared stages, the parties that set out and the boxes found. A quest is finished once.
QuestEnd FinishQuest(Call& call, const api::Map& map);

} // namespace orvane::sample
