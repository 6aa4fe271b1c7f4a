/*
 * Waits on the running opening film for a tap, then starts the main film and reports "Next".
 */
#include "game/screens/gacha/presentation/LotteryProductionTapState.h"

#include "game/screens/gacha/presentation/GachaCues.h"
#include "game/shell/flow/AppHandheld.h"

namespace orvane {

void LotteryProductionTapState::OnStart() {
    openingPart = Container().parts.frontPlayer->PartIndex();
    ListenForTaps([this] { OnTap(); });
}

void LotteryProductionTapState::OnTap() {
    const GachaContainer& show = Container();
    MoviePlayer& main = *show.parts.backPlayer;
    MoviePlayer& opening = *show.parts.frontPlayer;
    // A tap counts only once the opening has passed the part noted in OnStart: from 0, part 1 is
    // the first that will do. Earlier taps are dropped, and the player can tap again.
    if (main.GetStatus() != MoviePlayer::Status::Ready || opening.PartIndex() <= openingPart) return;

    PlaySe(GachaCues::SE_GA_1003_tap_team);
    main.Play();
    opening.Stop();
    if (show.productionTable.vibratesAtTap) AppHandheld::Vibrate();
    SetResult("Next");
}

} // namespace orvane
