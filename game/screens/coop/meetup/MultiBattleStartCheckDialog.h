#pragma once

#include "engine/base/Routine.h"
#include "game/server/records/MultiRecords.h"

namespace orvane {

// The host's last question before the battle, with the ticket that it will take.
class MultiBattleStartCheckDialog {
public:
    static Task<bool> Ask(std::vector<api::MultiBattleGoods> lostGoods);
};

} // namespace orvane
