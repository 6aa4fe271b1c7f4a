#pragma once

#include "game/server/requests/BattleRequests.h"

namespace orvane {

class BattleContainer;

// What the server is told of a battle that has its result.
class BattleReport {
public:
    // All but the used items, which the item bar counts.
    static api::BattleEndRequest::RequestParam End(const BattleContainer& battle);
    static api::BattleContinueRequest::RequestParam Continue(const BattleContainer& battle);
};

} // namespace orvane
