#pragma once

#include "game/screens/gacha/presentation/LotteryProductionState.h"

namespace orvane {

// Accompanies the main movie with its cut-in, sounds and vibrations. A tap skips the rest.
class LotteryProductionRunState final : public LotteryProductionState {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    void Accompany(const PartInfo& part);
    void End();

    int currentPart = 0; // The first begins with the tap, which has its own sound.
};

} // namespace orvane
