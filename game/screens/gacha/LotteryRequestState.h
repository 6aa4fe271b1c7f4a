#pragma once

#include "game/shell/flow/SceneProcState.h"

namespace orvane {

// Asks for the offers. It ends with the answer or a refusal; a failure is waited out.
class LotteryRequestState final : public SceneProcState {
public:
    void OnStart() override { Start(Request()); }

private:
    Routine Request();
};

} // namespace orvane
