/*
 * Plays the rest bonus animation for a reward's rank and reports back when it ends or is skipped.
 * `Initialize` hooks up both endings, then draws the three steps and sets them as animator flags;
 * either ending goes through `Finish`.
 */
#include "game/screens/rewards/resume/LeaveBonusAnimController.h"

#include "engine/base/Random.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/Animator.h"
#include "game/ui/Button.h"
#include "game/ui/view/CompleteEvents.h"

namespace orvane {

namespace {

const auto leaveBonusAnimElement = ElementType::Behaviour<LeaveBonusAnimController>("LeaveBonusAnimController");

constexpr float secondsOfLastPicture = 1;

struct Steps {
    int first = 0;
    int second = 0;
    int last = 0;
};

// The first two steps only hint at the rank.
Steps DrawSteps(int rank) {
    // `Range` is given one more than the highest wanted number: for 2 to 3 it gets 2 and 4.
    const auto between = [](int least, int most) { return Random::Range(least, most + 1); };
    switch (rank) {
    case 1: return {1, 1, rank};
    case 2: return {between(1, 2), between(1, 2), rank};
    case 3: return {between(2, 3), between(1, 2), rank};
    case 4: return {between(3, 4), 3, rank};
    default: return {0, 0, rank};
    }
}

} // namespace

void LeaveBonusAnimController::Initialize(int rewardRank, Callback<float> onFinish) {
    callback = std::move(onFinish);
    animator = GetNode().GetOrAdd<Animator>();
    GetNode().GetOrAdd<AnimationCompleteEvent>().SetAnimationFinishFunction(
        {this, [this] { Finish(secondsOfLastPicture); }});

    const Part<Button> skip(GetNode(), "SkipButton");
    skip->SetEnableButtonAnimation(false);
    skip->SetOnClickEvent(this, [this] { Finish(0); });

    // Rank 3 may draw 2, 1, 3, which sets "RB1TO2=2", "RB2TO3=1" and "RB4TO5=3".
    const Steps steps = DrawSteps(rewardRank);
    animator->SetFlag(fmt::format("RB1TO2={}", steps.first), true);
    animator->SetFlag(fmt::format("RB2TO3={}", steps.second), true);
    animator->SetFlag(fmt::format("RB4TO5={}", steps.last), true);
}

void LeaveBonusAnimController::Finish(float secondsToWait) {
    animator->SetSpeed(0);
    // The member is emptied before the call, so a skip and the animation's end cannot both report.
    std::exchange(callback, {})(secondsToWait);
}

} // namespace orvane
