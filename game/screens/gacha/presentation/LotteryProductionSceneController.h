#pragma once

#include "game/screens/gacha/presentation/GachaContainer.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// The show between a paid draw and its result: a loading movie, the opening, the player's tap, the gates, and then each
// character in turn. It asks the server nothing. Whatever goes wrong in it, the result screen follows.
class LotteryProductionSceneController : public SceneBaseController {
public:
    GachaContainer& Container() { return container; }

    // Goes on to the result, unless it is on its way there.
    void SkipToResult(std::string_view reason);

    // The effects play at a fifth of the player's setting, and the music is silent, until they are given back.
    void TurnEffectsDown();
    void SilenceMusic();
    void GiveVolumesBack();

    void OnUpdate() override;

private:
    void SceneStart() override;
    void SceneDestroy() override { GiveVolumesBack(); } // A jump to the title passes no state.
    void BuildStateMachine();

    GachaContainer container;
    bool holdsVolumes = false;
};

} // namespace orvane
