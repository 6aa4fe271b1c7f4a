#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Part.h"

namespace orvane {

class Animator;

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

} // namespace orvane
