#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace orvane {

struct MotionEvent {
    float time = 0;   // Seconds into its motion.
    std::string text; // "attack", "effect", "se", "loopStart" or "loopEnd".
    int number = 0;   // Of the effect or the sound.
};

// The timing of one of a figure's animations, which is all that the rules need of it.
struct Motion {
    // How many times it strikes, and the frame of the first strike; -1 without one.
    int AttackCount() const;
    int FrameToAttack() const;

    std::string name;
    float duration = 0;              // Seconds.
    std::vector<MotionEvent> events; // In the order of their times.
};

// The motions of one figure.
struct MotionSet {
    // Of a `SkeletonData`, or whatever else has animations with events.
    static MotionSet Of(const auto& figure) {
        MotionSet set;
        for (const auto& animation : figure.animations) {
            Motion& motion = set.motions.emplace_back(animation.name, animation.duration);
            for (const auto& event : animation.events) motion.events.push_back({event.time, event.text, event.number});
        }
        return set;
    }
    // Those of an ordinary hero, for a unit without a figure.
    static MotionSet Standard();

    // Null when there is none of that name.
    const Motion* Find(std::string_view name) const;

    std::vector<Motion> motions;
};

// Which motion a unit plays and how far it has come. Hits land at its events and a turn ends with it, so the rules keep
// this clock themselves. A figure on screen only follows: it plays `Name` when the view says that a motion has started,
// and takes `Time` and `Speed` each frame.
class UnitMotion {
public:
    using EndCallback = std::function<void()>;

    class Listener {
    public:
        virtual void OnMotionStarted() = 0;
        virtual void OnMotionEvent(const MotionEvent& event) = 0;
        virtual void OnOneShotEnded() = 0; // Before its callback.

    protected:
        ~Listener() = default;
    };

    UnitMotion(MotionSet motions, Listener& listener);

    const MotionSet& Motions() const { return motions; }
    bool ExistAction(std::string_view name) const { return motions.Find(name); }

    // Each begins anew; "wait" stands in for a motion that the figure lacks. Without a loop the last pose is held.
    void SetAction(std::string_view name) { SetAction(name, loops); }
    void SetAction(std::string_view name, bool loop);
    // Once, and then back to "wait" or on to what was queued.
    void PlayOnce(std::string_view name, EndCallback ended = nullptr);
    // Forgets what was to follow the running motion.
    void DropEndCallback();

    std::string_view Name() const; // Empty when the figure has not even "wait".
    bool Loops() const { return loops; }
    float Time() const { return time; } // Seconds into the pass.
    bool IsWait() const;                // It waits or stands by.
    bool HasEndCallback() const { return bool(endCallback); }

    float Speed() const { return isPause ? 0 : speed; }
    void SetSpeed(float factor) { speed = factor; }
    bool IsPaused() const { return isPause; }
    void SetPaused(bool value) { isPause = value; }

    void Advance(float delta);

    // No caller yet.
    void AddAction(std::string name) { queue.push_back(std::move(name)); }
    // It begins with the next `Advance`, unless another has been asked for first or begins meanwhile.
    void SetNextAnim(std::string name);

private:
    bool PassEvents();
    void Complete();

    MotionSet motions;
    Listener& listener;
    const Motion* current = nullptr;
    bool loops = true;
    float time = 0;
    std::size_t nextEvent = 0;
    float loopHeadTime = 0;
    int starts = 0; // Tells whether a listener has begun another motion.
    float speed = 1;
    bool isPause = false;

    bool isOneShot = false;
    EndCallback endCallback;
    std::deque<std::string> queue;
    std::string nextAnim;
};

} // namespace orvane
