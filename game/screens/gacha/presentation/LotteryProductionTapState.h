#pragma once

#include "game/screens/gacha/presentation/LotteryProductionState.h"

namespace orvane {

// The opening plays and runs into its loop. From then on a tap starts the main movie.
class LotteryProductionTapState final : public LotteryProductionState {
public:
    void OnStart() override;

private:
    void OnTap();

    int openingPart = 0;
};

} // namespace orvane
