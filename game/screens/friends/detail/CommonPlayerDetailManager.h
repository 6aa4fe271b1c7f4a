#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Routine.h"
#include "engine/scene/Component.h"

#include <cstdint>

namespace orvane {

// Shows another player: it fetches the player and what the dialog needs, and lives until that is closed.
//
//     CommonPlayerDetailManager::ShowOther(userId, {this, [this](int follow, int favorite) {...}});
class CommonPlayerDetailManager : public Component {
public:
    // Gets the follow condition and the favourite flag as the viewer left them.
    using FinishFunction = Callback<int, int>;

    // `onFinish` runs when the dialog is gone. A refusal is shown instead. Party 0 is the one that the server chooses.
    static void ShowOther(std::int64_t userId, FinishFunction onFinish = nullptr, int partyNo = 0);

private:
    Routine Run(std::int64_t userId, FinishFunction onFinish, int partyNo);
    Task<> Show(std::int64_t userId, FinishFunction onFinish, int partyNo);
};

} // namespace orvane
