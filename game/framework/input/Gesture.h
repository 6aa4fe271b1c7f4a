#pragma once

#include "engine/base/Callback.h"
#include "engine/input/Input.h"
#include "engine/scene/Node.h"

#include <array>
#include <vector>

namespace orvane {

// Turns touches into gestures. A listener on a target hears those on the colliders at and below that node; a listener
// without a target hears them all over the screen. Distances are canvas units. The mouse arrives as finger 0.
// A touch that begins on a widget, on a blocking collider or on an overlay above the gesture's scene is no gesture.
class Gesture : public Component {
public:
    enum class GestureEvent { OnClick, OnOver, OnOut, OnMove, OnDown, OnUp, OnTap, OnDoubleTap, OnHold, OnFlick };
    enum class GesturePhase { None, Down, Up, Hold, Stay, Move };

    // What is known of one finger. Times are game time.
    struct TouchStatus {
        int fingerId = 0;
        Vec2 startPosition;
        Vec2 nowPosition;
        Vec2 prePosition;
        Vec2 move;
        double startTime = 0; // Of the down or the latest move: the hold counts from here.
        double touchTime = 0;
        double preTime = 0;
        double moveStartTime = 0;
        TouchPhase phase = TouchPhase::Began;
        GesturePhase prePhase = GesturePhase::None;
    };
    using OnClickCallback = Callback<const TouchStatus&>;

    struct TouchHistory {
        int fingerId = 0;
        Vec2 position;
        double touchTime = 0;
    };

    // The limits of recognition, shared by every gesture, pointer handler and pager.
    struct Thresholds {
        float doubleTapInterval = 0.5f;
        float doubleTapRange = 5;
        float holdThresholdTime = 1.5f;
        float flickTime = 0.5f;
        float flickDistance = 20; // Up to here a release is a click.
    };
    static const Thresholds& Limits();

    static constexpr int MaxTouches = 5;
    bool IsRecHistory = false;
    // Off for a gesture that is to work across buttons, such as a flick over a page of cards.
    bool yieldsToWidgets = true;

    Gesture() : Component(UpdatePhase::Tweens) {}

    // A null target is the whole screen. A second listener for one target and event is logged and refused.
    void AddEventListener(const Node* target, GestureEvent type, OnClickCallback callback);
    void RemoveEventListener(const Node* target, GestureEvent type);

    // The latest samples, the oldest first, while `IsRecHistory` is set.
    std::span<const TouchHistory> History() const { return history; }

    // No caller yet.
    static void SetDoubleTapInterval(float seconds);
    static void SetDoubleTapRange(float units);
    static void SetHoldThresholdTime(float seconds);
    static void SetFlickTime(float seconds);
    static void SetFlickDistance(float units);
    void AllRemoveEventListener() { listeners.clear(); }
    int GetTouchCount() const;
    std::span<const TouchStatus> GetTouchStatus() const { return statuses; }
    // Has the next frame drop the listeners whose targets are gone. They are never called in any case.
    void RemoveMissingObjectListenerRequest() { purgeRequested = true; }
    // Forgets all touches and listeners; a new gesture is in that state already.
    void Initialize();
    // Switches recognition on and off. A touch that begins while it is off is no gesture, even if it lasts.
    void SetActive(bool value) { recognising = value; }

    void OnUpdate() override;
    void OnDisable() override { hits = {}; }

private:
    struct Listener {
        Handle<const Node> target;
        GestureEvent type;
        OnClickCallback callback;
    };
    // The colliders under a finger when it went down and at its latest step.
    struct Hits {
        Handle<Node> first;
        Handle<Node> previous;
        bool recognised = false; // Its touch began where gestures count.
    };
    enum class Reach { Targets, TargetsAndScreen };

    bool IsShielded(Vec2 point) const;
    void Follow(const Touch& touch);
    void PhaseBegin(TouchStatus& status, const Handle<Node>& hit);
    void PhaseMove(TouchStatus& status, const Handle<Node>& hit);
    void PhaseStay(TouchStatus& status, const Handle<Node>& hit);
    void PhaseEnd(TouchStatus& status, const Handle<Node>& hit);
    void Raise(GestureEvent type, const TouchStatus& status, std::initializer_list<Handle<Node>> under,
               Reach reach = Reach::TargetsAndScreen);

    std::array<TouchStatus, MaxTouches> statuses;
    std::array<Hits, MaxTouches> hits;
    std::vector<TouchHistory> history;
    std::vector<Listener> listeners;
    bool recognising = true;
    bool purgeRequested = false;
};

using GestureEvent = Gesture::GestureEvent;
using TouchStatus = Gesture::TouchStatus;

} // namespace orvane
