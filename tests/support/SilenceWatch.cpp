/*
 * Adds up the time in which the input is locked and the network or the relay room is busy with
 * nothing on screen to show it, and logs once when that passes the limit.
 */
#include "tests/support/SilenceWatch.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/data/coop/RelayManager.h"
#include "game/framework/http/HttpDaemon.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"

namespace orvane::test {
namespace {

constexpr double longestSilence = 1.5; // Seconds. The waiting indicator leaves the player as long without a sign.

bool IsSilent() {
    return InputLock::IsLock() && !LayerController::IsCovered() && !LayerController::IsWaiting() &&
           (!HttpDaemon::Instance().IsIdle() || RelayManager::Room().IsBusy());
}

} // namespace

void SilenceWatch::Look(double seconds) {
    if (!IsSilent() || holder != InputLock::Holder()) {
        silentFor = 0;
        holder = InputLock::Holder();
        return;
    }
    // Only the step that crosses the limit logs: from 1.4 a step of 0.2 gives 1.6 and reports,
    // while the next begins above 1.5 and stays quiet.
    const bool wasBearable = silentFor <= longestSilence;
    silentFor += seconds;
    if (wasBearable && silentFor > longestSilence)
        Log::Error("{} ignores the player and waits for the network, held by {}, and nothing shows it.",
                   World::Current().SceneName(), holder);
}

} // namespace orvane::test
