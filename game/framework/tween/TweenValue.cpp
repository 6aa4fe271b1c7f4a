/*
 * Calculates a value between two ends and passes it to the kind's `Push`. `from` and `to` are kept
 * for every start; `Rewind` copies them, swapped for a reverse run, to the ends of the run and
 * then lets the kind look at the target. `Apply` works on those copies alone.
 */
#include "game/framework/tween/TweenValue.h"

#include "engine/scene/Attributes.h"
#include "engine/ui/AnimatedProperty.h"

namespace orvane {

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
    hasOwnTarget = attributes.Has("target");
    targetNode = attributes.Part("target");
}

void TweenValue::OnStart() {
    // A start by hand may come before this; rewinding again would undo a reverse one.
    if (startedByHand) return;
    Rewind(false);
    if (startSoon) StartBase();
    if (Node* target = Target(); target && (startSoon || ValueInitialize)) Push(*target, fromValue);
}

void TweenValue::Configure(Node& target, Vec4 start, Vec4 end, const Tween::Param& parameters) {
    targetNode = target;
    // Kept apart from the handle, so that losing another target does not make the tween fall back
    // on its own node.
    hasOwnTarget = &target != &GetNode();
    resultValue = from = start;
    to = end;
    param = parameters;
}

void TweenValue::Play(bool reverse) {
    startedByHand = true;
    ParamInitialized();
    Rewind(reverse);
    StartBase();
    if (Node* target = Target()) WriteFirst(*target, fromValue);
}

void TweenValue::Rewind(bool reverse) {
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
