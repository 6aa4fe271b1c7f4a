/*
 * Drives a tween from its start to its finish. A start plays at once or queues the time at which
 * its delay ends; after that `OnUpdate` advances the pass, `Apply` turns the progress into a
 * value, and the kind's `Push` writes it to the target. `isReady` says that a run is under way and
 * `isPlay` that it is not paused; the progress moves only while both hold.
 */
#include "game/framework/tween/TweenBase.h"

#include "engine/base/Clock.h"
#include "engine/base/Services.h"
#include "engine/scene/Attributes.h"
#include "engine/scene/Pace.h"
#include "engine/ui/AnimatedProperty.h"

namespace orvane {
namespace {

struct TweenSettings {
    bool forceDeleteBlock = false;
};

// Keeps a time that the steps add up to exactly from taking one step more by rounding.
constexpr float timeTolerance = 1e-5f;

} // namespace

Until TweenBase::Ended() const {
    // The wait holds a handle and not a pointer, so it may outlive the tween and ends when that is
    // gone.
    return Until([self = Handle(this)] { return !self || !self->IsEnabled() || !self->IsRunning(); });
}

void TweenBase::Resume() {
    // For a tween that plays already, resetting the clock would drop the time since its last
    // frame.
    if (std::exchange(isPlay, true)) return;
    SkipElapsedTime();
    SetUpdating(true);
}

void TweenBase::SetForceDeleteBlock(bool block) {
    Service<TweenSettings>().forceDeleteBlock = block;
}

void TweenBase::Read(const Attributes& attributes) {
    using enum Tween::LoopType;
    tweenName = attributes.String("name");
    // The name decides only the default; an `auto` in the template wins over it.
    startSoon = attributes.Bool("auto", tweenName.empty());
    completeDelete = attributes.Bool("remove");
    param.delayTime = attributes.Float("delay");
    param.easeType = ReadEase(attributes);
    param.loopType = attributes.Choice("loop", {{"none", None}, {"loop", Loop}, {"pingpong", PingPong}}, Loop);
    param.repeatCount = attributes.Int("repeat", 1);
    param.tweenTime = attributes.Float("time", param.tweenTime);
}

void TweenBase::OnEnable() {
    // Otherwise the whole time it was disabled would count as one long step.
    SkipElapsedTime();
}

void TweenBase::OnUpdate() {
    const double now = Clock::Time();
    const double before = std::exchange(beforeTime, now);
    const float pace = Pace::Of(GetNode());
    // A pace below 1 stretches the delays. With a frame of 0.02 s and a pace of 0.25, each due
    // time moves on by 0.015 s, so only 0.005 s of the delay pass. At a pace of 0 they stand
    // still, hence this comes before the return.
    for (double& due : pendingStarts) due += Clock::DeltaTime() * (1 - pace);
    if (pace == 0) return;
    if (isReady && finished) return Finish();

    if (isReady && isPlay)
        Advance(static_cast<float>(now - before) * pace);
    else if (pendingStarts.empty())
        SetUpdating(false);
    // Comes after the advance, so a run that starts in this frame makes its first step in the
    // next.
    if (!pendingStarts.empty()) StartWhenDue(now);
}

void TweenBase::ParamInitialized() {
    spendTime = percentage = 0;
    completeCount = 0;
    isForward = true;
    isReady = isPlay = finished = false;
    then = nullptr;
}

void TweenBase::StartBase() {
    // Delays that ran out while it stood still would cut this one short.
    std::erase_if(pendingStarts, [](double due) { return due <= Clock::Time(); });
    if (param.delayTime > 0) {
        pendingStarts.push_back(Clock::Time() + param.delayTime);
        SetUpdating(true);
    } else {
        isPlay = true;
        TweenStart();
    }
}

void TweenBase::TweenStart() {
    isReady = true;
    SkipElapsedTime();
    SetUpdating(true);
}

void TweenBase::SkipElapsedTime() {
    beforeTime = Clock::Time();
}

void TweenBase::StartWhenDue(double now) {
    // Delays that end in the same frame are removed together and start it once.
    if (std::erase_if(pendingStarts, [&](double due) { return now + timeTolerance >= due; }) == 0) return;
    isPlay = true;
    TweenStart();
}

void TweenBase::Advance(float seconds) {
    spendTime += seconds;
    if (param.loopType == Tween::LoopType::None) return Apply();
    // A tween time of 0 fails this test from the first step on, which keeps it out of the
    // division.
    if (spendTime + timeTolerance < param.tweenTime) {
        percentage = spendTime / param.tweenTime;
        return Apply();
    }

    // Time beyond the end is not carried over: after a step of 0.5 s in a pass of 0.3 s, the next
    // pass begins at 0.
    spendTime = 0;
    percentage = 1;
    Apply();
    if (param.loopType == Tween::LoopType::PingPong) isForward = !isForward;
    // A ping-pong has just turned round here, so only the return trip counts: a repeat count of 2
    // takes four passes. In a plain loop `isForward` stays true and each pass counts.
    if (param.repeatCount >= 1 && isForward) finished = ++completeCount >= param.repeatCount;
    PassCompleted.Fire();
}

void TweenBase::Finish() {
    isReady = false;
    CancelDelays(); // Those of earlier starts would only report this end a second time.
    // Taken out before the callbacks run, since one of them may start the tween again and set a
    // new one.
    const Callback<> once = std::exchange(then, nullptr);
    if (completeDelete && !Service<TweenSettings>().forceDeleteBlock) Destroy();
    param.finishedCallback();
    Finished.Fire();
    once();
}

void TweenValue::RemoveCompleteCallBackAll() {
    param.finishedCallback = nullptr;
    Finished.Clear();
    Then(nullptr);
}

void TweenValue::Read(const Attributes& attributes) {
    TweenBase::Read(attributes);
    from = ReadValue(attributes, "from");
    to = ReadValue(attributes, "to");
    ValueInitialize = attributes.Bool("preset", true);
    // Kept apart from the handle, so that a target that is gone is not replaced by the tween's own
    // node.
    hasOwnTarget = attributes.Has("target");
    targetNode = attributes.Part("target");
}

void TweenValue::OnStart() {
    // A start by hand has done all this already; going on would start it twice and undo a reverse.
    if (startedByHand) return;
    Rewind(false);
    if (startSoon) StartBase();
    if (Node* target = Target(); target && (startSoon || ValueInitialize)) Push(*target, fromValue);
}

void TweenValue::Configure(Node& target, Vec4 start, Vec4 end, const Tween::Param& parameters) {
    targetNode = target;
    hasOwnTarget = &target != &GetNode();
    resultValue = from = start;
    to = end;
    param = parameters;
}

void TweenValue::Play(bool reverse) {
    startedByHand = true;
    ParamInitialized();
    // `Prepare` runs in here and so sees the target before `WriteFirst` changes it.
    Rewind(reverse);
    StartBase();
    if (Node* target = Target()) WriteFirst(*target, fromValue);
}

void TweenValue::Rewind(bool reverse) {
    // A reverse run swaps the ends and still plays forwards, so the ease also begins anew at `to`.
    resultValue = fromValue = reverse ? to : from;
    toValue = reverse ? from : to;
    if (Node* target = Target()) Prepare(*target);
}

// Without its target it still runs to its end, because somebody may be waiting for that.
void TweenValue::Apply() {
    resultValue = Eased(param.easeType, fromValue, toValue, CurveTime());
    if (Node* target = Target()) Push(*target, resultValue);
}

} // namespace orvane
