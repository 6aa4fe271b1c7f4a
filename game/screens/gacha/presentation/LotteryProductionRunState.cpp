/*
 * Keeps sounds and vibrations in step with the main movie, which is already playing when this
 * state begins. OnStart sets up the cut-in, the gate sound and the tap; OnUpdate then watches the
 * players and accompanies each part it sees begin. The tap and the end of the movie both leave
 * through End.
 */
#include "game/screens/gacha/presentation/LotteryProductionRunState.h"

#include "game/screens/gacha/presentation/GachaConfig.h"
#include "game/screens/gacha/presentation/GachaCues.h"
#include "game/shell/flow/AppHandheld.h"

namespace orvane {

namespace {

using Status = MoviePlayer::Status;

} // namespace

void LotteryProductionRunState::OnStart() {
    const GachaContainer& show = Container();
    if (const std::optional<PartInfo>& cutIn = show.productionTable.cutIn) {
        show.Queue(*show.parts.frontPlayer, {*cutIn});
        // The delay counts from the player's tap, which started this state. Holding `show` by
        // reference is sound because the container belongs to the scene, which outlasts the
        // state's routines.
        After(cutIn->delay, [this, &show] {
            show.parts.frontPlayer->Play();
            Accompany(*show.productionTable.cutIn);
        });
    }
    After(GachaConfig::ArrivalGateSEDelay, [] { PlaySe(GachaCues::SE_GA_1004_arrival_gate); });
    ListenForTaps([this] { End(); });
}

void LotteryProductionRunState::OnUpdate() {
    const GachaContainer& show = Container();
    if (show.parts.frontPlayer->GetStatus() == Status::PlayEnd) show.parts.frontPlayer->Stop();
    if (show.parts.backPlayer->GetStatus() == Status::PlayEnd) return End();

    // The player is polled, so the index is remembered to accompany a part once and not in each
    // frame it lasts.
    if (const int part = show.parts.backPlayer->PartIndex(); part > currentPart) {
        currentPart = part;
        Accompany(show.productionTable.mainTable.at(part));
    }
}

void LotteryProductionRunState::Accompany(const PartInfo& part) {
    if (part.isVive) AppHandheld::Vibrate();
    for (const std::string_view cue : part.changedSe) PlaySe(cue);
    for (const SeRecord& later : part.delaySes) After(later.delay, [cue = later.seName] { PlaySe(cue); });
}

void LotteryProductionRunState::End() {
    Container().parts.frontPlayer->Stop();
    Container().parts.backPlayer->Stop();
    SetResult("Next");
}

} // namespace orvane
