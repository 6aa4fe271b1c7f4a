#pragma once

#include "engine/base/Callback.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class Animator;

// No caller yet but `PresentRestBonus` below.
// The animation of the rest bonus: a chest that grows finer in three steps, the last of which tells the reward's rank.
// Each step's outcome is a flag for the template's states, such as "RB1TO2=3".
class LeaveBonusAnimController : public Component {
public:
    // `onFinish` runs once, with the seconds for which the last picture should stay: 1, or 0 after a skip.
    void Initialize(int rewardRank, Callback<float> onFinish);

private:
    void Finish(float secondsToWait);

    Handle<Animator> animator;
    Callback<float> callback;
};

// Decides, behind the closed cover, where a player goes on after the login bonus: in the battle or on the map that was
// interrupted, or else at home. A run that cannot be resumed is dropped, and the player goes home.
//
// It can also present the rest bonus, the reward for the time away, which is not part of its own flow.
class LeaveBonusSceneController : public SceneBaseController {
public:
    // No caller yet. Fetches the bonus, plays its animation between an opening and a closing of the cover, and
    // refreshes the header's values. It ends at once when the server refuses.
    Routine PresentRestBonus();

protected:
    void SceneStart() override;

private:
    Routine Route();

    Routine LoadRestBonus(int rewardRank);
    Routine WaitEffectFinish();
    void OnFinishAnim(float secondsToWait);

    LoadedAssets assets;
    std::optional<float> secondsAfterAnim; // Known once the animation is over.
};

} // namespace orvane
