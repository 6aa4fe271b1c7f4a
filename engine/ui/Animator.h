#pragma once

#include "engine/base/Signal.h"
#include "engine/ui/AnimationState.h"

#include <set>

namespace orvane {

// Plays one of a part's animation states at a time; the <State> elements of a part make its animator. Each time it is
// enabled or shown it starts over: in its first state, unless a flag that is set or a `Play` since then says otherwise.
//
//     animator->SetFlag("isTap", true);
//     co_await animator->Ended("EndAnimationState");
class Animator : public Component {
public:
    Animator() : Component(UpdatePhase::Tweens) {}

    Signal<const std::string&> StateEnded; // A state that does not loop has played out.
    Signal<const std::string&> EventReached;

    void AddState(AnimationState state);
    bool HasState(std::string_view name) const;

    // An unknown state is logged and changes nothing.
    void Play(std::string_view name, float normalizedTime = 0);
    // Shows the current state's last picture now; its remaining events and its end are reported at the next update.
    void JumpToEnd();
    void SetFlag(std::string_view name, bool value);
    bool Flag(std::string_view name) const { return flags.contains(name); }

    // Of the current state. The time counts passes: 1 is the end of the first, and a loop goes beyond.
    std::string_view StateName() const;
    bool IsLooping() const;
    float NormalizedTime() const;

    float Speed() const { return speed; }
    void SetSpeed(float value) { speed = value; }

    // Waits until that state has ended (empty: the current one), or the animator is gone or has no such state.
    Until Ended(std::string_view name = {}) const;

    void Read(const Attributes& attributes) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

private:
    struct Entry {
        AnimationState state;
        int endings = 0;
    };

    // What a value was before any state moved it.
    struct Original {
        Handle<Node> target;
        AnimatedProperty property;
        Vec4 value;
    };

    std::optional<std::size_t> IndexOf(std::string_view name) const;
    const AnimationState& Current() const { return states[current].state; }
    void Restart();
    void Enter(std::size_t index, float normalizedTime = 0);
    void FollowFlags();
    Vec4 OriginOf(std::size_t track);
    void Pose();
    bool ReportEvents();
    void EndState();

    std::vector<Entry> states;
    std::set<std::string, std::less<>> flags;
    std::vector<Original> originals;
    float speed = 1;

    std::size_t current = 0;
    std::vector<Vec4> origins; // Where each track of the current state starts.
    double time = 0;
    double reportedUntil = 0; // Events before this time have been reported.
    bool entered = false;
    bool ended = false;
    int entries = 0; // Tells when a listener has entered another state.
};

} // namespace orvane
