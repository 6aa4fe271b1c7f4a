#pragma once

#include "game/media/sound/AppSound.h"
#include "game/screens/gacha/presentation/LotteryProductionSceneController.h"

namespace orvane {

// What the steps of the presentation share. Their delayed actions are their own routines, and so end with them.
class LotteryProductionState : public SceneProcState {
public:
    void OnFinished() override;

protected:
    using Overlap = AppSound::OverlapType;

    LotteryProductionSceneController& Scene() const { return SceneController<LotteryProductionSceneController>(); }
    GachaContainer& Container() const { return Scene().Container(); }

    // Hears taps anywhere on the screen until the state is left.
    void ListenForTaps(std::function<void()> onTap);
    void After(float seconds, std::function<void()> action) { Start(DelayMethod(seconds, std::move(action))); }
    // A cue of the show. Unless told otherwise, it ends the effects before it.
    static void PlaySe(std::string_view cue, Overlap channelOverlap = Overlap::AFTER, std::string_view group = "SE1");

private:
    Routine DelayMethod(float seconds, std::function<void()> action);

    bool listens = false;
};

} // namespace orvane
