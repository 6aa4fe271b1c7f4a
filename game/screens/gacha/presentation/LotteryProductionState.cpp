/*
 * Gives the presentation's states their taps, cues and delays. A state that calls ListenForTaps is
 * taken off the shared gesture again by OnFinished, so an override of OnFinished has to call this
 * one.
 */
#include "game/screens/gacha/presentation/LotteryProductionState.h"

#include "game/screens/gacha/presentation/GachaCues.h"

namespace orvane {

void LotteryProductionState::ListenForTaps(std::function<void()> onTap) {
    listens = true;
    Container().gesture->AddEventListener(nullptr, GestureEvent::OnTap,
                                          {this, [onTap = std::move(onTap)](const TouchStatus&) { onTap(); }});
}

void LotteryProductionState::OnFinished() {
    if (std::exchange(listens, false)) Container().gesture->RemoveEventListener(nullptr, GestureEvent::OnTap);
}

void LotteryProductionState::PlaySe(std::string_view cue, Overlap channelOverlap, std::string_view group) {
    AppSound::Play(GachaCues::SE_CUESHEET, cue, AppSound::Sound::se, group, false, Overlap::AFTER, channelOverlap);
}

Routine LotteryProductionState::DelayMethod(float seconds, std::function<void()> action) {
    // The coroutine takes the action by value and so keeps it alive through the wait, after the
    // caller has returned.
    co_await Seconds(seconds);
    action();
}

} // namespace orvane
