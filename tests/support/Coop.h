#pragma once

// The way into a co-op battle without the lobby's screens, for the client in use:
//
//     Journey journey(Start{});
//     const std::int64_t battle = HostCoopBattle();
//     journey.AddClient("tablet");
//     JoinCoopBattle(battle);
//
// `journey.Server().Hall()` has the room service and its lines, to slow, drop or wipe them, and the stand-ins.

#include "tests/support/Journey.h"

namespace orvane::test {

// Both leave the client as the waiting room does: in the room, paid up, and with the stage in `MultiShareData`. Then
// they change to `scene`, unless that is empty. The first gives the battle's result id.
std::int64_t HostCoopBattle(int multiBattleId = 1, const std::string& scene = "MultiBattleScene");
void JoinCoopBattle(std::int64_t resultId, const std::string& scene = "MultiBattleScene");

} // namespace orvane::test
