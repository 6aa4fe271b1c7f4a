#pragma once

#include "engine/base/Signal.h"
#include "game/framework/tween/Tween.h"

#include <vector>

namespace orvane {

// What all tweens share: the delay, the passes and the finished event, which comes one frame after the last value.
// A tween that is disabled or hidden stands still, and goes on from there. One that is not running costs nothing.
class TweenBase : public Component {
public:
    TweenBase() : Component(UpdatePhase::Tweens) {}

    std::string tweenName;      // Tells the tweens of one node apart.
    bool startSoon = true;      // It starts by itself, in its first frame.
    bool completeDelete = true; // It removes itself when it has finished. Off for the tweens of templates.
    Tween::Param param;

    Signal<> Finished;
    Signal<> PassCompleted; // Each pass, also of an endless tween.
    // Called once, after `Finished`, unless the tween is started again before.
    void Then(Callback<> callback) { then = std::move(callback); }

    // Started and not yet finished; a delay and a pause count.
    bool IsRunning() const { return isReady || !pendingStarts.empty() || (startSoon && !HasStarted()); }
    bool IsEndless() const { return param.repeatCount <= 0 || param.loopType == Tween::LoopType::None; }
    // Waits until it has finished, or is disabled or gone.
    Until Ended() const;

    void Pause() { isPlay = false; }
    void Resume();

    float Delay() const { return param.delayTime; }
    void SetDelay(float seconds) { param.delayTime = seconds; }
    float TweenTime() const { return param.tweenTime; }
    void SetTweenTime(float seconds) { param.tweenTime = seconds; }

    // No caller yet.
    float TotalTime() const { return param.tweenTime + param.delayTime; }
    void SetSpendTime(float seconds) { spendTime = seconds; }
    // The time played in the current pass.
    float SpendTime() const { return spendTime; }
    // While set, no finished tween removes itself.
    static void SetForceDeleteBlock(bool block);

    void Read(const Attributes& attributes) override;
    void OnEnable() override;
    void OnUpdate() override;

protected:
    // Forgets all progress.
    void ParamInitialized();
    // Begins to play after the delay. The delay of an earlier start keeps running unless it is cancelled.
    void StartBase();
    void CancelDelays() { pendingStarts.clear(); }
    // Takes part in the frames from now on, with the progress it has.
    void TweenStart();
    // The time since its last frame does not count as played.
    void SkipElapsedTime();

    // Turns the progress into the current value.
    virtual void Apply() = 0;
    // How far along the curve it is: the pass's progress, backwards during a return pass.
    float CurveTime() const { return isForward ? percentage : 1 - percentage; }
    bool IsPlaying() const { return isPlay; }

    float percentage = 0;
    bool isForward = true;

private:
    void Advance(float seconds);
    void Finish();
    void StartWhenDue(double now);

    std::vector<double> pendingStarts; // The game times at which delays end.
    Callback<> then;
    double beforeTime = 0;
    float spendTime = 0;
    int completeCount = 0;
    bool isReady = false;
    bool isPlay = false;
    bool finished = false;
};

// A tween of up to four numbers; its kinds say what they mean and where they go.
class TweenValue : public TweenBase {
public:
    bool ValueInitialize = true; // One that waits to be started shows its start value meanwhile.

    // Both begin anew. They do not enable a disabled tween.
    void StartTween() { Play(false); }
    void StartReverseTween() { Play(true); }

    // The value of this frame.
    Vec4 GetResult() const { return IsDestroyed() ? Vec4{} : resultValue; }
    // Changes the end of the run under way; the next start takes the kind's own again.
    void EditToValue(Vec4 value) { toValue = value; }

    // The node whose look it changes; its own unless it was given another.
    Handle<Node> TargetNode() const { return hasOwnTarget ? targetNode : GetNode(); }

    // No caller yet.
    void EditFromValue(Vec4 value) { fromValue = value; }
    Connection AddCompleteCallBack(const Owner* owner, std::function<void()> listener) {
        return Finished.Connect(owner, std::move(listener));
    }
    void RemoveCompleteCallBack(Connection connection) { Finished.Disconnect(connection); }
    void RemoveCompleteCallBackAll();

    void Read(const Attributes& attributes) override;
    void OnStart() override;

protected:
    // Takes the ends that every start uses.
    void Configure(Node& target, Vec4 from, Vec4 to, const Tween::Param& parameters);
    virtual void Play(bool reverse);

    // Reads a value as this kind writes it in a template.
    virtual Vec4 ReadValue(const Attributes& attributes, std::string_view name) const = 0;
    // Looks at the target before a run.
    virtual void Prepare(Node&) {}
    virtual void Push(Node& target, Vec4 value) = 0;
    // Shows the start value at once when it is started by hand.
    virtual void WriteFirst(Node& target, Vec4 value) { Push(target, value); }

    Vec4 from;
    Vec4 to;

private:
    void Apply() override;
    void Rewind(bool reverse);
    Node* Target() const { return hasOwnTarget ? targetNode.Get() : &GetNode(); }

    Handle<Node> targetNode;
    bool hasOwnTarget = false;
    bool startedByHand = false;
    Vec4 fromValue;
    Vec4 toValue;
    Vec4 resultValue;
};

} // namespace orvane
