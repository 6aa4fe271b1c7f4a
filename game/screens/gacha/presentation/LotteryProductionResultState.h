#pragma once

#include "game/screens/gacha/presentation/LotteryProductionStates.h"

namespace orvane {

struct RarityShow;

// Shows the drawn characters one at a time, each out of a white flash. A tap brings the next once the shaking is over,
// and after the last ends the show.
class LotteryProductionResultState final : public LotteryProductionState {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    void OnTap();
    // Also calls off whatever the one before had still to do.
    void ShowNextCharacter();
    void PrepareChannels(std::size_t index) const;
    void ShowPicture(const DrawnCharacter& drawn, float zoom) const;
    void ShowStatus(const DrawnCharacter& drawn) const;
    void PlaySounds(const DrawnCharacter& drawn, const RarityShow& show);
    Routine LandStar(Handle<MoviePlayer> star, int slot, int count);
    Routine Shake(float range);

    std::size_t shownCount = 0;
    double shownTime = 0;
    bool hasSettled = false;
};

} // namespace orvane
